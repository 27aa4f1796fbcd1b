#pragma once

#include "platform/database/Result.h"

struct Station;

// The hospital's standard operating procedures: SOPTitle, SOPCode, QPNumber, SOPDescription. An empty text finds all.
Result FindStandardProcedures(Station &station, const QString &text);
