#include "StockOnHand.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result GetStockOfLocation(Station &station, const QString &location)
{
    return station.database.Call(u"STATION..Quorvin_GetStockOnHand"_s, u"", location);
}

Result GetStockOfDepartment(Station &station, const QString &department)
{
    return station.database.Call(u"STATION..Quorvin_GetStockOnHand"_s, department);
}
