#pragma once

#include "data/Patient.h"

#include <array>

struct Station;

// The first to the fifteenth, as they are stored; a place without a doctor has an empty code
std::array<Doctor, 15> ReadAttendingDoctors(Station &station, const Patient &patient);

QString GetDoctorCellphone(Station &station, const QString &code);

// The hospital's database words the message about the discharge order, and sends it
void SendDischargeOrderSms(Station &station, const Patient &patient, const QString &doctorName,
                           const QString &cellphone, const QString &userId);
