#include "Rates.h"

#include "Account.h"
#include "Patient.h"
#include "Station.h"
#include "platform/database/Database.h"

QString GetRoomClassification(Station &station, const QString &room)
{
    const Result found = station.database.Call(u"STATION..sp_Nurse_Get_RoomClassification"_s, room.trimmed());
    return found.IsEmpty() ? QString() : found.First().Trimmed(u"RoomClassID");
}

QString PatientType(const Patient &patient)
{
    return patient.IsOutPatient() ? u"O"_s : u"I"_s;
}

std::optional<QString> FindPatientClass(Station &station, const QString &admission)
{
    const Result found
        = station.database.Query(u"SELECT PatientClass FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission);
    return found.IsEmpty() ? std::nullopt : std::optional(found.First().Trimmed(0));
}

QString GetPatientRateClass(Station &station, const QString &admission, const QString &patientType, const QString &room)
{
    const Result type = station.database.Call(u"STATION..sp_Nurse_Get_PatientType"_s, admission.trimmed(), patientType);
    const QString special = type.IsEmpty() ? QString() : type.First().Trimmed(u"isSpecial");
    if (special == u"1" || special == u"9")
        return u"F"_s;
    return special == u"0" && patientType == u"O" ? u"A"_s : GetRoomClassification(station, room);
}

bool HasHMORates(Station &station, const Patient &patient)
{
    return station.settings.EnableHMORate && IsHMOPatient(station, patient.admission);
}

Patient AsPriced(Station &station, Patient patient)
{
    if (HasHMORates(station, patient)) {
        patient.PatientRateClass = station.settings.HMORateByRoomClass ? patient.PatientRoomClass + u'S' : u"H"_s;
        patient.PatientRoomClass = u"H"_s;
    }
    return patient;
}

Money GetHMORateByClass(Station &station, const QString &admission, const QString &room, const QString &department,
                        const QString &item)
{
    if (!IsHMOPatient(station, admission))
        return {};
    const QString roomClass = GetRoomClassification(station, room);
    if (roomClass.isEmpty())
        return {};
    const Result rate
        = station.database.Call(u"STATION..Nurse_GetHMORateByClass"_s, department.trimmed(), item.trimmed(), roomClass);
    return rate.IsEmpty() ? Money() : rate.First().Amount(u"HMORate");
}

double InternationalFactor(Station &station, const Patient &patient)
{
    if (!station.settings.AllowInternationalRate)
        return 1;
    const Result found = station.database.Call(u"STATION..CheckIfInternational"_s, patient.admission.trimmed());
    return !found.IsEmpty() && found.First().Trimmed(u"isInternational") == u"Y" ? 1.1 : 1;
}
