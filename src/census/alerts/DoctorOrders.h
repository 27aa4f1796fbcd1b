#pragma once

#include "platform/database/Result.h"

struct Station;

namespace DoctorOrderColumn {
enum { OrderDate, AdmNum, HospNum, PatientName, DocOrder, Room, DoctorName, TransNum, Author };
}
Result GetDoctorOrders(Station &station);

// Refused when the doctor has changed the order since: its answer would take it off the list unread
void RequireAsListed(Station &station, const Row &listed);

// The station's answer to an order
struct Compliance {
    QString note;
    QString author;    // empty until a nurse has written one
};
Compliance ReadCompliance(Station &station, const QString &transNum);

void SaveCompliance(Station &station, const QString &transNum, const Compliance &compliance);
