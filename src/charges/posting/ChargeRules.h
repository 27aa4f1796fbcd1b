#pragma once

#include "PostCharges.h"
#include "charges/sheet/ChargeSheet.h"
#include "dialogs/BeginSave.h"

// The way from the chart to the charge window
RequestGate ChargeGate();

// What every posting tests again. Late charges go by neither the gate nor the room.
SaveTests ChargeTests(Station &station, const Patient &patient, ChargeMode mode);

// How the charge window finds, prices and checks what is typed; "lines" are the sheet's own
SheetRules ChargeRules(Station &station, ChargeMode mode, const QList<ChargeLine> &lines);

// By the hospital's settings
bool IsGlucoseTest(const Settings &settings, const QString &department, const QString &code);

// Refused where a medicine among these lines lacks the dosage that the hospital wants
std::optional<Refusal> CheckDosages(Station &station, const QList<ChargeLine> &lines);
