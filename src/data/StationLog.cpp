#include "StationLog.h"

#include "Errors.h"
#include "Station.h"
#include "platform/Database.h"

void WriteStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId)
{
    station.database.Query(
        u"INSERT INTO STATION..tbStationLogs (Idnum, Transdate, Remarks, UserID, Hostname, StationID) "
        "VALUES (?, GETDATE(), ?, ?, HOST_NAME(), ?)"_s,
        admission, remark, userId, station.id);
}

void TryWriteStationLog(Station &station, const QString &admission, const QString &remark,
                        const QString &userId) noexcept
{
    try {
        WriteStationLog(station, admission, remark, userId);
    } catch (const std::exception &error) {
        LogError(station, error, u"Activity log: "_s + remark.left(100));
    }
}

void SaveStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId)
{
    station.database.Call(u"STATION..sp_Save_Station_Logs"_s, admission, remark, userId, station.id);
}

Receipt WriteLoggedReceipt(Station &station, const QString &admission, const QString &remark, const QString &userId)
{
    WriteStationLog(station, admission, remark, userId);
    return Receipt::Query(
        u"SELECT 1 AS Found FROM STATION..tbStationLogs WHERE StationID = ? AND Idnum = ? AND UserID = ? AND Remarks = ?"_s,
        {station.id, admission, userId, remark});
}
