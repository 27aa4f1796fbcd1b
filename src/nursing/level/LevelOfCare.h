#pragma once

#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"
#include "window/RecordEdit.h"

#include <QColor>

struct Patient;
struct Station;

// The columns of LoadLevels
namespace LevelColumn {
enum { Date, Shift, Level, Nurse, Stamp };
}

// An admission has at most one for a date and shift
struct LevelEntry {
    QDate date;
    QString shift;
    int level = 0;
};

QColor LevelColor(int level);    // invalid outside 1 to 4
Refusal LevelAlreadyEntered();

QString CurrentLevel(Station &station, const QString &admission);    // of the latest shift; empty without any
Result LoadLevels(Station &station, const QString &admission);       // the oldest first

QList<RecordField<LevelEntry>> LevelFields();
std::optional<LevelEntry> FindLevel(Station &station, const QString &admission, const LevelEntry &entry);

// In the caller's transaction, under the admission's lock. Each of them also updates the patient's current level.
void AddLevel(Station &station, const Patient &patient, const LevelEntry &entry, const QString &userId);
void ChangeLevel(Station &station, const Patient &patient, const LevelEntry &entry, const QString &userId);
void DeleteLevel(Station &station, const Patient &patient, const LevelEntry &entry, const QString &userId);
