#include "Stays.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result GetStays(Station &station, const QString &stationId, const QDate &from, const QDate &to,
                const QString &admission)
{
    return station.database.Call(u"STATION..Quorvin_GetStays"_s, stationId, admission, from.startOfDay(),
                                 to.addDays(1).startOfDay());
}

Stay::Stay(const Row &row) : since(row.Moment(u"Since").date()), until(row.Moment(u"Until").date())
{
    const QString station = row.Trimmed(u"StationID");
    if (row.IsNull(u"PreviousRoomID"))
        arrival = Movement::Admitted;
    else if (row.Trimmed(u"PreviousStationID") != station)
        arrival = Movement::TransferredIn;

    if (!until.isValid())
        return;
    if (row.IsNull(u"NextRoomID"))
        departure = row.Flag(u"isExpired") ? Movement::Died : Movement::Discharged;
    else if (row.Trimmed(u"NextStationID") != station)
        departure = Movement::TransferredOut;
}

bool Stay::Has(Movement movement, const QDate &day) const
{
    return (arrival == movement && since == day) || (departure == movement && until == day);
}
