#pragma once

#include "chart/results/ResultDepartment.h"

// The seven departments whose results a past admission shows, also those that the hospital hides in the chart. The
// X-ray comes first.
QList<ResultDepartment> ResultDepartmentsOfPastAdmission(const Settings &settings);
