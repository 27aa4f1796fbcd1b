#pragma once

#include "reports/ReportCommand.h"

// The rows of the table of reports that a right click on a patient offers
QList<ReportCommand> PatientForms();
