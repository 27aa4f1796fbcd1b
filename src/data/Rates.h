#pragma once

#include "platform/Literals.h"

struct Station;

// The letter that prices what a patient gets: "F" for a fixed rate, "A" for an out-patient, else the class of his room.
// The patient's type is "I" in the hospital and "O" for an out-patient.
QString GetPatientRateClass(Station &station, const QString &admission, const QString &patientType,
                            const QString &room);

// International patients pay more for examinations where the hospital has set so
bool IsInternationalPatient(Station &station, const QString &admission);
