#include "Locks.h"

#include "Station.h"
#include "platform/database/Database.h"

void LockAdmission(Station &station, const QString &admission)
{
    station.database.Call(u"STATION..Quorvin_LockAdmission"_s, admission.trimmed());
}

void LockNumber(Station &station, const QString &number)
{
    station.database.Call(u"STATION..Quorvin_LockNumber"_s, number);
}
