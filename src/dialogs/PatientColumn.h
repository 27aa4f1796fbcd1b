#pragma once

#include "platform/grid/ListGrid.h"

// For a list of patients that shows the hospital's own columns as they come: finds the one of their names, if there is
// one. "admission" is the column of their numbers.
void SetPatientColumn(ListGrid &list, const Result &shown, int admission);
