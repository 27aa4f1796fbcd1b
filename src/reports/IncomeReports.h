#pragma once

#include "ReportCommand.h"

// The rows for what the station has charged: the two old formats under their types, and all four as the items of the
// census's menu, in its order
QList<ReportCommand> IncomeReports();
