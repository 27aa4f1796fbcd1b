#pragma once

#include "platform/database/Result.h"

struct Station;

// What a location has in stock: Code, Item, OnHand
Result GetStockOfLocation(Station &station, const QString &location);

// The same for the location from which a department issues
Result GetStockOfDepartment(Station &station, const QString &department);
