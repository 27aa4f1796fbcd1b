#include "LabPrints.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/paper/Graph.h"
#include "platform/text/Formats.h"

#include <QRegularExpression>

namespace {

constexpr int daysInARow = 6;        // with more, a date no longer fits its column
constexpr int lettersInARow = 54;    // of all its days together
constexpr int lettersOfADay = 9;     // a longer result widens its column
constexpr int longestInADay = 24;    // what is longer stands below, over the whole width

Report EmptyTabularReport(const Patient &patient)
{
    return {u"LabResultPrinting-Tabular"_s,
            {{u"BloodType"_s, patient.bloodType},
             {u"Blocks"_s, QVariantList()},
             {u"Range"_s, QString()},
             {u"ExamCode"_s, QString()},
             {u"hasMeasured"_s, false},
             {u"Measured"_s, QVariantList()},
             {u"Described"_s, QVariantList()}}};
}

bool StandsBelow(const QString &result)
{
    return result.size() > longestInADay || result.contains(u'\n');
}

// In lines that break between two results, never within one
QStringList ResultsOfDay(const LabTable::Line &line, const QDate &day)
{
    QStringList lines;
    for (const QString &result : line.cells.value(day)) {
        const QString shown = StandsBelow(result) ? u"see below"_s : result;
        if (lines.isEmpty())
            lines.append(shown);
        else if (lines.last().size() + shown.size() + 2 <= lettersOfADay)
            lines.last() += u", "_s + shown;
        else {
            lines.last() += u',';
            lines.append(shown);
        }
    }
    return lines;
}

QVariantList LongResults(const LabTable::Line &line, const QList<QDate> &days)
{
    QVariantList longResults;
    for (const QDate &day : days) {
        for (const QString &result : line.cells.value(day)) {
            if (StandsBelow(result))
                longResults.append(QVariantHash{{u"Day"_s, DayHeading(day)}, {u"Report"_s, result}});
        }
    }
    return longResults;
}

// As many of the days that are left as have room beside each other
QList<QDate> DaysOfRow(const LabTable &table, const QList<QDate> &left)
{
    qsizetype letters = 0, count = 0;
    for (; count < qMin(left.size(), daysInARow); ++count) {
        qsizetype widest = lettersOfADay;
        for (const LabTable::Line &line : table.lines) {
            for (const QString &results : ResultsOfDay(line, left[count]))
                widest = qMax(widest, results.size());
        }
        letters += widest;
        if (count > 0 && letters > lettersInARow)
            break;
    }
    return left.first(count);
}

QVariantHash Block(const LabTable &table, const QList<QDate> &days)
{
    QVariantList headings, lines;
    for (const QDate &day : days)
        headings.append(DayHeading(day));
    for (const LabTable::Line &line : table.lines) {
        QVariantList cells;
        for (const QDate &day : days)
            cells.append(ResultsOfDay(line, day).join(u'\n'));
        lines.append(QVariantHash{{u"Name"_s, line.name},
                                  {u"isSection"_s, line.isSection},
                                  {u"NormalValue"_s, line.normalValue},
                                  {u"Cells"_s, cells},
                                  {u"Reports"_s, LongResults(line, days)}});
    }
    return {{u"Days"_s, headings}, {u"Lines"_s, lines}, {u"Columns"_s, days.size() + 2}};
}

// Of "3.5 - 5.1 mmol/L"
std::optional<Graph::Band> NormalRange(const QString &text)
{
    static const QRegularExpression range(u"^([0-9.,]+) *- *([0-9.,]+)[^-]*$"_s);
    const auto found = range.match(text);
    const auto low = ParseNumber(found.captured(1)), high = ParseNumber(found.captured(2));
    if (!low || !high || *low >= *high)
        return {};
    return Graph::Band{*low, *high};
}

QVariantHash Course(const LabTable::Line &line)
{
    Graph::Curve curve;
    QVariantList results;
    for (const LabTable::Reading &reading : line.readings) {
        results.append(QVariantHash{{u"Date"_s, DateTimeText(reading.moment)}, {u"Result"_s, reading.result}});
        if (const auto number = ParseNumber(reading.result); number && reading.moment.isValid())
            curve.points.append({reading.moment, *number});
    }
    const QImage graph = DrawGraph({.curves = {curve}, .band = NormalRange(line.normalValue)});
    return {{u"Name"_s, line.name},
            {u"NormalValue"_s, line.normalValue},
            {u"Graph"_s, graph.isNull() ? QVariant() : QVariant(graph)},
            {u"Results"_s, results}};
}

}

Report LabTableReport(const Patient &patient, const LabTable &table)
{
    QVariantList blocks;
    for (QList<QDate> left = table.days; !left.isEmpty();) {
        const QList<QDate> days = DaysOfRow(table, left);
        blocks.append(Block(table, days));
        left = left.sliced(days.size());
    }
    Report report = EmptyTabularReport(patient);
    report.values.insert({{u"Blocks"_s, blocks}, {u"isEmpty"_s, blocks.isEmpty()}});
    return report;
}

Report LabHistoryReport(Station &station, const Patient &patient, const DateRange &range, const QString &examCode)
{
    const Result results = station.database.Call(u"STATION..Quorvin_GetLabHistory"_s, patient.hospitalNumber.trimmed(),
                                                 range.from.startOfDay(), range.to.startOfDay(), examCode);
    Report report = EmptyTabularReport(patient);
    report.AddGroups(u"Exams"_s, results, {.by = u"RequestNum"_s});
    QVariantList measured, described;
    for (const QVariant &exam : report.values.take(u"Exams"_s).toList())
        (exam.toHash().value(u"Exam"_s).toString().isEmpty() ? described : measured).append(exam);
    report.values.insert({{u"Range"_s, u"%1 to %2"_s.arg(DateText(range.from), DateText(range.to))},
                          {u"ExamCode"_s, examCode},
                          {u"hasMeasured"_s, !measured.isEmpty()},
                          {u"Measured"_s, measured},
                          {u"Described"_s, described},
                          {u"isEmpty"_s, results.IsEmpty()}});
    return report;
}

Report LabGraphReport(const LabTable &table, const QString &examCode)
{
    QVariantList values;
    for (const LabTable::Line &line : table.lines) {
        if (!examCode.isEmpty() && line.examCodes.contains(examCode) && !line.readings.isEmpty())
            values.append(Course(line));
    }
    return {u"LaboratoryResult_InTabularFormat_Graph"_s, {{u"Values"_s, values}}};
}
