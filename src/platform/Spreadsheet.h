#pragma once

#include "Result.h"

// One sheet: the columns' names, then the rows.
void WriteSpreadsheet(const QString &file, const Result &rows);
