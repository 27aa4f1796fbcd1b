#pragma once

#include "platform/look/Legend.h"

#include <QColor>
#include <QHash>

#include <optional>

struct Patient;
struct Station;

// The isolation that a patient needs: a category that colours the census and the chart, and a note in words.

struct Precaution {
    QString name;
    QColor color;
};

// What the chart's indicator shows; nothing where the hospital keeps no category
std::optional<Precaution> FindPrecaution(Station &station, const QString &admission);

// Those of many patients, by admission, read with one statement. Where the hospital has no list of categories, one that
// the program does not know is left out.
QHash<QString, Precaution> FindPrecautions(Station &station, const QStringList &admissions);

// The name of every category, by its ID
QHash<QString, QString> GetPrecautionNames(Station &station);

bool IsStandardPrecaution(const QString &category);    // as it is for a patient who was never given one

// Each category among these once, by name
QList<LegendEntry> PrecautionLegend(const QList<Precaution> &precautions);

struct PrecautionChoice {
    QString category;
    QString caption;
    QString command;    // the name of its entry in the menu
};
QList<PrecautionChoice> OfferedPrecautions(Station &station);

QString GetPrecautionCategory(Station &station, const QString &admission);    // empty without one
// In the caller's transaction
void SavePrecautionCategory(Station &station, const QString &admission, const QString &category);
// A patient who came through the emergency room has a visit there, which carries the category too
void CopyToEmergencyVisit(Station &station, const QString &admission, const QString &category);

// The note; empty without one
QString GetPrecautions(Station &station, const Patient &patient);
// In the caller's transaction
void SavePrecautions(Station &station, const Patient &patient, const QString &note);
