#include "HeightWeight.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"

void SaveHeightWeight(Station &station, const Patient &patient, const Patient &present, const QString &userId)
{
    station.database.Call(u"STATION..sp_Nurse_Save_Patient_HTWT"_s, patient.admission, patient.height, patient.weight);
    SaveStationLog(
        station, patient.admission,
        u"OLDH:%1 OLDW:%2 NEWH:%3 NEWW:%4"_s.arg(present.height, present.weight, patient.height, patient.weight),
        userId);
}
