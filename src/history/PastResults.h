#pragma once

#include "chart/results/ResultDepartment.h"

// The seven departments of a past admission, whichever the chart shows. The X-ray comes first.
QList<ResultDepartment> ResultDepartmentsOfPastAdmission(const Settings &settings);
