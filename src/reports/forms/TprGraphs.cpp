#include "TprGraphs.h"

#include "nursing/VitalSigns.h"
#include "platform/database/Rows.h"
#include "platform/paper/Graph.h"
#include "platform/text/Formats.h"
#include "reports/ReportCommand.h"

#include <QMap>

namespace {

constexpr int daysOnPage = 7;

struct Sign {
    QStringView title;
    QStringView column;
    double low, high, step;
};

constexpr Sign signs[] = {
    {.title = u"Temperature (°C)", .column = u"Temperature", .low = 35, .high = 41, .step = 0.5},
    {.title = u"Pulse (a minute)", .column = u"Pulse RATE", .low = 40, .high = 160, .step = 10},
    {.title = u"Respiration (a minute)", .column = u"RESPIRATORY RATE", .low = 5, .high = 45, .step = 5},
};

QImage DrawSign(const Sign &sign, const QDate &firstDay, const QList<Row> &readings)
{
    Graph::Curve curve;
    for (const Row &reading : readings) {
        // What was not measured, or is written in words, is no 0
        if (const QString text = reading.Trimmed(sign.column); !text.isEmpty() && text.front().isDigit())
            curve.points.append({reading.Moment(u"Date / Time"), LeadingNumber(text)});
    }
    const Graph::Grid grid{.firstDay = firstDay,
                           .days = daysOnPage,
                           .linesADay = 6,
                           .low = sign.low,
                           .high = sign.high,
                           .step = sign.step};
    return DrawGraph({.curves = {curve}, .grid = grid, .size = {720, 215}});
}

// By their first days
QMap<QDate, QList<Row>> Weeks(const Result &readings)
{
    QMap<QDate, QList<Row>> weeks;
    for (const Row &reading : Sorted(readings, {u"Date / Time"_s})) {
        const QDate day = reading.Moment(u"Date / Time").date();
        if (day.isValid())
            weeks[weeks.isEmpty() ? day : day.addDays(-(weeks.firstKey().daysTo(day) % daysOnPage))].append(reading);
    }
    return weeks;
}

}

void CollectTprGraphs(Report &report, const ReportScope &scope)
{
    QMap<QDate, QList<Row>> weeks = Weeks(GetVitalSigns(scope.station, scope.patient->admission));
    if (weeks.isEmpty())
        weeks.insert(scope.now.date(), {});
    QVariantList pages;
    for (const auto &[firstDay, readings] : weeks.asKeyValueRange()) {
        QVariantList graphs;
        for (const Sign &sign : signs)
            graphs.append(
                QVariantHash{{u"Title"_s, sign.title.toString()}, {u"Graph"_s, DrawSign(sign, firstDay, readings)}});
        pages.append(QVariantHash{{u"From"_s, DateText(firstDay)},
                                  {u"To"_s, DateText(firstDay.addDays(daysOnPage - 1))},
                                  {u"StartsPage"_s, !pages.isEmpty()},
                                  {u"Signs"_s, graphs}});
    }
    report.values.insert(u"Weeks"_s, pages);
}
