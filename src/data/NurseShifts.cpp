#include "NurseShifts.h"

#include "Station.h"
#include "platform/boxes/TypedMoment.h"
#include "platform/database/Database.h"

QStringList NurseShifts(Station &station)
{
    QStringList shifts;
    try {
        for (const Row &row :
             station.database.Query(u"SELECT DISTINCT Shift FROM STATION..tbNurseShifts WHERE Status = '1'"_s))
            shifts.append(row.Text(u"Shift"));
    } catch (const DatabaseError &) {
        // Without the table notes are written under the usual shifts
    }
    return shifts;
}

const QStringList &UsualShifts()
{
    static const QStringList shifts{u"6AM-2PM"_s, u"2PM-10PM"_s, u"10PM-6AM"_s};
    return shifts;
}

ShiftHours HoursOf(const QString &shift)
{
    const auto read = [](const QString &typed) {
        const auto time = ReadTime(typed, QTime(0, 0));
        const int hour = time ? time->hour() : -1;
        const bool isLater = LacksHalf(typed) && hour > 0 && (hour < 5 || hour > 9);    // "3-11", "11-7"
        return isLater ? hour + 12 : hour;
    };
    return shift.contains(u'-') ? ShiftHours{read(shift.section(u'-', 0, 0)), read(shift.section(u'-', 1))}
                                : ShiftHours();
}

// A shift that begins at noon or later is proposed an hour late, since the nurse of the one before may still be
// writing: at 2:30 PM it is the one that ended at 2 PM.
QString ProposedShift(const QStringList &listed, const QTime &time)
{
    const int hour = time.hour();
    const QString usual = UsualShifts()[hour >= 6 && hour <= 14 ? 0 : hour >= 15 && hour <= 22 ? 1 : 2];
    if (listed.isEmpty() || listed.contains(usual))
        return usual;
    const auto hoursSince = [hour](const QString &shift) {
        const int begin = HoursOf(shift).begin;
        return begin < 0 ? 24 : (hour - begin - (begin < 12 ? 0 : 1) + 24) % 24;
    };
    return *std::ranges::min_element(listed, {}, hoursSince);
}

ShiftOfDay ProposedShiftOfDay(const QStringList &listed, const QDateTime &now)
{
    const QString shift = ProposedShift(listed, now.time());
    const bool isAfterMidnight = listed.contains(shift) && HoursOf(shift).begin > now.time().hour() + 12;
    return {now.date().addDays(isAfterMidnight ? -1 : 0), shift};
}
