#include "Confinements.h"

#include "StockCard.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"

Result GetConfinements(Station &station, const Patient &patient)
{
    return station.database.Call(u"STATION..Quorvin_GetConfinements"_s, patient.hospitalNumber, patient.admitted);
}

Result GetConfinementMedicines(Station &station, const QString &admission)
{
    UpdateMedicineList(station, admission);
    return station.database.Call(u"STATION..Quorvin_GetConfinementMedicines"_s, admission);
}

Result GetConfinementExaminations(Station &station, const QString &admission, const QString &department)
{
    return station.database.Call(u"STATION..Quorvin_GetConfinementExaminations"_s, admission, department);
}
