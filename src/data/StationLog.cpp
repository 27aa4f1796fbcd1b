#include "StationLog.h"

#include "Errors.h"
#include "Station.h"
#include "platform/database/Database.h"

qint64 WriteStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId)
{
    const Result written
        = station.database.Call(u"STATION..Quorvin_WriteStationLog"_s, admission, remark, userId, station.id);
    return written.First().Value(u"TransNum").toLongLong();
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
    const qint64 number = WriteStationLog(station, admission, remark, userId);
    return Receipt::Call(u"STATION..Quorvin_FindStationLog"_s, {number, admission, userId});
}
