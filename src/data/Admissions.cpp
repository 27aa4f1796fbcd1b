#include "Admissions.h"

#include "Station.h"
#include "platform/database/Database.h"

Result GetAdmission(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Quorvin_GetAdmission"_s, admission.trimmed());
}

Result FindCurrentPatients(Station &station, const QString &name)
{
    return station.database.Call(u"STATION..Quorvin_FindCurrentPatients"_s, AsPattern(name.trimmed()));
}
