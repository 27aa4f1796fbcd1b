#include "Procedures.h"

#include "Station.h"
#include "platform/database/Database.h"

int GetProcParamCount(Station &station, const QString &procedure)
{
    return station.database
        .Value(u"SELECT COUNT(*) AS ParamCount FROM STATION.INFORMATION_SCHEMA.PARAMETERS WHERE SPECIFIC_NAME = ?"_s,
               procedure)
        .toInt();
}

bool HasDatabaseObject(Station &station, const QString &name)
{
    return !station.database.Value(u"SELECT OBJECT_ID(?) AS ObjectID"_s, name).isNull();
}
