#pragma once

#include "dialogs/RequestGate.h"

// The ways to the windows that request medicines and supplies. False when the patient was refused, and nothing opened.
bool RequestMedicines(Station &station, QWidget *parent, const Patient &patient);
bool RequestMedicinesFromMenu(Station &station, QWidget *parent, const Patient &patient);    // offers the STAT bypass
bool RequestSupplies(Station &station, QWidget *parent, const Patient &patient);

// What their Save asks once more, and who pays
RequestGate PharmacySaveGate();
RequestGate SupplySaveGate();
RequestGate PharmacyCoverGate();
RequestGate SupplyCoverGate();

// The take-home window also lists and revokes, so that only its Save asks for the right
RequestGate HomeMedsSaveGate();
