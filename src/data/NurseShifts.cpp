#include "NurseShifts.h"

#include "Station.h"
#include "platform/Database.h"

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

// The hour in which a shift ends still belongs to it
QString ProposedShift(const QStringList &listed, const QTime &time)
{
    const int hour = time.hour();
    const QString usual = UsualShifts()[hour >= 6 && hour <= 14 ? 0 : hour >= 15 && hour <= 22 ? 1 : 2];
    return listed.isEmpty() || listed.contains(usual) ? usual : listed.first();
}

ShiftOfDay ProposedShiftOfDay(const QStringList &listed, const QDateTime &now)
{
    const bool isAfterMidnight = now.time().hour() < 6 && listed.contains(UsualShifts().last());
    return {now.date().addDays(isAfterMidnight ? -1 : 0), ProposedShift(listed, now.time())};
}
