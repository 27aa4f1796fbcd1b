#include "Report.h"

#include "Errors.h"
#include "Station.h"
#include "frmReportViewer.h"
#include "platform/Database.h"
#include "platform/Template.h"

#include <QCoreApplication>

void Report::AddRows(const QString &list, const Result &rows)
{
    const QStringList columns = rows.Columns();
    QVariantList lines;
    for (const Row &row : rows) {
        QVariantHash line;
        for (int column = 0; column < columns.size(); ++column)
            line.insert(columns[column], row.Text(column));
        lines.append(line);
    }
    values.insert(list, lines);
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
        frmReportViewer viewer(station, report, options, parent);
        viewer.setWindowTitle(caption);
        viewer.exec();
        return viewer.WasPrinted() ? ReportOutcome::Printed : ReportOutcome::Previewed;
    } catch (const std::exception &error) {
        ReportError(station, parent, error, {}, options.outcome);
        return ReportOutcome::Failed;
    }
}

ReportOutcome PrintReport(Station &station, QWidget *parent, const Report &report)
{
    try {
        frmReportViewer(station, report, {}, parent).PrintAtOnce();
        return ReportOutcome::Printed;
    } catch (const std::exception &error) {
        ReportError(station, parent, error);
        return ReportOutcome::Failed;
    }
}
