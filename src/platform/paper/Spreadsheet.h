#pragma once

#include "platform/database/Result.h"

// One sheet: the columns' names, then the rows. Numbers and amounts are numbers in it; a code that is a text stays one.
void WriteSpreadsheet(const QString &file, const Result &rows);
