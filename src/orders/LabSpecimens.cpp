#include "LabSpecimens.h"

#include "data/Station.h"
#include "platform/Database.h"

QList<NamedCode> GetLabExamSpecimens(Station &station, const QString &exam)
{
    QList<NamedCode> specimens;
    for (const Row &row : station.database.Call(u"STATION..sp_Nurse_GetLabExam_Specimen"_s, exam.trimmed()))
        specimens.append({row.Trimmed(u"Code"), row.Trimmed(u"Description")});
    if (specimens.isEmpty())
        specimens.append({u"0"_s, u"None"_s});
    return specimens;
}
