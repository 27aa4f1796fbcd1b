#pragma once

#include <QDateTime>

#include <string>

// Dates are kept as texts of one form, "2026-02-28 17:05:09.123", so that they compare and sort as they are.
// They have no time zone; UTC stands in for none, since it has no summer time to disturb a sum.
std::string ToSqlDate(const QDateTime &moment);
QDateTime ReadSqlDate(std::string_view text, Qt::TimeSpec zone = Qt::UTC);

// A date as a number counts days from 1900-01-01
QDateTime DateFromDays(double days);
double DaysOf(const QDateTime &moment);

// What a server set to American English reads as a date, invalid otherwise. The styles are those of CONVERT.
QDateTime DateFromText(const QString &text, int style);
QString StyledDate(const QDateTime &moment, int style);
