#include "ReportLists.h"

#include "ReportTable.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

#include <QMenu>

namespace {

bool IsInCensusMenu(const Settings &settings, ReportType type)
{
    if (type == ReportType::IncomeDetailed || type == ReportType::IncomeSummary)
        return !settings.ShowNewFormatIncomeReport;    // they are then the fixed items "Old Format"
    return type != ReportType::PostedMedicines && type != ReportType::PostedSupplies;
}

QMenu &MenuFor(const MenuItem &item, QMenu &menu)
{
    if (item.submenu.isEmpty())
        return menu;
    for (const QAction *entry : menu.actions()) {
        if (entry->menu() && entry->text() == item.submenu)
            return *entry->menu();
    }
    return *menu.addMenu(item.submenu);
}

}

QList<ListedReport> GetListedReports(Station &station)
{
    QList<ListedReport> listed;
    for (const Row &row : station.database.Query(u"SELECT ReportType, ReportName FROM STATION..tbNurse_ReportList "
                                                 "WHERE RecordStatus = 1 ORDER BY ReportName"_s)) {
        if (const auto type = ParseNumber(row.Trimmed(u"ReportType")))
            listed.append({ReportType(qRound(*type)), row.Trimmed(u"ReportName")});
    }
    return listed;
}

void LoadReportsMenu(Station &station, QMenu &menu, const std::function<void(const ReportCommand &)> &run)
{
    menu.menuAction()->setVisible(false);
    const QList<ListedReport> listed = GetListedReports(station);
    for (ListedReport report : listed) {
        if (!IsInCensusMenu(station.settings, report.type))
            continue;
        menu.addAction(report.name.replace(u'&', u"&&"_s), &menu, [&station, run, type = report.type] {
            if (const ReportCommand *command = FindReport(station.settings, Door::CensusList, type))
                run(*command);
        });
    }
    menu.addSeparator();
    for (const ReportCommand *command : OfferedReports(station.settings, Door::ReportsMenu)) {
        const MenuItem &item = command->item;
        MenuFor(item, menu).addAction(item.caption, &menu, [run, command] { run(*command); })->setObjectName(item.name);
    }
    menu.menuAction()->setVisible(!listed.isEmpty());
}
