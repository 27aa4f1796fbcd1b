#pragma once

#include "window/RecordEdit.h"
#include "window/Report.h"

#include <QDateTime>

struct Patient;

// The record that a patient left the hospital against medical advice. An admission has one at most.
struct Hama {
    QString relative, relation, witness;
    QDate date;
    QTime time;
    QString reasonCantSign, reason;
    bool isStored = false;

    bool IsStored() const { return isStored; }
};
QList<RecordField<Hama>> HamaFields();

Hama ReadHama(Station &station, const QString &admission);    // empty where none is stored
// Both run in the caller's transaction. DeleteHama writes the whole record into the log, which is then its only trace.
void SaveHama(Station &station, const QString &admission, const Hama &hama, const QString &userId);
void DeleteHama(Station &station, const QString &admission, const Hama &hama, const QString &userId);
Report HamaReport(const Patient &patient, const Hama &hama);
