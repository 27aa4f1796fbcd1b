#include "RoomStation.h"

#include "Station.h"
#include "platform/database/Database.h"

QString GetRoomStation(Station &station, const QString &room)
{
    return station.database
        .Value(u"SELECT TOP 1 StationID FROM BUILD_FILE..tbCoRoom WHERE RoomID = ?"_s, room.trimmed())
        .toString();
}

QString StationLabel(Station &station, const QString &stationId)
{
    if (stationId.isEmpty())
        return {};
    const Result found = station.database.Call(u"STATION..Quorvin_GetStationName"_s, stationId);
    return found.IsEmpty() ? stationId : u"%1 - %2"_s.arg(stationId, found.First().Trimmed(u"Station"));
}
