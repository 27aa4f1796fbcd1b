#pragma once

#include <QDateTime>

#include <optional>

// What stands in a date or time box, read whole. Nothing for what is no date or time.

enum class DateUnit { Day, Month, Year };

// "12/26/2026", "1/2/27", "12262026". Without its year, as in "12/26", it is such a day nearest to the one given, and
// not after the latest.
std::optional<QDate> ReadDate(const QString &typed, const QDate &around, DateUnit unit = DateUnit::Day,
                              const QDate &latest = {});

// "02:30:05 PM", "2:30p", "2pm", "14:30", "12nn", "12mn". Four digits, "7:30H", an hour of 0 and one above 12 are a
// 24-hour time. Any other one without A or P lies in the half of the day that was shown; but 12 is noon, unless the
// hour after midnight was shown.
std::optional<QTime> ReadTime(const QString &typed, const QTime &shown);

// The same for something that is planned. Without A or P it is the next such time today, and on another day the one in
// the working day, from 7:00 AM to 6:59 PM.
std::optional<QTime> ReadPlannedTime(const QString &typed, const QDate &day, const QDateTime &now);

// But "6:00" of another day may be its first hour or its last, and is to be asked for anew
bool MayBeEitherHalf(const QString &typed, const QDate &day, const QDateTime &now);
QString HalfQuestion(const QString &typed);

// Whether the half of the day was not typed
bool IsHalfOpen(const QString &typed);
