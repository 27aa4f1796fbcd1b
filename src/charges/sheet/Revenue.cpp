#include "Revenue.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result ChargingCodes(Station &station, const QString &stationId)
{
    return station.database.CallWith(u"STATION..sp_Nurse_ChargingCodes"_s,
                                     stationId.isEmpty() ? QVariantList() : QVariantList{stationId});
}

QString LoadRevenueLocation(Station &station, const QString &department)
{
    return station.database
        .Value(u"SELECT ISNULL(LocationID, '') AS LocationID FROM BUILD_FILE..tbCoRevenueCode WHERE RevenueID = ?"_s,
               department.trimmed())
        .toString()
        .trimmed();
}

bool IsPharmacyRevenue(Station &station, const QString &department)
{
    return station.database.Exists(
        u"SELECT 1 AS Found FROM BUILD_FILE..tbCoRevenueCode WHERE RevenueID = ? AND StockCardRevenueID = 'PH'"_s,
        department);
}

QString GetARCode(Station &station, const QString &department, const QString &stationId, ARCodeFor use)
{
    const Result found = station.database.Call(u"STATION..sp_Get_ARCodes"_s, department.trimmed(), stationId.trimmed(),
                                               QString::number(int(use)));
    return found.IsEmpty() ? QString() : found.First().Trimmed(u"ARCode");
}
