#pragma once

#include "platform/database/Result.h"

struct Station;

// What the hospital knows of a department that charges

// RevenueID and ItemName of the departments that a station may charge for; all of them without a station
Result ChargingCodes(Station &station, const QString &stationId);

// Where the department keeps its stock; empty for one that has none
QString LoadRevenueLocation(Station &station, const QString &department);

bool IsPharmacyRevenue(Station &station, const QString &department);

// The accounts-receivable code; empty where there is none
enum class ARCodeFor { Charge = 1, Reversal = 2, LateCharge = 3 };
QString GetARCode(Station &station, const QString &department, const QString &stationId, ARCodeFor use);
