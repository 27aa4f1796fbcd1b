#include "LabSpecimens.h"

#include "data/Station.h"
#include "platform/database/Database.h"

QList<NamedCode> ReadLabExamSpecimens(Station &station, const QString &exam)
{
    QList<NamedCode> specimens;
    for (const Row &row : station.database.Call(u"STATION..sp_Nurse_GetLabExam_Specimen"_s, exam.trimmed())) {
        if (const QString code = row.Trimmed(u"Code"); !code.isEmpty())    // some hospitals give an empty row for none
            specimens.append({code, row.Trimmed(u"Description")});
    }
    return specimens;
}

QList<NamedCode> GetLabExamSpecimens(Station &station, const QString &exam)
{
    QList<NamedCode> specimens = ReadLabExamSpecimens(station, exam);
    if (specimens.isEmpty())
        specimens.append({u"0"_s, u"None"_s});
    return specimens;
}

std::optional<bool> IsStatByRule(Station &station, const QString &exam)
{
    const Result rule = station.database.Query(
        u"SELECT ISNULL(Stat, '') AS Stat FROM BUILD_FILE..tbCoLabExam WHERE LabExamID = ?"_s, exam);
    if (rule.IsEmpty())
        return std::nullopt;
    const QString stat = rule.First().Trimmed(u"Stat");
    const QDateTime now = station.database.Now();
    const bool isLate = now.time() > QTime(17, 0) || now.date().dayOfWeek() == Qt::Saturday;
    return stat == u"Y" || (stat != u"N" && isLate);
}

void UpdatePatientOtherInfo(Station &station, const QString &admission, const QString &transplant,
                            const QString &dialysis)
{
    station.database.Call(u"STATION..sp_Nurse_Update_OtherInfo"_s, admission, transplant, dialysis, u"I"_s);
}
