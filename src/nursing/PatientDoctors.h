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

// The codes stand in the order of the hospital's procedure, which may take only the first of them. All are logged, in
// the caller's transaction.
int CountStorableDoctors(Station &station);
void SavePatientDoctors(Station &station, const QString &admission, const QStringList &codes, int storable,
                        const QString &userId);

QString GetDoctorCellphone(Station &station, const QString &code);

// The hospital's database words the message about the discharge order, and sends it
void SendDischargeOrderSms(Station &station, const Patient &patient, const QString &doctorName,
                           const QString &cellphone, const QString &userId);
