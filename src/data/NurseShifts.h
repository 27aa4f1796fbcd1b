#pragma once

#include <QStringList>

struct Station;

// The hospital's shifts; none where it keeps no list of them
QStringList NurseShifts(Station &station);

// Of a hospital without such a list
const QStringList &UsualShifts();

// What a new entry is proposed: the usual shift of the hour, or the first of a list that does not have it
QString ProposedShift(const QStringList &listed, const QTime &time);
