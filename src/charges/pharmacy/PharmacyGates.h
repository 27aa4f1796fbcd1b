#pragma once

#include "dialogs/RequestGate.h"

// Check the patient and open the window in which medicines or supplies are requested. False when he was refused, and
// nothing opened.
bool RequestMedicines(Station &station, QWidget *parent, const Patient &patient);
bool RequestMedicinesFromMenu(Station &station, QWidget *parent, const Patient &patient);    // offers the STAT bypass
bool RequestSupplies(Station &station, QWidget *parent, const Patient &patient);

// What the Save of these windows checks: the patient once more, and then who pays for the lines
RequestGate PharmacySaveGate();
RequestGate SupplySaveGate();
RequestGate PharmacyCoverGate();
RequestGate SupplyCoverGate();

// The take-home window also lists and revokes, so that only its Save asks for the right
RequestGate HomeMedsSaveGate();
