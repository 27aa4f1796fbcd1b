#include "OxygenReadings.h"

#include "data/Station.h"
#include "platform/database/Database.h"

std::optional<TankRecord> LastTankReading(Station &station, const QString &item, const QString &tank)
{
    const bool isAnyItem = station.settings.IsSite(Site::GUX);
    const Result found = isAnyItem
        ? station.database.Query(
            u"SELECT TOP 1 c.ItemID, c.TankNum, c.InitialR, c.LastR, c.TransDate, o.OtherRevenue AS ItemName "
            "FROM INVENTORY..tbCSROxygen c LEFT JOIN BUILD_FILE..tbCoOtherRevenue o ON o.OtherRevenueID = c.ItemID "
            "WHERE c.TankNum = ? ORDER BY c.TransDate DESC"_s,
            tank)
        : station.database.Query(
            u"SELECT TOP 1 ItemID, TankNum, InitialR, LastR, TransDate FROM INVENTORY..tbCSROxygen "
            "WHERE ItemID = ? AND TankNum = ? ORDER BY TransDate DESC"_s,
            item, tank);
    if (found.IsEmpty())
        return std::nullopt;
    const Row record = found.First();
    return TankRecord{{record.Trimmed(u"TankNum"), record.Number(u"InitialR"), record.Number(u"LastR")},
                      isAnyItem ? record.Trimmed(u"ItemID") : item,
                      isAnyItem ? record.Trimmed(u"ItemName") : QString(),
                      record.Moment(u"TransDate")};
}

bool IsReadingRevoked(Station &station, const TankRecord &record)
{
    return !station.database.Call(u"STATION..Quorvin_FindRevokedReading"_s, record.item, record.reading.tank).IsEmpty();
}

void SaveOxygenReading(Station &station, const QString &admission, const QString &number, const ChargeLine &line,
                       const QString &user)
{
    if (const auto &reading = line.reading)
        station.database.Call(u"STATION..sp_Save_Oxygen_Monitoring"_s, admission, number, line.code, reading->initial,
                              reading->last, line.quantity.value_or(0), line.Amount().ToText(), reading->tank, user,
                              station.id);
}
