#include "PatientDoctors.h"

#include "data/Procedures.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"

namespace {

// The attending doctors from the third on. Older hospitals have no procedure for them and only three more columns.
Result ReadOtherDoctors(Station &station, const QString &admission)
{
    Database &database = station.database;
    if (HasDatabaseObject(station, u"STATION..Nurse_LoadPxDoctors"_s))
        return database.Call(u"STATION..Nurse_LoadPxDoctors"_s, admission);

    const int first = station.settings.Has3rd4thDxFields ? 3 : 5;
    return database.Query(
        u"SELECT A.AttendingDr%1 AS ADr3Code, D3.LastName + ', ' + ISNULL(D3.FirstName, '') + ' ' + "
        "ISNULL(D3.MiddleName, '') AS ADr3Name, "
        "A.AttendingDr%2 AS ADr4Code, D4.LastName + ', ' + ISNULL(D4.FirstName, '') + ' ' + ISNULL(D4.MiddleName, "
        "'') AS ADr4Name, "
        "A.AttendingDr%3 AS ADr5Code, D5.LastName + ', ' + ISNULL(D5.FirstName, '') + ' ' + ISNULL(D5.MiddleName, "
        "'') AS ADr5Name "
        "FROM PATIENT_DATA..tbPatient A "
        "LEFT JOIN BUILD_FILE..tbCoDoctor D3 ON D3.DoctorID = A.AttendingDr%1 "
        "LEFT JOIN BUILD_FILE..tbCoDoctor D4 ON D4.DoctorID = A.AttendingDr%2 "
        "LEFT JOIN BUILD_FILE..tbCoDoctor D5 ON D5.DoctorID = A.AttendingDr%3 "
        "WHERE A.IDNum = ?"_s.arg(first)
            .arg(first + 1)
            .arg(first + 2),
        admission);
}

}

std::array<Doctor, 15> ReadAttendingDoctors(Station &station, const Patient &patient)
{
    std::array<Doctor, 15> doctors{patient.attendingDoctor1, patient.attendingDoctor2};
    const Result others = ReadOtherDoctors(station, patient.admission);
    for (int number = 3; number <= 15 && !others.IsEmpty(); ++number) {
        const auto text = [&](QStringView part) {
            const QString column = u"ADr%1%2"_s.arg(number).arg(part);
            return others.HasColumn(column) ? others.First().Trimmed(column) : QString();
        };
        doctors[number - 1] = {text(u"Code"), text(u"Name")};
    }
    return doctors;
}

QHash<int, QDate> ReadReferralDates(Station &station, const QString &admission)
{
    const Result found = station.database.Query(u"SELECT * FROM STATION..TBUPDATEDRLOGS WHERE IDNUM = ?"_s, admission);
    QHash<int, QDate> dates;
    for (int number = 2; number <= DoctorCount && !found.IsEmpty(); ++number)
        dates.insert(number, found.First().Moment(u"DR%1"_s.arg(number)).date());
    return dates;
}

int CountStorableDoctors(Station &station)
{
    constexpr int ofOlderHospitals = 10;
    return GetProcParamCount(station, u"sp_Nurse_Update_Patient_Doctors"_s) > DoctorCount ? DoctorCount
                                                                                          : ofOlderHospitals;
}

void SavePatientDoctors(Station &station, const QString &admission, const QStringList &codes, int storable,
                        const QString &userId)
{
    station.database.CallWith(u"STATION..sp_Nurse_Update_Patient_Doctors"_s,
                              QVariantList{admission} + QVariant(codes.first(storable)).toList());
    SaveStationLog(station, admission, codes.join(u',') + u" - DOCTORS"_s, userId);
}

QString GetDoctorCellphone(Station &station, const QString &code)
{
    return station.database
        .Value(u"SELECT ISNULL(CELLPHONE, '') AS CP FROM BUILD_FILE..TBCODOCTOR WHERE DoctorID = ?"_s, code)
        .toString()
        .trimmed();
}

void SendDischargeOrderSms(Station &station, const Patient &patient, const QString &doctorName,
                           const QString &cellphone, const QString &userId)
{
    station.database.Call(u"STATION..NurseSendSMSDischargeOrderNotice"_s, doctorName, u" Patient : "_s + patient.name,
                          patient.admission, cellphone, userId);
}
