#pragma once

#include <QCoreApplication>

// An event filter for the whole program: from when it is made, it sees each event before the receiver does
class ProgramFilter : public QObject
{
protected:
    ProgramFilter() : QObject(QCoreApplication::instance()) { parent()->installEventFilter(this); }
};
