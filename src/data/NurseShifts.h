#pragma once

#include <QStringList>

struct Station;

// The hospital's shifts; none where it keeps no list of them
QStringList NurseShifts(Station &station);
