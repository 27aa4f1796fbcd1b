#pragma once

#include "platform/Result.h"

struct Station;

namespace DoctorOrderColumn {
enum { OrderDate, AdmNum, HospNum, PatientName, DocOrder, Room, DoctorName, TransNum };
}
Result GetDoctorOrders(Station &station);

// The station's answer to an order
struct Compliance {
    QString note;
    QString author;    // empty until a nurse has written one
};
Compliance ReadCompliance(Station &station, const QString &transNum);

void SaveCompliance(Station &station, const QString &transNum, const Compliance &compliance);
