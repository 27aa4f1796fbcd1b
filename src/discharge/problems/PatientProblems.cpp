#include "PatientProblems.h"

#include "data/Locks.h"
#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

namespace {

const QString ofAdmission = u"FROM STATION..tbPatientProblem a "
                            "LEFT JOIN BUILD_FILE..tbPatientProblem b ON b.PPCode = a.PPCode WHERE a.IDNum = ?"_s;

QStringList Descriptions(const Result &problems)
{
    QStringList descriptions;
    for (const Row &problem : problems)
        descriptions.append(problem.Text(u"Description"));
    return descriptions;
}

}

QStringList GetProblemChoices(Station &station)
{
    return Descriptions(station.database.Query(u"SELECT Description FROM BUILD_FILE..tbPatientProblem ORDER BY ID"_s));
}

QString GetPatientProblemCode(Station &station, const QString &description)
{
    const QString code
        = station.database
              .Value(u"SELECT PPCode FROM BUILD_FILE..tbPatientProblem WHERE Description = ?"_s, description)
              .toString();
    if (code.isEmpty() || description.isEmpty())
        throw Refused({u"Invalid selection for Patient Problem."_s, Icon::Critical});
    return code;
}

Result GetPatientProblems(Station &station, const QString &admission)
{
    return station.database.Query(u"SELECT b.Description, a.PPCode "_s + ofAdmission + u" ORDER BY StartDate DESC"_s,
                                  admission);
}

QString GetLatestPatientProblem(Station &station, const QString &admission)
{
    return station.database
        .Value(u"SELECT TOP 1 b.Description "_s + ofAdmission + u" ORDER BY StartDate DESC"_s, admission)
        .toString()
        .trimmed();
}

QStringList GetSeparateClaimProblems(Station &station, const QString &admission)
{
    return Descriptions(station.database.Query(
        u"SELECT b.Description "_s + ofAdmission + u" AND b.AllowSeparateClaim = '1'"_s, admission));
}

QString GetAdmissionHospitalNumber(Station &station, const QString &admission)
{
    return station.database
        .Value(IsOutPatientNumber(admission) ? u"SELECT HospNum FROM PATIENT_DATA..tbOutPatient WHERE IDNum = ?"_s
                                             : u"SELECT HospNum FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s,
               admission)
        .toString();
}

Receipt SavePatientProblem(Station &station, const RecordedProblem &problem)
{
    LockAdmission(station, problem.admission);
    station.database.Call(u"STATION..SavePatientProblem"_s, problem.admission, problem.hospitalNumber, problem.code,
                          problem.userId);
    return Receipt::Query(u"SELECT 1 FROM STATION..tbPatientProblem WHERE IDNum = ? AND PPCode = ?"_s,
                          {problem.admission, problem.code});
}

void DeletePatientProblem(Station &station, const QString &admission, const QString &code)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    station.database.Query(u"DELETE STATION..tbPatientProblem WHERE IDNum = ? AND PPCode = ?"_s, admission, code);
    change.Commit();
}
