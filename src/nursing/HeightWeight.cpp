#include "HeightWeight.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/Database.h"

void SaveHeightWeight(Station &station, const Patient &patient, const QString &height, const QString &weight,
                      const QString &userId)
{
    Transaction change(station.database);
    station.database.Call(u"STATION..sp_Nurse_Save_Patient_HTWT"_s, patient.admission, height, weight);
    SaveStationLog(station, patient.admission,
                   u"OLDH:%1 OLDW:%2 NEWH:%3 NEWW:%4"_s.arg(patient.height, patient.weight, height, weight), userId);
    change.Commit();
}
