#include "Report.h"

#include "data/Errors.h"
#include "data/Station.h"
#include "frmReportViewer.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"
#include "platform/look/BusyCursor.h"
#include "platform/messages/Messages.h"
#include "platform/paper/Template.h"

#include <QCoreApplication>

namespace {

QVariantHash Fields(const Row &row, const QStringList &columns)
{
    QVariantHash fields;
    for (int column = 0; column < columns.size(); ++column)
        fields.insert(columns[column], row.Value(column));
    return fields;
}

QVariantList Lines(const Result &rows, const QStringList &amounts = {})
{
    QVariantList lines;
    for (const Row &row : rows) {
        QVariantHash line = Fields(row, rows.Columns());
        for (const QString &column : amounts)    // a sum that the database worked out may come as a plain number
            line.insert(column, QVariant::fromValue(row.Amount(column)));
        lines.append(line);
    }
    return lines;
}

QVariantHash Sums(const QString &prefix, const Result &rows, const Report::Grouping &grouping)
{
    QVariantHash sums;
    for (const QString &column : grouping.amounts)
        sums.insert(prefix + column, QVariant::fromValue(SumOfAmounts(rows, column)));
    for (const QString &column : grouping.numbers)
        sums.insert(prefix + column, SumOfNumbers(rows, column));
    return sums;
}

}

void Report::AddRows(const QString &list, const Result &rows)
{
    values.insert(list, Lines(rows));
    values.insert(u"TotalCount"_s, rows.Count());
}

void Report::AddGroups(const QString &list, const Result &rows, const Grouping &grouping)
{
    QVariantList groups;
    for (const Result &members : Grouped(rows, {grouping.by})) {
        QVariantHash group = Fields(members.First(), rows.Columns());
        group.insert(u"Rows"_s, Lines(members, grouping.amounts));
        group.insert(u"Count"_s, members.Count());
        group.insert(Sums(u"Sum"_s, members, grouping));
        groups.append(group);
    }
    values.insert(list, groups);
    values.insert(u"TotalCount"_s, rows.Count());
    values.insert(Sums(u"Total"_s, rows, grouping));
}

QString OpenReport(const Station &station, const Report &report)
{
    QVariantHash values = report.values;
    values.insert(u"HospitalName"_s, station.settings.HospitalName);
    values.insert(u"HospitalAddress"_s, station.settings.HospitalAddress);
    return FillTemplate(QCoreApplication::applicationDirPath() + u"/Reports"_s, report.name, values);
}

ReportOutcome ShowReport(Station &station, QWidget *parent, const Report &report, const QString &caption,
                         const ReportOptions &options)
{
    try {
        std::optional<BusyCursor> busy(std::in_place);
        frmReportViewer viewer(station, report, options, parent);
        busy.reset();
        viewer.setWindowTitle(caption);
        viewer.exec();
        return viewer.WasPrinted() ? ReportOutcome::Printed : ReportOutcome::Previewed;
    } catch (const std::exception &error) {
        ReportErrorAfterSave(station, parent, error, options.outcome, options.source);
        return ReportOutcome::Failed;
    }
}

bool ExportReportToExcel(QWidget *parent, const Report &report, const QString &name)
{
    return Ask(parent, u"Do you want to export the file into excel format? Click YES to export, NO to view report."_s,
               Icon::Question, u"Export report?"_s)
        && AskAndSaveSpreadsheet(parent, report.spreadsheet.value(), name);
}

ReportOutcome PrintReport(Station &station, QWidget *parent, const Report &report, const ReportOptions &options)
{
    try {
        frmReportViewer(station, report, options, parent).PrintAtOnce();
        return ReportOutcome::Printed;
    } catch (const std::exception &error) {
        ReportError(station, parent, error);
        return ReportOutcome::Failed;
    }
}
