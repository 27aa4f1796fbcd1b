#pragma once

#include "SqlValue.h"

// A value as another type holds it, by a SQL Server's rules; what cannot be one is a DatabaseError.
// The style is that of CONVERT.
SqlValue Convert(const SqlValue &value, const SqlType &from, const SqlType &to, int style = 0);

// The same where no CONVERT is written: a variable that is set, an argument that is passed
SqlValue ConvertSilently(const SqlValue &value, const SqlType &from, const SqlType &to);
void RequireSilentConversion(const SqlType &from, const SqlType &to);

// Money and decimals are kept as the double that is nearest to them. Each result is brought back to its number of
// decimals by one of these, so equal amounts are always equal doubles. Exact up to 14 digits.
double Rounded(double number, int decimals);
double Truncated(double number, int decimals);
