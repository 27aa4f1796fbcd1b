#include "StationList.h"

#include "Station.h"
#include "platform/Database.h"

Result StationsOfUser(const Station &station)
{
    return station.database.Query(
        u"SELECT StationID, Station FROM BUILD_FILE..tbCoStation "
        "WHERE ? = 'ALL' OR '|' + ? + '|' LIKE '%|' + StationID + '|%' ORDER BY Station"_s,
        station.user.Station, station.user.Station);
}
