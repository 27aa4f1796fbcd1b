#include "UserLogs.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result ReadUserLogs(Station &station, const QDate &from, const QDate &to, const QString &userId)
{
    return station.database.Query(u"SELECT Transdate, UserID, Idnum, Remarks, Hostname FROM STATION..tbStationLogs "
                                  "WHERE StationID = ? AND Transdate >= ? AND Transdate < ? AND (? = '' OR UserID = ?) "
                                  "ORDER BY Transdate DESC"_s,
                                  station.id, from.startOfDay(), to.addDays(1).startOfDay(), userId, userId);
}
