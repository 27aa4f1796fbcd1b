#pragma once

#include "platform/database/Result.h"

struct Station;

// The stations that the logged-in user may work at: StationID, Station.
Result StationsOfUser(const Station &station);
