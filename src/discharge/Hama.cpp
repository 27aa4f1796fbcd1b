#include "Hama.h"

#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/ReportPatient.h"

namespace {

void Erase(Station &station, const QString &admission)
{
    station.database.Query(u"DELETE STATION..tbNurseHAMA WHERE IDNum = ?"_s, admission);
}

}

QList<RecordField<Hama>> HamaFields()
{
    return {Field(u"Relative"_s, &Hama::relative),
            Field(u"Relation"_s, &Hama::relation),
            Field(u"Witness"_s, &Hama::witness),
            Field(u"Date"_s, &Hama::date),
            Field(u"Time"_s, &Hama::time),
            Field(u"Reason why the patient cannot sign"_s, &Hama::reasonCantSign),
            Field(u"Reason for leaving"_s, &Hama::reason)};
}

Hama ReadHama(Station &station, const QString &admission)
{
    const Result found = station.database.Query(
        u"SELECT Relative, Relation, Witness, [Date], [Time], Reason, ReasonHAMA FROM STATION..tbNurseHAMA WHERE IDNum = ?"_s,
        admission);
    if (found.IsEmpty())
        return {};
    const Row record = found.First();
    return Hama{.relative = record.Text(u"Relative"),
                .relation = record.Text(u"Relation"),
                .witness = record.Text(u"Witness"),
                .date = record.Moment(u"Date").date(),
                .time = record.Time(u"Time"),
                .reasonCantSign = record.Text(u"Reason"),
                .reason = record.Text(u"ReasonHAMA"),
                .isStored = true};
}

void SaveHama(Station &station, const QString &admission, const Hama &hama, const QString &userId)
{
    Erase(station, admission);
    station.database.Query(
        u"INSERT INTO STATION..tbNurseHAMA (IDNum, Reason, Relative, Relation, Witness, [Date], [Time], Transdate, UserID, "
        "Hostname, ReasonHAMA) VALUES (?, ?, ?, ?, ?, ?, ?, GETDATE(), ?, HOST_NAME(), ?)"_s,
        admission, WithCrLf(hama.reasonCantSign), hama.relative, hama.relation, hama.witness, DateText(hama.date),
        TimeText(hama.time), userId, WithCrLf(hama.reason));
}

void DeleteHama(Station &station, const QString &admission, const Hama &hama, const QString &userId)
{
    Erase(station, admission);
    const QStringList values{hama.reason,  hama.reasonCantSign, hama.relative,      hama.relation,
                             hama.witness, DateText(hama.date), TimeText(hama.time)};
    WriteStationLog(station, admission, u"DELETE HAMA: "_s + values.join(u':'), userId);
}

Report HamaReport(const Patient &patient, const Hama &hama)
{
    Report report{u"HAMA"_s,
                  {{u"Relative"_s, hama.relative},
                   {u"Relation"_s, hama.relation},
                   {u"Witness"_s, hama.witness},
                   {u"Date"_s, DateText(hama.date)},
                   {u"Time"_s, TimeText(hama.time)},
                   {u"Reason"_s, hama.reasonCantSign}}};
    AddPatient(report, patient);
    return report;
}
