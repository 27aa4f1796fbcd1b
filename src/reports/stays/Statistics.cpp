#include "Statistics.h"

#include "CensusCount.h"
#include "platform/database/Rows.h"
#include "platform/paper/Graph.h"
#include "platform/text/Formats.h"
#include "reports/ReportCommand.h"

#include <QLocale>

namespace {

struct MovementName {
    Movement movement;
    QString field;
    QString heading;
};

// In the order of the enum
const MovementName movementNames[] = {
    {Movement::Admitted, u"Admitted"_s, u"Admitted"_s},
    {Movement::TransferredIn, u"In"_s, u"Transferred in"_s},
    {Movement::TransferredOut, u"Out"_s, u"Transferred out"_s},
    {Movement::Discharged, u"Discharged"_s, u"Discharged"_s},
    {Movement::Died, u"Died"_s, u"Died"_s},
};

QString Heading(Movement movement)
{
    return movementNames[int(movement)].heading;
}

// What one line of a table, or one pair of bars, stands for
struct Unit {
    QString name;
    QString inTable, inGraph;    // formats of its first day
};

const Unit day{u"Day"_s, u"MM/dd/yyyy ddd"_s, u"MM/dd"_s};
const Unit month{u"Month"_s, u"MMMM yyyy"_s, u"MMM ''yy"_s};

constexpr int mostDaysInGraph = 62;

QList<CensusCount> DaysOf(const Result &stays, const ReportScope &scope)
{
    return CountDays(stays, scope.from, std::min(scope.to, scope.now.date()));
}

QList<CensusCount> DaysOf(const ReportScope &scope)
{
    return DaysOf(GetStays(scope.station, scope.stationId, scope.from, scope.to), scope);
}

QVariantHash Fields(const CensusCount &count, const Unit &unit)
{
    QVariantHash fields{{u"Period"_s, QLocale::c().toString(count.day, unit.inTable)},
                        {u"AtStart"_s, count.atStart},
                        {u"AtEnd"_s, count.atEnd},
                        {u"PatientDays"_s, count.patientDays}};
    for (const MovementName &name : movementNames)
        fields.insert(name.field, count[name.movement]);
    return fields;
}

void AddCounts(Report &report, const QList<CensusCount> &counts, const Unit &unit)
{
    QVariantList lines;
    for (const CensusCount &count : counts)
        lines.append(Fields(count, unit));
    report.values.insert(u"Counts"_s, lines);
    report.values.insert(u"Total"_s, counts.isEmpty() ? QVariantList() : QVariantList{Fields(Total(counts), unit)});
}

// The names behind one figure of a day, the earliest first
QVariantHash PatientsBehind(const Result &stays, Movement movement, const QDate &date)
{
    const bool isArrival = movement == Movement::Admitted || movement == Movement::TransferredIn;
    const QString when = isArrival ? u"Since"_s : u"Until"_s;
    const QString other = isArrival ? u"Previous"_s : u"Next"_s;

    Result moved = Sorted(Filtered(stays, [&](const Row &stay) { return Stay(stay).Has(movement, date); }), {when});
    moved = WithColumn(moved, u"Time"_s, [&](const Row &stay) { return TimeText(stay.Moment(when).time()); });
    moved = WithColumn(moved, u"OtherRoom"_s, [&](const Row &stay) {
        const QString room = stay.Trimmed(other + u"RoomID"_s);
        return room.isEmpty() ? room : u"%1 (%2)"_s.arg(room, stay.Trimmed(other + u"StationID"_s));
    });
    Report group{{}, {{u"Movement"_s, Heading(movement)}, {u"Count"_s, moved.Count()}}};
    group.AddRows(u"Rows"_s, moved);
    return group.values;
}

void AddGraph(Report &report, const ReportScope &scope, Movement first, Movement second)
{
    const QList<CensusCount> days = DaysOf(scope);
    const bool isByMonth = days.size() > mostDaysInGraph;
    const Unit &unit = isByMonth ? month : day;

    BarGraph graph{{Heading(first), Heading(second)}};
    QVariantList lines;
    for (const CensusCount &count : isByMonth ? ByMonth(days) : days) {
        graph.groups.append({QLocale::c().toString(count.day, unit.inGraph), {count[first], count[second]}});
        QVariantHash line = Fields(count, unit);
        line.insert({{u"First"_s, count[first]}, {u"Second"_s, count[second]}});
        lines.append(line);
    }
    const CensusCount total = Total(days);
    report.values.insert({{u"Graph"_s, DrawGraph(graph)},
                          {u"Unit"_s, unit.name},
                          {u"Counts"_s, lines},
                          {u"FirstName"_s, Heading(first)},
                          {u"SecondName"_s, Heading(second)},
                          {u"FirstTotal"_s, total[first]},
                          {u"SecondTotal"_s, total[second]}});
}

}

void Collect24HourCensus(Report &report, const ReportScope &scope)
{
    const Result stays = GetStays(scope.station, scope.stationId, scope.from, scope.to);
    const QList<CensusCount> days = DaysOf(stays, scope);
    AddCounts(report, days, day);

    QVariantList movements;
    for (const CensusCount &count : days) {
        for (const MovementName &name : movementNames)
            movements.append(PatientsBehind(stays, name.movement, count.day));
    }
    report.values.insert(u"Movements"_s, movements);
}

void CollectDailyCensus(Report &report, const ReportScope &scope)
{
    AddCounts(report, DaysOf(scope), day);
}

void CollectMonthlyStatistics(Report &report, const ReportScope &scope)
{
    AddCounts(report, ByMonth(DaysOf(scope)), month);
}

void CollectTransferGraph(Report &report, const ReportScope &scope)
{
    AddGraph(report, scope, Movement::TransferredIn, Movement::TransferredOut);
}

void CollectAdmissionGraph(Report &report, const ReportScope &scope)
{
    AddGraph(report, scope, Movement::Admitted, Movement::Discharged);
}
