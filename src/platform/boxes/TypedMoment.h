#pragma once

#include <QDateTime>

#include <optional>

// These read the whole text of a date or time box. They give nothing for what is no date or time.

enum class DateUnit { Day, Month, Year };

// Reads "12/26/2026", "1/2/27" or "12262026". "12/26" is such a day nearest to "around", and not after "latest".
std::optional<QDate> ReadDate(const QString &typed, const QDate &around, DateUnit unit = DateUnit::Day,
                              const QDate &latest = {});

// Reads "02:30:05 PM", "2:30p", "2pm", "14:30", "12nn" (noon) or "12mn" (midnight). Four digits, "7:30H", an hour of 0
// and one above 12 are a 24-hour time. Any other time without A or P lies in the same half of the day as the shown one;
// but 12 is noon, unless the hour after midnight was shown.
std::optional<QTime> ReadTime(const QString &typed, const QTime &shown);

// The same for something that is planned. Without A or P it is the next such time today, and on another day the one in
// the working day, from 7:00 AM to 6:59 PM.
std::optional<QTime> ReadPlannedTime(const QString &typed, const QDate &day, const QDateTime &now);

// Whether the working day does not decide: "6:00" of another day may be the morning or the evening. Then HalfQuestion
// asks the nurse for AM or PM.
bool MayBeEitherHalf(const QString &typed, const QDate &day, const QDateTime &now);
QString HalfQuestion(const QString &typed);

// Whether the time was typed without AM or PM, and not by the 24-hour clock
bool LacksHalf(const QString &typed);
