#include "Tally.h"

#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/Report.h"

#include <QRegularExpression>

namespace {

const Place linesPlace{u"Value"_s};
const QList<FormColumn> columns{
    {linesPlace.column}, {SupervisorPlace(0).column}, {SupervisorPlace(1).column}, {SupervisorPlace(2).column}};

void DeleteTally(Station &station, const QDate &date)
{
    station.database.Query(u"DELETE FROM STATION..tbSupervisorActivities WHERE Date = ?"_s, DateText(date));
}

QStringList Activities(const Tally &tally)
{
    QStringList activities;
    for (const TallyLine &line : tally.lines) {
        if (!line.IsBlank())
            activities.append(line.activity);
    }
    return activities;
}

// An activity may stand on more than one line
struct LineKey {
    QString activity;
    qsizetype place;    // among the lines of this activity
};

LineKey KeyOf(const QList<TallyLine> &lines, qsizetype index)
{
    const QString &activity = lines[index].activity;
    return {activity, std::count_if(lines.begin(), lines.begin() + index, [&](const TallyLine &line) {
                return line.activity == activity;
            })};
}

qsizetype IndexOf(const QList<TallyLine> &lines, LineKey key)
{
    for (qsizetype index = 0; index < lines.size(); ++index) {
        if (lines[index].activity == key.activity && key.place-- == 0)
            return index;
    }
    return -1;
}

QString CountAt(const Tally &tally, const LineKey &key, int shift)
{
    const qsizetype index = IndexOf(tally.lines, key);
    return index < 0 ? QString() : tally.lines[index].counts[shift];
}

RecordField<Tally> ActivitiesField()
{
    return {.label = u"Activities"_s,
            .text = [](const Tally &tally) { return JoinedText(Activities(tally)); },
            .take =
                [](Tally &tally, const Tally &from) {
                    QList<TallyLine> lines = from.lines;
                    for (qsizetype index = 0; index < lines.size(); ++index) {
                        if (const qsizetype known = IndexOf(tally.lines, KeyOf(from.lines, index)); known >= 0)
                            lines[index] = tally.lines[known];
                    }
                    tally.lines = lines;
                },
            .shown = [](const Tally &tally) { return Activities(tally).join(u", "_s); }};
}

RecordField<Tally> CountField(const LineKey &key, int shift)
{
    return {.label = u"%1 %2"_s.arg(key.activity, TallyShiftTitle(shift)),
            .text = [key, shift](const Tally &tally) { return CountAt(tally, key, shift); },
            .take =
                [key, shift](Tally &tally, const Tally &from) {
                    const qsizetype index = IndexOf(tally.lines, key);
                    TallyLine &line
                        = index < 0 ? tally.lines.emplace_back(TallyLine{key.activity}) : tally.lines[index];
                    line.counts[shift] = CountAt(from, key, shift);
                }};
}

QVariantList PrintedCounts(const Tally &tally, const std::function<QString(const TallyLine &)> &count)
{
    QVariantList rows;
    for (const TallyLine &line : tally.lines) {
        if (!line.IsBlank())
            rows.append(QVariantHash{{u"Activity"_s, line.activity}, {u"Count"_s, count(line)}});
    }
    return rows;
}

}

QString TallyShiftTitle(int shift)
{
    return QStringList{u"6AM-2PM"_s, u"2PM-10PM"_s, u"10PM-6AM"_s}.at(shift);
}

Place SupervisorPlace(int shift)
{
    return {u"SupervisorShift%1"_s.arg(shift + 1)};
}

QString TallyLine::Total() const
{
    double total = 0;
    for (const QString &count : counts)
        total += LeadingNumber(count);
    return IsBlank() ? QString() : PlainNumber(total);
}

QString EncodeTally(const QList<TallyLine> &lines)
{
    QString stored;
    for (const TallyLine &line : lines) {
        if (!line.IsBlank())
            stored += u"%1:%2:%3:%4:|"_s.arg(line.activity, line.counts[0], line.counts[1], line.counts[2]);
    }
    return stored;
}

QList<TallyLine> DecodeTally(const QString &stored)
{
    static const QRegularExpression whole(u"^(.*):([0-9. ]*):([0-9. ]*):([0-9. ]*):$"_s,
                                          QRegularExpression::DotMatchesEverythingOption);
    QList<TallyLine> lines;
    QStringList pieces = stored.split(u'|'), begun;
    pieces.removeLast();
    for (const QString &piece : std::as_const(pieces)) {
        begun.append(piece);
        if (const auto found = whole.match(begun.join(u'|')); found.hasMatch()) {
            lines.append({found.captured(1), {found.captured(2), found.captured(3), found.captured(4)}});
            begun.clear();
        }
    }
    if (!begun.isEmpty())
        lines.append(TallyLine{begun.join(u'|')});    // shown as it is, rather than lost at the next save
    return lines;
}

Tally EmptyTally()
{
    return {{}, FormRecord(columns), {}};
}

QList<RecordField<Tally>> TallyFields(const Tally &entered)
{
    QList<RecordField<Tally>> fields{ActivitiesField()};
    for (int shift = 0; shift < TallyShiftCount; ++shift) {
        const RecordField<FormRecord> supervisor
            = FieldAt({SupervisorPlace(shift)}, u"Supervisor "_s + TallyShiftTitle(shift));
        fields.append(
            {.label = supervisor.label,
             .text = [supervisor](const Tally &tally) { return supervisor.text(tally.record); },
             .take = [supervisor](Tally &tally, const Tally &from) { supervisor.take(tally.record, from.record); }});
        for (qsizetype index = 0; index < entered.lines.size(); ++index) {
            if (!entered.lines[index].IsBlank())
                fields.append(CountField(KeyOf(entered.lines, index), shift));
        }
    }
    return fields;
}

Tally ReadTally(Station &station, const QDate &date)
{
    const Result stored = station.database.Call(u"STATION..LoadSupervisorActivities"_s, DateText(date));
    const FormRecord record(columns, stored);
    Tally tally{date, record, DecodeTally(record.Text(linesPlace))};
    if (stored.IsEmpty()) {
        for (const Row &row : station.database.Query(
                 u"SELECT Activity FROM STATION..tbBuildSupervisorActivity WHERE Status = 'A' ORDER BY ActivityID"_s))
            tally.lines.append(TallyLine{row.Text(u"Activity")});
    }
    return tally;
}

void SaveTally(Station &station, const Tally &tally, const QString &userId)
{
    FormRecord record = tally.record;
    if (tally.lines != DecodeTally(record.Text(linesPlace)))
        record.Set(linesPlace, EncodeTally(tally.lines));
    DeleteTally(station, tally.date);
    station.database.QueryWith(
        u"INSERT INTO STATION..tbSupervisorActivities (Value, SupervisorShift1, SupervisorShift2, SupervisorShift3, "
        "Date, UserID, Transdate) VALUES (?, ?, ?, ?, ?, ?, GETDATE())"_s,
        record.Values() + QVariantList{DateText(tally.date), userId});
}

void ResetTally(Station &station, const QDate &date, const QString &userId)
{
    DeleteTally(station, date);
    WriteStationLog(station, u""_s, u"RESET SUPERVISOR ACTIVITY: "_s + DateText(date), userId);
}

Report TallyReport(const Tally &tally)
{
    QVariantList shifts;
    for (int shift = 0; shift < TallyShiftCount; ++shift) {
        shifts.append(QVariantHash{
            {u"Shift"_s, TallyShiftTitle(shift)},
            {u"Supervisor"_s, tally.record.Text(SupervisorPlace(shift))},
            {u"Activities"_s, PrintedCounts(tally, [shift](const TallyLine &line) { return line.counts[shift]; })}});
    }
    return {u"SupervisorDailyMonitoring"_s,
            {{u"ListPeriod"_s, DateText(tally.date)},
             {u"Shifts"_s, shifts},
             {u"Activities"_s, PrintedCounts(tally, &TallyLine::Total)}}};
}
