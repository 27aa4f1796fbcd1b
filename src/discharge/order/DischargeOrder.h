#pragma once

#include "data/Refusal.h"

struct Station;

// What has to be settled before the discharge order of an admission may be sent: the hour, and what other
// departments still owe or are owed
std::optional<Refusal> CheckDischargeOrder(Station &station, const QString &admission);
