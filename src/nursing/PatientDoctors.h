#pragma once

#include "data/Patient.h"

#include <array>

struct Station;

// Fifteen who attend the patient, then who admitted and who referred him
constexpr int DoctorCount = 17;

// The first to the fifteenth, as they are stored; a place without a doctor has an empty code
std::array<Doctor, 15> ReadAttendingDoctors(Station &station, const Patient &patient);

// When each doctor was called in, by his number from 2 on; only some hospitals keep that
QHash<int, QDate> ReadReferralDates(Station &station, const QString &admission);

// How many doctors the hospital's procedure stores; that of older hospitals takes only the first ten
int CountStorableDoctors(Station &station);

// In the caller's transaction. The codes stand in the order of the hospital's procedure, which stores the first
// "storable" of them; the log names them all.
void SavePatientDoctors(Station &station, const QString &admission, const QStringList &codes, int storable,
                        const QString &userId);

QString GetDoctorCellphone(Station &station, const QString &code);

// The hospital's database words the message about the discharge order, and sends it
void SendDischargeOrderSms(Station &station, const Patient &patient, const QString &doctorName,
                           const QString &cellphone, const QString &userId);
