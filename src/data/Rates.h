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

// Whether he is charged by the rates for HMO patients. Asked only where something is priced: it is radiology's answer,
// whose database may be down, and then there is no price.
bool HasHMORates(Station &station, const Patient &patient);

// The same patient with the classes by which he is priced, which FindPatient takes from his room: "H" with such rates.
// Where they go by the room, the class for examinations is that of the room with an "S" behind.
Patient AsPriced(Station &station, Patient patient);

// What the patient's HMO pays for an item in the class of this room; 0 without an HMO, a class or such a rate
Money GetHMORateByClass(Station &station, const QString &admission, const QString &room, const QString &department,
                        const QString &item);

// International patients pay a tenth more for examinations and services where the hospital has set so
double InternationalFactor(Station &station, const Patient &patient);
