#pragma once

#include "ReportCommand.h"

// The rows of the table of reports for what the station has charged. The two old formats are listed under their types;
// all four formats are items of the census's menu, in its order.
QList<ReportCommand> IncomeReports();
