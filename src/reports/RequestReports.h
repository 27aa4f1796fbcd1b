#pragma once

#include "ReportCommand.h"

// The rows of the table of reports for what was requested of the departments, by the station or for one admission
QList<ReportCommand> RequestReports();
