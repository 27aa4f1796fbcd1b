#pragma once

#include "platform/Literals.h"

struct Station;

// Whether the employee, or the user who is logged in, holds the numbered right.
bool HasNurseRight(Station &station, const QString &right, const QString &employee = {});
