#pragma once

#include "reports/ReportCommand.h"

#include <QIcon>

// Beside the report's name in the chart's list; empty for a report that has none
QIcon ReportPicture(ReportType type);
