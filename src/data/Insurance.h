#pragma once

#include "Patient.h"

struct Station;

// What the national insurer knows of a patient. It is asked only for a label and a slip: FindPatient does without it,
// so that no chart stays closed while it gives no answer.
struct Membership {
    QString member, admissionType;
};
Membership GetMembership(Station &station, const QString &admission);

// " NON-PHIC", " MEMBER (NO BALANCE BILLING PATIENT)" ...
QString InsuranceLabel(Station &station, const Patient &patient);
