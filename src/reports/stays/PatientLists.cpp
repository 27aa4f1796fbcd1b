#include "PatientLists.h"

#include "Stays.h"
#include "components/PatientSearch.h"
#include "nursing/Precautions.h"
#include "platform/database/Rows.h"
#include "reports/ReportCommand.h"

namespace {

const QStringList byRoom{u"RoomID"_s, u"Patient"_s};
const QString unacknowledged = u"not yet acknowledged"_s;

Result StaysOf(const ReportScope &scope)
{
    return GetStays(scope.station, scope.stationId, scope.from, scope.to);
}

// On admission, as the chart tells it
Result WithAge(const Result &stays)
{
    return WithColumn(stays, u"Age"_s, [](const Row &stay) {
        return AgeWithUnit(stay.Moment(u"AdmDate").date(), stay.Moment(u"BirthDate").date());
    });
}

// Why a patient who is listed now needs no meal, or is not yet on the census screen
QString NoteOn(const Row &stay, const Settings &settings)
{
    if (!stay.IsNull(u"Until"))
        return {};
    QStringList notes;
    if (stay.Flag(u"isExpired"))
        notes.append(u"expired"_s);
    if (settings.AcknowledgeNewPx && !stay.Flag(u"isAcknowledged"))
        notes.append(unacknowledged);
    return notes.join(u", "_s);
}

// Who lay there at the end of the day, by room. A day that is still to come has no census.
Result CensusOf(const ReportScope &scope)
{
    const QDate today = scope.now.date();
    const Result present = Filtered(
        StaysOf(scope), [&](const Row &stay) { return scope.to <= today && Stay(stay).IsThereAtEndOf(scope.to); });
    return WithColumn(WithAge(Sorted(present, byRoom)), u"Note"_s, [&](const Row &stay) {
        return scope.to == today ? NoteOn(stay, scope.station.settings) : QString();
    });
}

// For the part "CensusTotal", which says why the paper has more patients than the screen
void AddWaiting(Report &report, const Result &census)
{
    const int waiting
        = Filtered(census, [](const Row &stay) { return stay.Text(u"Note").contains(unacknowledged); }).Count();
    report.values.insert(
        {{u"HasWaiting"_s, waiting > 0}, {u"Waiting"_s, waiting}, {u"Listed"_s, census.Count() - waiting}});
}

QString NoticeText(const QString &status)
{
    static const QHash<QString, QString> texts{{u"S"_s, u"Saved, not sent yet"_s},
                                               {u"F"_s, u"Sent to Billing"_s},
                                               {u"P"_s, u"Printed by Billing"_s},
                                               {u"R"_s, u"Revoked"_s}};
    return texts.value(status.toUpper(), status);
}

void AddTransfers(Report &report, const Result &stays, const QDate &from)
{
    const Result begunByTransfer
        = Filtered(stays, [&](const Row &stay) { return !stay.IsNull(u"PreviousRoomID") && Stay(stay).since >= from; });
    report.AddRows(u"Rows"_s, Sorted(begunByTransfer, {u"Since"_s}));
}

// Each admission once, in the room where it lay last
Result LatestStays(const Result &stays)
{
    const auto key = [](const Row &stay) { return stay.Trimmed(u"IDNum"); };
    QHash<QString, int> remaining;
    for (const Row &stay : stays)
        ++remaining[key(stay)];
    return Filtered(Sorted(stays, {u"Since"_s}), [&](const Row &stay) { return --remaining[key(stay)] == 0; });
}

}

void CollectCensus(Report &report, const ReportScope &scope)
{
    const Result patients = CensusOf(scope);
    report.AddRows(u"Rows"_s, patients);
    AddWaiting(report, patients);
}

void CollectCensusByStation(Report &report, const ReportScope &scope)
{
    const Result patients = Sorted(CensusOf(scope), {u"Station"_s});
    report.AddGroups(u"Groups"_s, patients, {u"StationID"_s});
    AddWaiting(report, patients);
}

void CollectPatientsByDoctor(Report &report, const ReportScope &scope)
{
    const Result patients = WithColumn(
        Sorted(CensusOf(scope), {u"Doctor"_s, u"DoctorID"_s, u"Station"_s}), u"Doctor"_s, [](const Row &stay) {
            if (!stay.IsNull(u"Doctor"))
                return stay.Trimmed(u"Doctor");
            return stay.Trimmed(u"DoctorID").isEmpty() ? u"No attending doctor"_s : stay.Trimmed(u"DoctorID");
        });
    report.AddGroups(u"Groups"_s, patients, {u"DoctorID"_s});
    AddWaiting(report, patients);
}

void CollectLevelsOfCare(Report &report, const ReportScope &scope)
{
    const Result patients = WithColumn(CensusOf(scope), u"Level"_s, [](const Row &stay) {
        const QString level = stay.Trimmed(u"LevelOfCare");
        return level.isEmpty() ? u"Without a level"_s : u"Level "_s + level;    // which sorts the former last
    });
    report.AddGroups(u"Groups"_s, Sorted(patients, {u"Level"_s}), {u"Level"_s});
    AddWaiting(report, patients);
}

void CollectDischargeNotices(Report &report, const ReportScope &scope)
{
    const Result withNotice = Filtered(CensusOf(scope), [](const Row &stay) { return !stay.IsNull(u"NoticeStatus"); });
    report.AddRows(u"Rows"_s, WithColumn(withNotice, u"Notice"_s, [](const Row &stay) {
                       return NoticeText(stay.Trimmed(u"NoticeStatus"));
                   }));
}

void CollectDischarges(Report &report, const ReportScope &scope)
{
    const Result discharged
        = Filtered(StaysOf(scope), [&](const Row &stay) { return Stay(stay).Has(Movement::Discharged, scope.to); });
    report.AddRows(u"Rows"_s, Sorted(discharged, byRoom));
}

void CollectTransfers(Report &report, const ReportScope &scope)
{
    AddTransfers(report, StaysOf(scope), scope.from);
}

void CollectTransfersOfPatient(Report &report, const ReportScope &scope)
{
    const QDate admitted = scope.patient->admitted.date();
    AddTransfers(report, GetStays(scope.station, u""_s, admitted, scope.to, scope.patient->admission), admitted);
}

void CollectExpired(Report &report, const ReportScope &scope)
{
    const Result expired = Filtered(StaysOf(scope), [&](const Row &stay) {
        const QDate day = stay.IsNull(u"Until") ? scope.now.date() : Stay(stay).until;
        return stay.Flag(u"isExpired") && stay.IsNull(u"NextRoomID") && scope.from <= day && day <= scope.to;
    });
    report.AddRows(u"Rows"_s, WithAge(Sorted(expired, {u"Until"_s})));
}

void CollectPrecautions(Report &report, const ReportScope &scope)
{
    const QHash<QString, QString> names = GetPrecautionNames(scope.station);
    const Result isolated = Filtered(
        StaysOf(scope), [](const Row &stay) { return !IsStandardPrecaution(stay.Trimmed(u"PrecautionID")); });
    const Result patients = WithColumn(LatestStays(isolated), u"Precaution"_s, [&](const Row &stay) {
        const QString category = stay.Trimmed(u"PrecautionID");
        return names.value(category, u"Category "_s + category);
    });
    report.AddGroups(u"Groups"_s, Sorted(patients, QStringList{u"Precaution"_s, u"Station"_s} + byRoom),
                     {u"Precaution"_s});
}
