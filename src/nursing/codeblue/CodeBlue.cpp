#include "CodeBlue.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/AboutMoment.h"
#include "window/Report.h"

namespace {

enum LogColumn { StationName, Room, Attended, Remarks, EnteredBy, Entered, Sequence };

QString LogText(const QString &action, const CodeBlueEvent &event)
{
    return u"%1 CODE BLUE: %2:%3"_s.arg(action, event.sequence, event.remarks);
}

QVariantHash PrintedEvent(const CodeBlueEvent &event)
{
    return {
        {u"Station"_s, event.station}, {u"EventRoom"_s, event.room},      {u"Attended"_s, DateTimeText(event.attended)},
        {u"Remarks"_s, event.remarks}, {u"EnteredBy"_s, event.enteredBy}, {u"Entered"_s, DateTimeText(event.entered)}};
}

}

QList<CodeBlueEvent> LoadCodeBlueLogs(Station &station, const QString &admission)
{
    QList<CodeBlueEvent> events;
    for (const Row &row : station.database.Call(u"STATION..LoadCodeBlueLogs"_s, admission)) {
        events.append({.sequence = row.Trimmed(Sequence),
                       .attended = row.Moment(Attended),
                       .remarks = row.Text(Remarks),
                       .station = row.Trimmed(StationName),
                       .room = row.Trimmed(Room),
                       .enteredBy = row.Trimmed(EnteredBy),
                       .entered = row.Moment(Entered)});
    }
    return events;
}

std::optional<CodeBlueEvent> FindCodeBlue(Station &station, const QString &admission, const QString &sequence)
{
    for (const CodeBlueEvent &event : LoadCodeBlueLogs(station, admission)) {
        if (event.sequence == sequence)
            return event;
    }
    return std::nullopt;
}

QList<RecordField<CodeBlueEvent>> CodeBlueFields()
{
    return {Field(u"Date and time"_s, &CodeBlueEvent::attended), Field(u"Remarks"_s, &CodeBlueEvent::remarks)};
}

AddedCodeBlue AddCodeBlue(Station &station, const QString &admission, const CodeBlueEvent &event, const QString &userId)
{
    LockAdmission(station, admission);
    const QString attended = DateTimeText(event.attended);
    station.database.Query(
        u"INSERT INTO STATION..tbNurseCodeBlue (IDNum, StationID, RoomID, EventDate, Remarks, UserID, DateLogged) "
        "VALUES (?, ?, ?, ?, ?, ?, GETDATE())"_s,
        admission, event.station, event.room, attended, event.remarks, userId);
    AddedCodeBlue added{
        Receipt::Query(u"SELECT SequenceNo FROM STATION..tbNurseCodeBlue WHERE IDNum = ? AND UserID = ? "
                       "AND EventDate "_s
                           + AboutMoment + u" ORDER BY SequenceNo DESC"_s,
                       {admission, userId, attended, attended}),
        event};
    added.event.sequence = station.database.QueryWith(added.receipt.statement, added.receipt.values).First().Trimmed(0);
    return added;
}

void ChangeCodeBlue(Station &station, const CodeBlueEvent &event)
{
    station.database.Query(u"UPDATE STATION..tbNurseCodeBlue SET Remarks = ?, EventDate = ? WHERE SequenceNo = ?"_s,
                           event.remarks, DateTimeText(event.attended), event.sequence);
}

void LogCodeBlue(Station &station, const QString &action, const QString &admission, const CodeBlueEvent &event,
                 const QString &userId)
{
    TryWriteStationLog(station, admission, LogText(action, event), userId);
}

void DeleteCodeBlue(Station &station, const QString &admission, const CodeBlueEvent &event, const QString &userId)
{
    station.database.Query(u"DELETE FROM STATION..tbNurseCodeBlue WHERE SequenceNo = ?"_s, event.sequence);
    WriteStationLog(station, admission, LogText(u"DELETE"_s, event), userId);
}

Report CodeBlueReport(const QList<PatientsEvents> &patients)
{
    QVariantList groups;
    for (const PatientsEvents &patient : patients) {
        QVariantList rows;
        for (const CodeBlueEvent &event : patient.events)
            rows.append(PrintedEvent(event));
        if (rows.isEmpty())
            rows.append(PrintedEvent({.remarks = u"No code blue is logged."_s}));
        groups.append(QVariantHash{{u"Name"_s, patient.name}, {u"IDNum"_s, patient.admission}, {u"Rows"_s, rows}});
    }
    Report report{u"NurseCodeBlueReport"_s, {{u"Patients"_s, groups}}};
    // The template also prints one of the station's lists. The fields of that list's head and end stay empty here.
    for (const QString &field :
         {u"ListStation"_s, u"ListPeriod"_s, u"TotalCount"_s, u"IsEmpty"_s, u"PrintedAt"_s, u"PrintedBy"_s})
        report.values.insert(field, QString());
    return report;
}
