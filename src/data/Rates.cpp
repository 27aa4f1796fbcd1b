#include "Rates.h"

#include "Station.h"
#include "platform/Database.h"

namespace {

QString GetRoomClassification(Station &station, const QString &room)
{
    const Result found = station.database.Call(u"STATION..sp_Nurse_Get_RoomClassification"_s, room.trimmed());
    return found.IsEmpty() ? QString() : found.First().Trimmed(u"RoomClassID");
}

}

QString GetPatientRateClass(Station &station, const QString &admission, const QString &patientType, const QString &room)
{
    const Result type = station.database.Call(u"STATION..sp_Nurse_Get_PatientType"_s, admission.trimmed(), patientType);
    const QString special = type.IsEmpty() ? QString() : type.First().Trimmed(u"isSpecial");
    if (special == u"1" || special == u"9")
        return u"F"_s;
    return special == u"0" && patientType == u"O" ? u"A"_s : GetRoomClassification(station, room);
}

bool IsInternationalPatient(Station &station, const QString &admission)
{
    const Result found = station.database.Call(u"STATION..CheckIfInternational"_s, admission.trimmed());
    return !found.IsEmpty() && found.First().Trimmed(u"isInternational") == u"Y";
}
