#pragma once

#include "data/Patient.h"
#include "platform/database/Result.h"

struct Station;

// Whom to search: patients for a late charge, of whom an invoiced one is refused when he is chosen, or those whose past
// admission can be read
enum class SearchMode { Receivable, Discharged };

// What was typed into the search boxes. The name may be a whole one, as papers print it. An empty text matches all.
struct PastSearch {
    QString lastName, hospitalNumber, admission;
};

// The station's admissions and everybody's out-patient visits: "Hospital #", "Admission #", "Patient Name",
// "Admission Date", "Date Discharged", "Billing Date"
Result SearchPastAdmissions(Station &station, SearchMode mode, const PastSearch &search);

bool IsAdmissionOnCashBasis(Station &station, const QString &admission);

// Of an admission that is not found the patient has these two numbers and nothing else
Patient LoadPastPatient(Station &station, const QString &admission, const QString &hospitalNumber);
