#include "UnitDose.h"

#include "data/Station.h"
#include "platform/Database.h"

Result GetUnitDoses(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Nurse_GetUnitDose"_s, admission);
}

void SaveUnitDoses(Station &station, const QString &admission, const QList<UnitDoseDecision> &decisions,
                   const QString &userId)
{
    Transaction change(station.database);
    for (const UnitDoseDecision &decision : decisions)
        station.database.Call(u"STATION..Nurse_UpdateUnitDose"_s, admission, decision.key,
                              decision.goesOn ? u" "_s : u"R"_s, userId);
    change.Commit();
}
