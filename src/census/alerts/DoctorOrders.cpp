#include "DoctorOrders.h"

#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

Result GetDoctorOrders(Station &station)
{
    return station.database.Call(u"STATION..Nurse_Get_DoctorOrders"_s, station.id);
}

void RequireAsListed(Station &station, const Row &listed)
{
    using namespace DoctorOrderColumn;
    for (const Row &order : GetDoctorOrders(station)) {
        if (order.Text(TransNum) == listed.Text(TransNum) && order.Text(DocOrder) != listed.Text(DocOrder))
            throw Refused(
                {u"The doctor has changed this order since it was listed:\n\n%1\n\nYour answer was not saved. "
                 "Please open the order again."_s.arg(order.Text(DocOrder)),
                 Icon::Warning});
    }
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
                           WithCrLf(compliance.note), compliance.author, transNum);
}
