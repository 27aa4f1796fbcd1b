#include "StationList.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result StationsOfUser(const Station &station)
{
    return station.database.Call(u"STATION..Quorvin_GetStations"_s, station.user.Station);
}
