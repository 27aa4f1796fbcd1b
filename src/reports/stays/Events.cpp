#include "Events.h"

#include "nursing/codeblue/CodeBlue.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "reports/ReportCommand.h"

namespace {

const QString codeBlue = u"CODEBLUE"_s;
const QString hama = u"HAMA"_s;

Result GetEvents(const QString &kind, const ReportScope &scope)
{
    const Result events = scope.station.database.Call(u"STATION..Quorvin_GetEvents"_s, kind, scope.stationId,
                                                      scope.Start(), scope.End());
    return WithTimes(events, u"EventDate"_s);
}

}

void CollectCodeBlueSummary(Report &report, const ReportScope &scope)
{
    report.AddGroups(u"Groups"_s, Sorted(GetEvents(codeBlue, scope), {u"Station"_s}), {u"StationID"_s});
}

void CollectCodeBlueHistory(Report &report, const ReportScope &scope)
{
    QList<PatientsEvents> patients;
    const Result events = Sorted(GetEvents(codeBlue, scope), {u"Patient"_s, u"IDNum"_s});
    for (const Result &ofPatient : Grouped(events, {u"IDNum"_s})) {
        patients.append({ofPatient.First().Trimmed(u"Patient"), ofPatient.First().Trimmed(u"IDNum"), {}});
        for (const Row &event : ofPatient) {
            patients.last().events.append({.attended = event.Moment(u"EventDate"),
                                           .remarks = event.Text(u"Remarks"),
                                           .station = event.Trimmed(u"Station"),
                                           .room = event.Trimmed(u"RoomID"),
                                           .enteredBy = event.Trimmed(u"EnteredBy"),
                                           .entered = event.Moment(u"Entered")});
        }
    }
    report.values.insert(u"TotalCount"_s, events.Count());
    report.values.insert(u"Patients"_s, CodeBlueReport(patients).values[u"Patients"_s]);
}

void CollectHamaSummary(Report &report, const ReportScope &scope)
{
    report.AddRows(u"Rows"_s, GetEvents(hama, scope));
}
