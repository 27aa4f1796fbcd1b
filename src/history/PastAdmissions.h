#pragma once

#include "data/Patient.h"
#include "platform/database/Result.h"

struct Station;

// Receivable: those who may have a late charge. Discharged: those whose record may be looked at.
enum class SearchMode { Receivable, Discharged };

// As they were typed, the name also as papers print it; an empty one matches all
struct PastSearch {
    QString lastName, hospitalNumber, admission;
};

// The station's admissions and everybody's out-patient visits: "Hospital #", "Admission #", "Patient Name",
// "Admission Date", "Date Discharged", "Billing Date"
Result SearchPastAdmissions(Station &station, SearchMode mode, const PastSearch &search);

bool IsAdmissionOnCashBasis(Station &station, const QString &admission);

// One that is not found has these two numbers and nothing else
Patient LoadPastPatient(Station &station, const QString &admission, const QString &hospitalNumber);
