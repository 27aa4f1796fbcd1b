#pragma once

#include <QDateTime>
#include <QStringList>

struct Station;

// The hospital's shifts; none where it keeps no list of them
QStringList NurseShifts(Station &station);

// Those of a hospital without such a list. Fluids and the supervisors' tally have fixed shifts of their own.
const QStringList &UsualShifts();

// When a shift begins and ends, read from its name: 23 and 7 of "11PM-7AM" and of "11-7", 0 and 8 of "12MN-8AM". A name
// that tells no hours, such as "Night", has -1.
struct ShiftHours {
    int begin = -1, end = -1;
};
ShiftHours HoursOf(const QString &shift);

// The shift that a new entry proposes: the running one, or the hospital's first where the names tell no hours
QString ProposedShift(const QStringList &listed, const QTime &time);

// The proposed shift with its day. After midnight the night shift still belongs to the day on which it began.
struct ShiftOfDay {
    QDate day;
    QString shift;
};
ShiftOfDay ProposedShiftOfDay(const QStringList &listed, const QDateTime &now);
