#include "LabTable.h"

#include "data/Station.h"
#include "platform/Database.h"

#include <set>

namespace {

void AddValue(LabTable::Line &line, const Row &value)
{
    const LabTable::Reading reading{value.Moment(u"Resultdate"), value.Trimmed(u"Result")};
    line.normalValue = value.Trimmed(u"NormalValue");
    if (!line.examCodes.contains(value.Trimmed(u"LabExamID")))
        line.examCodes.append(value.Trimmed(u"LabExamID"));
    if (reading.result.isEmpty())
        return;
    line.readings.append(reading);
    if (reading.moment.isValid())
        line.cells[reading.moment.date()].append(reading.result);
}

}

// The days are taken from the results themselves. The hospital's own count of days,
// sp_Nurse_GetPatient_LabResult_MaxCol, could only add days that are empty, and so not shown, or miss one that has a
// result.
LabTable ReadLabTable(Station &station, const QString &admission)
{
    LabTable table;
    QString section;
    for (const Row &value :
         station.database.Call(u"STATION..sp_Nurse_GetPatient_LabResult_NormalValues"_s, admission.trimmed())) {
        if (table.lines.isEmpty() || value.Trimmed(u"Section") != section) {
            section = value.Trimmed(u"Section");
            table.lines.append({.name = section, .isSection = true});
        }
        if (table.lines.last().isSection || table.lines.last().name != value.Text(u"Exam"))
            table.lines.append({.name = value.Text(u"Exam")});
        AddValue(table.lines.last(), value);
    }

    std::set<QDate> days;
    for (const LabTable::Line &line : std::as_const(table.lines))
        days.insert(line.cells.keyBegin(), line.cells.keyEnd());
    table.days = {days.begin(), days.end()};
    return table;
}

QString DayHeading(const QDate &day)
{
    return day.toString(u"MM/dd/yy");
}
