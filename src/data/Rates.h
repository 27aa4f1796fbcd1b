#pragma once

#include "platform/Literals.h"
#include "platform/Money.h"

struct Station;

// The letter of the room's class; empty where it has none
QString GetRoomClassification(Station &station, const QString &room);

// The letter that prices what a patient gets: "F" for a fixed rate, "A" for an out-patient, else the class of his room.
// The patient's type is "I" in the hospital and "O" for an out-patient.
QString GetPatientRateClass(Station &station, const QString &admission, const QString &patientType,
                            const QString &room);

// What the patient's HMO pays for an item in the class of this room; 0 without an HMO, a class or such a rate
Money GetHMORateByClass(Station &station, const QString &admission, const QString &room, const QString &department,
                        const QString &item);

// International patients pay more for examinations where the hospital has set so
bool IsInternationalPatient(Station &station, const QString &admission);
