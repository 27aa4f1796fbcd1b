#pragma once

#include "reports/ReportCommand.h"

// The rows of the table of reports that tell who lay where, and what befell them

QList<ReportCommand> StayReports();          // those that the hospital lists by their type
QList<ReportCommand> PrecautionReports();    // fixed items of the census's menu
