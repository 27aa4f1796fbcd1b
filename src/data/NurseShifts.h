#pragma once

#include <QDateTime>
#include <QStringList>

struct Station;

// The hospital's shifts; none where it keeps no list of them
QStringList NurseShifts(Station &station);

// Of a hospital without such a list
const QStringList &UsualShifts();

// As its name says: 23 and 7 of "11PM-7AM" and of "11-7", 0 and 8 of "12MN-8AM". Of "Night" they are -1.
struct ShiftHours {
    int begin = -1, end = -1;
};
ShiftHours HoursOf(const QString &shift);

// What a new entry is proposed: the running shift. Where the hospital's names tell no hours it is the first one.
QString ProposedShift(const QStringList &listed, const QTime &time);

// The same beside a date: the night belongs to the evening on which it began
struct ShiftOfDay {
    QDate day;
    QString shift;
};
ShiftOfDay ProposedShiftOfDay(const QStringList &listed, const QDateTime &now);
