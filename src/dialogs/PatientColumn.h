#pragma once

#include "platform/grid/ListGrid.h"

// Calls the list's SetNameColumn where the hospital's own procedure names the columns: looks for the one of the
// patients' names, and does nothing without one. "admission" is the column of their admission numbers.
void SetPatientColumn(ListGrid &list, const Result &shown, int admission);
