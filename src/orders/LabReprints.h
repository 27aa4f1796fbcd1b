#pragma once

#include "LabRequestForm.h"
#include "platform/database/Result.h"

// The station's earlier requests to the laboratory, and their forms. A form has no examinations where none is found.

Result ListLabRequests(Station &station, const Patient &patient);

// With all that was printed together with this row of that list
LabRequestForm FindPrintedForm(Station &station, const Patient &patient, const Row &request, const QString &userId);

// What was charged and has no result yet
namespace PostedExamColumn {
enum {
    Code,
    Description,
    ChargeSlip,
    Charged,
    Section,
    Type,
    Specimen,
    Dialysis,
    Transplant,
    RequestNumber,
    Nurse,
    NurseId
};
}
Result ListPostedLabExams(Station &station, const Patient &patient);

// Of what was charged under a reference number
LabRequestForm FindPostedForm(Station &station, const Patient &patient, const QString &reference);
