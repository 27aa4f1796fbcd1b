#pragma once

#include "ReportCommand.h"

class QMenu;

// A report as the hospital lists and names it. Its type may be one that does nothing.
struct ListedReport {
    ReportType type;
    QString name;
};

// By name; a row without a type is left out
QList<ListedReport> GetListedReports(Station &station);

// Fills the census's menu with the hospital's list, then the fixed items. It stays hidden while nothing is listed.
void LoadReportsMenu(Station &station, QMenu &menu, const std::function<void(const ReportCommand &)> &run);
