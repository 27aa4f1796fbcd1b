#pragma once

#include "platform/database/Result.h"

struct Station;

namespace DoctorOrderColumn {
enum { OrderDate, AdmNum, HospNum, PatientName, DocOrder, Room, DoctorName, TransNum, Author };
}
Result GetDoctorOrders(Station &station);

// Throws Refused when the doctor has changed the order since it was listed: the answer to the old text would also count
// for the new one, which nobody has read.
void RequireAsListed(Station &station, const Row &listed);

// The station's answer to an order
struct Compliance {
    QString note;
    QString author;    // empty until a nurse has written one
};
Compliance ReadCompliance(Station &station, const QString &transNum);

void SaveCompliance(Station &station, const QString &transNum, const Compliance &compliance);
