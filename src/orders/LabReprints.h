#pragma once

#include "LabRequestForm.h"
#include "platform/database/Result.h"

// Earlier requests to the laboratory, and the forms that were printed for them. A form without examinations means that
// it was not found.

Result ListLabRequests(Station &station, const Patient &patient);

// The form of a row of ListLabRequests, with all that was printed on it
LabRequestForm FindPrintedForm(Station &station, const Patient &patient, const Row &request, const QString &userId);

// The examinations that were charged and have no result yet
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

// The form of all that was charged under this reference number, the charge slip's
LabRequestForm FindPostedForm(Station &station, const Patient &patient, const QString &reference);
