#include "LabTable.h"

#include "data/Station.h"
#include "platform/database/Database.h"

#include <set>

namespace {

bool BelongsTo(const LabTable::Line &line, const Row &value)
{
    const QString exam = value.Trimmed(u"LabExamID"), normal = value.Trimmed(u"NormalValue");
    return (!exam.isEmpty() && line.examCodes.contains(exam)) || (!normal.isEmpty() && line.normalValue == normal);
}

LabTable::Line &LineFor(QList<LabTable::Line> &lines, const Row &value)
{
    const QString name = value.Text(u"Exam");
    for (qsizetype i = lines.size() - 1; !lines[i].isSection && lines[i].name == name; --i) {
        if (BelongsTo(lines[i], value))
            return lines[i];
    }
    lines.append({.name = name});
    return lines.last();
}

// Lines of one name say from which examinations they come
void TellApart(Station &station, const QString &admission, QList<LabTable::Line> &lines)
{
    QList<qsizetype> alike;
    for (qsizetype i = 1; i < lines.size(); ++i) {
        if (lines[i].isSection || lines[i - 1].isSection || lines[i].name != lines[i - 1].name)
            continue;
        if (alike.isEmpty() || alike.last() != i - 1)
            alike.append(i - 1);
        alike.append(i);
    }
    if (alike.isEmpty())
        return;
    QHash<QString, QString> exams;
    for (const Row &result : station.database.Call(u"STATION..Quorvin_GetResults"_s, admission, u"4"_s))
        exams.insert(result.Trimmed(u"LabExamID"), result.Trimmed(u"LabExam"));
    for (const qsizetype i : std::as_const(alike)) {
        QStringList names;
        for (const QString &code : std::as_const(lines[i].examCodes))
            names.append(exams.value(code, code));
        lines[i].name += u", "_s + names.join(u" / ");
    }
}

void AddValue(LabTable::Line &line, const Row &value)
{
    const LabTable::Reading reading{value.Moment(u"Resultdate"), value.Trimmed(u"Result")};
    if (!line.examCodes.contains(value.Trimmed(u"LabExamID")))
        line.examCodes.append(value.Trimmed(u"LabExamID"));
    if (reading.result.isEmpty())
        return;
    line.readings.append(reading);
    if (reading.moment.isValid())
        line.cells[reading.moment.date()].append(reading.result);
}

// The hospital's own list has an examination's values or its text, never both: the text gets a line under the values
void AddRemarks(Station &station, const QString &admission, QList<LabTable::Line> &lines)
{
    for (const Row &remark : station.database.Call(u"STATION..Quorvin_GetLabRemarks"_s, admission)) {
        const QString name = remark.Text(u"Exam") + u", remarks"_s, exam = remark.Trimmed(u"LabExamID");
        qsizetype place = lines.size() - 1;
        while (place >= 0 && !lines[place].examCodes.contains(exam))
            --place;
        if (place < 0)
            continue;
        if (lines[place].name != name)
            lines.insert(++place, {.name = name});
        AddValue(lines[place], remark);
    }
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
        LabTable::Line &line = LineFor(table.lines, value);
        line.normalValue = value.Trimmed(u"NormalValue");
        AddValue(line, value);
    }
    TellApart(station, admission.trimmed(), table.lines);
    AddRemarks(station, admission.trimmed(), table.lines);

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
