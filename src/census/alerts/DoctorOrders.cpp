#include "DoctorOrders.h"

#include "data/Station.h"
#include "platform/Database.h"

Result GetDoctorOrders(Station &station)
{
    return station.database.Call(u"STATION..Nurse_Get_DoctorOrders"_s, station.id);
}

Compliance ReadCompliance(Station &station, const QString &transNum)
{
    const Result found
        = station.database.Query(u"SELECT NurseNote, NurseID FROM DOCTORS..DOC_ORDERS WHERE TransNum = ?"_s, transNum);
    if (found.IsEmpty())
        throw std::runtime_error("This order does not exist any more.");
    return {found.First().Text(u"NurseNote"), found.First().Trimmed(u"NurseID")};
}

void SaveCompliance(Station &station, const QString &transNum, const Compliance &compliance)
{
    station.database.Query(u"UPDATE DOCTORS..DOC_ORDERS SET NurseNote = ?, NurseID = ? WHERE TransNum = ?"_s,
                           compliance.note, compliance.author, transNum);
}
