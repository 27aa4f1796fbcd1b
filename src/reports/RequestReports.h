#pragma once

#include "ReportCommand.h"

// The rows for what was requested of the departments, by the station or for one admission
QList<ReportCommand> RequestReports();
