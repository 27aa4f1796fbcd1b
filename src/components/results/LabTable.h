#pragma once

#include "platform/text/Literals.h"

#include <QDateTime>
#include <QMap>

struct Station;

// An admission's laboratory results by day: under each section a line for each value that was measured. Two values of
// one name share a line only if they come from the same examination or have the same normal values: glucose in the
// blood is not glucose in the spinal fluid.
struct LabTable {
    struct Reading {
        QDateTime moment;    // invalid when the laboratory gave none
        QString result;
    };

    struct Line {
        QString name;
        bool isSection = false;
        QString normalValue = {};
        QStringList examCodes = {};    // of the examinations that measured it, the first one first
        QList<Reading> readings = {};
        QMap<QDate, QStringList> cells = {};    // the results of each day
    };

    QList<QDate> days;    // those with a result, in their order
    QList<Line> lines;
};

LabTable ReadLabTable(Station &station, const QString &admission);

QString DayHeading(const QDate &day);    // "12/26/26"
