#pragma once

#include "platform/Literals.h"

struct Station;

// How many parameters a procedure of the STATION database has. Those of older hospitals take fewer.
int GetProcParamCount(Station &station, const QString &procedure);
