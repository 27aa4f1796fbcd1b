#include "StandardProcedures.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result FindStandardProcedures(Station &station, const QString &text)
{
    return station.database.Call(u"STATION..sp_LoadSOP"_s, text);
}
