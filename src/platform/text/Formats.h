#pragma once

#include "Literals.h"

#include <QDateTime>
#include <QString>
#include <QVariant>

#include <optional>

// Numbers and dates as text, the way the hospital's databases, procedures and forms expect them.

// "12/26/2026 05:01:02 AM"; an invalid date gives an empty text.
QString DateTimeText(const QDateTime &moment);
QString DateText(const QDate &day);     // "12/26/2026", on screen and paper, and for the hospital's procedures
QString TimeText(const QTime &time);    // "05:01:02 AM"

// Reads what the functions above write, the database's own form ("2026-12-26 05:01:02.003"), and a date alone.
std::optional<QDateTime> ParseDateTime(QStringView text);

// For what other programs stored. The moment at the start of a text: "2026-12-26 05:01:02 / VERIFIED".
std::optional<QDateTime> LeadingDateTime(QStringView text);

// A text that is a number as a whole, also one that other programs stored: "2", "-0.5", "1,250.50". Nothing for "1/2",
// "1,5", "2 mg" or "". What a nurse types is judged by its box or cell first, for some of these are no quantity.
std::optional<double> ParseNumber(QStringView text);

// For what other programs stored. The number at the start of a text, 0 if there is none: "12.5 mg" is 12.5.
double LeadingNumber(QStringView text);

// At most four decimals, none that are zero, never an exponent.
QString PlainNumber(double number);

QString GroupedNumber(qint64 number);    // "12,400"

// A whole number laid over a mask from the right: 42 with "000-0000" is "000-0042". Digits that the mask
// has no room for stand in front.
QString ApplyDigitMask(qint64 number, QStringView mask);

// A typed text as the hospital's other programs expect it: CR LF at the end of a line
QString WithCrLf(QString text);

// Any value of a result as a person reads it; null is empty, midnight is a date alone.
QString ShownText(const QVariant &value);

// The same in a column of moments, where midnight is a time like any other
QString ShownWithTime(const QVariant &value);

bool IsMoney(const QVariant &value);
bool IsNumber(const QVariant &value);    // by its type, money included; never a text of digits
