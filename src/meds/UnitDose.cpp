#include "UnitDose.h"

#include "data/Station.h"
#include "platform/database/Database.h"

Result GetUnitDoses(Station &station, const QString &admission)
{
    return station.database.Call(u"STATION..Nurse_GetUnitDose"_s, admission);
}

UnitDoseDecisions ReadDecisions(const Result &unitDoses)
{
    UnitDoseDecisions decisions;
    for (const Row &medicine : unitDoses)
        decisions.insert(medicine.Text(UnitDoseColumn::Key), medicine.Trimmed(UnitDoseColumn::Decision));
    return decisions;
}

void SaveUnitDose(Station &station, const QString &admission, const QString &key, const QString &decision,
                  const QString &userId)
{
    if (decision == GoesOn || decision == Stops)
        station.database.Call(u"STATION..Nurse_UpdateUnitDose"_s, admission, key, decision == GoesOn ? u" "_s : u"R"_s,
                              userId);
}
