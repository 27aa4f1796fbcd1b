#pragma once

#include "platform/text/Literals.h"

struct Station;

// How many parameters a procedure of the STATION database has. Those of older hospitals take fewer.
int GetProcParamCount(Station &station, const QString &procedure);

// Whether the hospital has this table or procedure, named with its database
bool HasDatabaseObject(Station &station, const QString &name);
