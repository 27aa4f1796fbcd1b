#include "Consent.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

namespace {

constexpr int ageOfConsent = 18;

const QList<FormColumn> columns{{u"Surgeon"_s}, {u"Exception"_s},      {u"Witness"_s},  {u"DateSigned"_s},
                                {u"Reason"_s},  {u"Representative"_s}, {u"Relation"_s}, {u"Operation"_s}};

QString AgeInWords(QString age)
{
    if (age.endsWith(u'D'))
        return age.remove(u'D') + u" days"_s;
    if (age.endsWith(u'M'))
        return age.remove(u'M') + u" months"_s;
    return age.isEmpty() ? age : age + u" years"_s;
}

}

FormRecord ReadConsent(Station &station, const QString &admission)
{
    return {columns,
            station.database.Query(u"SELECT * FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s, admission)};
}

void SaveConsent(Station &station, const QString &admission, const FormRecord &consent, const QString &userId)
{
    DeleteConsent(station, admission);
    station.database.QueryWith(
        u"INSERT INTO STATION..tbSurgicalAuthorization (Surgeon, Exception, Witness, DateSigned, Reason, "
        "Representative, Relation, Operation, IDNum, UserID, Transdate, HostName) "
        "VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, GETDATE(), HOST_NAME())"_s,
        consent.Values() + QVariantList{admission, userId});
}

void DeleteConsent(Station &station, const QString &admission)
{
    station.database.Query(u"DELETE FROM STATION..tbSurgicalAuthorization WHERE IDNum = ?"_s, admission);
}

QString AgeCode(Station &station, const QString &admission, const QDate &day)
{
    return station.database
        .Value(u"SELECT STATION.dbo.fn_LabComputeAge(CONVERT(varchar(10), m.BirthDate, 101), ?) AS Age "
               "FROM PATIENT_DATA..tbMaster m JOIN PATIENT_DATA..tbPatient p ON p.HospNum = m.HospNum "
               "WHERE p.IDNum = ?"_s,
               DateText(day), admission)
        .toString()
        .trimmed();
}

QString MinorsAge(const QString &age)
{
    const bool isInfant = age.endsWith(u'D') || age.endsWith(u'M');
    return isInfant || LeadingNumber(age) < ageOfConsent ? AgeInWords(age) : QString();
}

Report ConsentReport(const Patient &patient, const FormRecord &consent, const QString &age, const QString &minorsAge)
{
    Report report{u"TreatmentConsent"_s, {{u"AgeAtSigning"_s, AgeInWords(age)}, {u"MinorsAge"_s, minorsAge}}};
    AddPatient(report, patient);
    for (const FormColumn &column : columns)
        report.values.insert(column.name, consent.Text({column.name}));
    return report;
}
