#pragma once

#include <QDateTime>
#include <QStringList>

struct Station;

// The hospital's shifts; none where it keeps no list of them
QStringList NurseShifts(Station &station);

// Of a hospital without such a list
const QStringList &UsualShifts();

// What a new entry is proposed: the usual shift of the hour, or the first of a list that does not have it
QString ProposedShift(const QStringList &listed, const QTime &time);

// The same beside a date: the night belongs to the evening on which it began
struct ShiftOfDay {
    QDate day;
    QString shift;
};
ShiftOfDay ProposedShiftOfDay(const QStringList &listed, const QDateTime &now);
