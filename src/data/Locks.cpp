#include "Locks.h"

#include "Station.h"
#include "platform/Database.h"

void LockNumber(Station &station, const QString &number)
{
    station.database.Call(u"STATION..Quorvin_LockNumber"_s, number);
}
