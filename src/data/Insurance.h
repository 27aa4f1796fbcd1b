#pragma once

#include "Patient.h"

struct Station;

// The same patient with what the national insurer knows of him. It is asked only for a label and a slip: FindPatient
// does without it, so that no chart stays closed while it gives no answer.
Patient WithMembership(Station &station, Patient patient);    // PHICMembership, PHICAdmType
Patient WithInsurance(Station &station, Patient patient);     // also insurance, the header's label
