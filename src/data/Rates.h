#pragma once

#include "platform/text/Literals.h"
#include "platform/text/Money.h"

#include <optional>

struct Patient;
struct Station;

// The letter of the room's class; empty where it has none
QString GetRoomClassification(Station &station, const QString &room);

// "I" in the hospital and "O" for an out-patient
QString PatientType(const Patient &patient);

// "P" for a pay patient, "S" for a service patient, or empty; nothing where the hospital has no such record of him
std::optional<QString> FindPatientClass(Station &station, const QString &admission);

// The letter that prices what a patient gets: "F" for a fixed rate, "A" for an out-patient, else the class of his room
QString GetPatientRateClass(Station &station, const QString &admission, const QString &patientType,
                            const QString &room);

// Whether he is charged by the rates for HMO patients. Ask only where something is priced: the answer comes from
// radiology's database, and fails while that is down.
bool HasHMORates(Station &station, const Patient &patient);

// The patient with the two classes by which he is priced. FindPatient has taken both from his room. With HMO rates they
// are "H"; where the hospital's HMO rates go by the room, the one for examinations is the room's with an "S" behind it.
Patient AsPriced(Station &station, Patient patient);

// What the patient's HMO pays for an item in the class of this room; 0 without an HMO, a class or such a rate
Money GetHMORateByClass(Station &station, const QString &admission, const QString &room, const QString &department,
                        const QString &item);

// International patients pay a tenth more for examinations and services where the hospital has set so
double InternationalFactor(Station &station, const Patient &patient);
