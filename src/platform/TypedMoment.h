#pragma once

#include <QDateTime>

#include <optional>

// What stands in a date or time box, read whole. Nothing for what is no date or time.

enum class DateUnit { Day, Month, Year };

// "12/26/2026", "1/2/27", "12262026". What is not typed, such as the year of "12/26", is as in the date that was shown.
std::optional<QDate> ReadDate(const QString &typed, const QDate &shown, DateUnit unit = DateUnit::Day);

// "02:30:05 PM", "2:30p", "2pm", "14:30", "1430". An hour of 0 or above 12 is a 24-hour time; any other one without A
// or P lies in the half of the day that was shown.
std::optional<QTime> ReadTime(const QString &typed, const QTime &shown);
