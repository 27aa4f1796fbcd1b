#pragma once

#include "platform/grid/GridColumn.h"

struct Settings;

// The columns of the ward's list, without those that the hospital hides, and of the two lists that may stand beside it
QList<GridColumn> CensusColumns(const Settings &settings);
QList<GridColumn> NewAdmissionColumns();
QList<GridColumn> MaintainedRoomColumns();
