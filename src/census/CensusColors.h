#pragma once

#include "platform/database/Result.h"
#include "platform/look/Legend.h"

#include <QColor>
#include <QHash>

struct Settings;
struct Station;

// The states that the census shows by colour. A row has the colour of the first that holds for its patient.
QList<LegendEntry> CensusLegend(const Settings &settings);

// What colouring needs beyond the list itself, asked once for the whole station
struct CensusFlags {
    bool isNoBalanceBilling = false;
    bool hasSeparateClaim = false;    // shown as "Multi-Diagnosis Patient"
};
QHash<QString, CensusFlags> ReadCensusFlags(Station &station, const Result &patients);

LegendEntry CensusState(const Settings &settings, const Row &patient, const CensusFlags &flags);

// A billed patient no longer counts as one on cash basis
bool IsOnCashBasis(const Row &patient);
