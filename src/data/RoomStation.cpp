#include "RoomStation.h"

#include "Station.h"
#include "platform/Database.h"

QString GetRoomStation(Station &station, const QString &room)
{
    return station.database
        .Value(u"SELECT TOP 1 StationID FROM BUILD_FILE..tbCoRoom WHERE RoomID = ?"_s, room.trimmed())
        .toString();
}
