#pragma once

#include "components/results/ImagingResult.h"

// The results that a department has verified and the station has yet to print
struct VerifiedList {
    QString caption;
    QString name;    // of its list
    QString department;
    std::optional<ImagingSection> section = {};    // none for the laboratory
};

// The laboratory's list ends after Admission
namespace VerifiedColumn {
enum {
    PatientName,
    Exam,
    Verified,
    ChargeSlip,
    Request,
    Admission,
    HospitalNumber,
    Room,
    Sex,
    Age,
    Address,
    CivilStatus,
    AttendingDoctor,
    Reader,
};
}

QList<VerifiedList> VerifiedLists();

Result ReadVerifiedResults(Station &station, const VerifiedList &list);

enum class PrintRun { Selection, All };

// Prints the result and takes it off the list. One that could not be printed stays; one that does not exist is taken
// off once the nurse has been told, or its alarm would never end.
void PrintVerifiedResult(Station &station, QWidget *parent, const VerifiedList &list, const Row &result, PrintRun run);
