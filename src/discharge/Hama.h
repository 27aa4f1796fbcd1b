#pragma once

#include "window/RecordEdit.h"
#include "window/Report.h"

#include <QDateTime>

struct Patient;

// That a patient left the hospital against medical advice; an admission has one such record at most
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
// These two in the caller's transaction. The log keeps what was deleted, as the only trace of it.
void SaveHama(Station &station, const QString &admission, const Hama &hama, const QString &userId);
void DeleteHama(Station &station, const QString &admission, const Hama &hama, const QString &userId);
Report HamaReport(const Patient &patient, const Hama &hama);
