#pragma once

#include "charges/sheet/ChargeSheet.h"
#include "dialogs/RequestGate.h"

// What is checked before the chart opens one of the two windows. A closed account bars neither.
RequestGate CashAssessmentGate();
RequestGate ClinicalAssessmentGate();

// How each finds, prices and checks what is typed
SheetRules CashAssessmentRules(Station &station);
SheetRules ClinicalAssessmentRules(Station &station, const Patient &patient);
