#pragma once

#include <QCoreApplication>

// An event filter that sees every event of the program before its receiver does, from its making on
class ProgramFilter : public QObject
{
protected:
    ProgramFilter() : QObject(QCoreApplication::instance()) { parent()->installEventFilter(this); }
};
