#include "Fluids.h"

#include "data/Patient.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/Report.h"
#include "window/ReportPatient.h"

namespace {

constexpr int daysOnPage = 2;    // so that no day is split

QList<FormColumn> AmountColumns()
{
    QList<FormColumn> columns;
    for (const FluidRow &row : FluidRows())
        columns.append(FormColumn{row.field});
    return columns;
}

// The column that the row has filled
std::optional<int> PutIntoColumn(FluidDay &day, const Row &row)
{
    const int column = row.Integer(u"Shift");
    if (column < 0 || column >= FluidColumnCount) {
        day.strangeShifts.append(row.Trimmed(u"Shift"));
        return std::nullopt;
    }
    day.columns[column] = FormRecord(AmountColumns(), row);
    return column;
}

QVariantList Cells(const std::function<QString(int column)> &text)
{
    QVariantList cells;
    for (int column = 0; column < FluidColumnCount; ++column)
        cells.append(QVariantHash{{u"Text"_s, text(column)}});
    return cells;
}

QVariantHash PrintedDay(const FluidDay &day)
{
    QVariantList rows;
    for (const FluidRow &row : FluidRows()) {
        rows.append(
            QVariantHash{{u"Group"_s, row.group},
                         {u"Label"_s, row.label},
                         {u"Amounts"_s, Cells([&](int column) { return day.columns[column].Text({row.field}); })}});
    }
    return {{u"Date"_s, DateText(day.date)},
            {u"Rows"_s, rows},
            {u"Nurses"_s, Cells([&](int column) { return day.nurses[column]; })},
            {u"StrangeShifts"_s, day.strangeShifts.join(u", "_s)}};
}

}

QString FluidColumnTitle(int column)
{
    return QStringList{u"7 AM - 3 PM"_s, u"3 PM  - 11 PM"_s, u"11 PM  -  7 AM"_s, u"24 Hrs. TOTAL"_s}.at(column);
}

const QList<FluidRow> &FluidRows()
{
    static const QList<FluidRow> rows{
        {u"Oral"_s, u"Oral:"_s, u"INPUT"_s},    {u"Parenteral"_s, u"Parenteral:"_s}, {u"InputTotal"_s, u"Total:"_s},
        {u"Urine"_s, u"Urine:"_s, u"OUTPUT"_s}, {u"Drainage"_s, u"Drainage:"_s},     {u"Others"_s, u"Others:"_s},
        {u"OutputTotal"_s, u"Total:"_s},
    };
    return rows;
}

FluidDay::FluidDay(const QDate &date) : date(date)
{
    columns.fill(FormRecord(AmountColumns()));
}

FluidDay ReadFluidDay(Station &station, const QString &admission, const QDate &date)
{
    FluidDay day(date);
    for (const Row &row : station.database.Query(
             u"SELECT * FROM STATION..tbNurseFluid WHERE IDNum = ? AND DateEntered = ? ORDER BY Transdate"_s, admission,
             DateText(date)))
        PutIntoColumn(day, row);
    return day;
}

QList<FluidDay> ReadFluidDays(Station &station, const QString &admission)
{
    QMap<QDate, FluidDay> days;
    for (const Row &row : station.database.Call(u"STATION..Quorvin_GetFluids"_s, admission)) {
        const QDate date = row.Moment(u"DateEntered").date();
        FluidDay &day = days.contains(date) ? days[date] : *days.insert(date, FluidDay(date));
        if (const auto column = PutIntoColumn(day, row))
            day.nurses[*column] = row.Trimmed(u"Nurse");
    }
    return days.values();
}

void SaveFluidColumn(Station &station, const QString &admission, const QDate &date, int column,
                     const FormRecord &amounts, const QString &userId)
{
    const QVariantList key{admission, DateText(date), QString::number(column)};
    station.database.QueryWith(u"DELETE FROM STATION..tbNurseFluid WHERE IDNum = ? AND DateEntered = ? AND Shift = ?"_s,
                               key);
    station.database.QueryWith(
        u"INSERT INTO STATION..tbNurseFluid (IDNum, DateEntered, Shift, Oral, Parenteral, InputTotal, Urine, Drainage, "
        "Others, OutputTotal, NurseID, Transdate, Hostname) "
        "VALUES (?, ?, ?, ?, ?, ?, ?, ?, ?, ?, ?, GETDATE(), HOST_NAME())"_s,
        key + amounts.Values() + QVariantList{userId});
}

Report FluidReport(const Patient &patient, const QList<FluidDay> &days)
{
    QVariantList printed;
    for (const FluidDay &day : days.isEmpty() ? QList<FluidDay>(1) : days) {
        QVariantHash values = PrintedDay(day);
        values.insert(u"StartsPage"_s, !printed.isEmpty() && printed.size() % daysOnPage == 0);
        printed.append(values);
    }
    Report report{u"FluidInOut"_s, {{u"Titles"_s, Cells(FluidColumnTitle)}, {u"Days"_s, printed}}};
    AddPatient(report, patient);
    return report;
}
