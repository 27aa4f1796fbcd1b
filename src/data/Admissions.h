#pragma once

#include "platform/database/Result.h"

struct Station;

// The row that a Patient is made of, as it is stored now; none for a number that the hospital does not know
Result GetAdmission(Station &station, const QString &admission);

// Who is in the hospital now, at any station: IDNum, HospNum, LastName, FirstName, MiddleName, RoomID
Result FindCurrentPatients(Station &station, const QString &name);
