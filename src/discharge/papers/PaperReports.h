#pragma once

#include "DischargeSheet.h"
#include "HomeCarePlan.h"
#include "window/Report.h"

// What the patient takes home is printed from what is stored, never from the screen
Report SheetReport(Station &station, SheetKind kind, const QString &admission, const DischargeSheet &stored);
Report HomeCarePlanReport(Station &station, const PlanHead &head);
