#pragma once

#include "platform/Legend.h"
#include "platform/Result.h"

#include <QColor>
#include <QHash>

#include <optional>

class QMenu;
class QWidget;
struct Patient;
struct Station;

// The isolation that a patient needs: a category that colours the census and the chart, and a note in words.

struct Precaution {
    QString name;
    QColor color;
};

// What the chart's indicator shows; nothing for a category that has no sign
std::optional<Precaution> FindPrecaution(Station &station, const QString &admission);

// The same for a whole list with one question, by admission
QHash<QString, Precaution> FindPrecautions(Station &station, const QStringList &admissions);

// The name of every category, by its ID
QHash<QString, QString> GetPrecautionNames(Station &station);

bool IsStandardPrecaution(const QString &category);    // as it is for a patient who was never given one

// Each category among these once, by name
QList<LegendEntry> PrecautionLegend(const QList<Precaution> &precautions);

// The "Precautions" part of a patient's pop-up menu. Each command carries its category as data, for SetPrecaution.
QMenu *AddPrecautionMenu(Station &station, QMenu &popup);

// False when nobody answers for the change.
bool SetPrecaution(Station &station, QWidget *parent, const Patient &patient, const QString &category);

// The note; empty without one
QString GetPrecautions(Station &station, const Patient &patient);
void SavePrecautions(Station &station, const Patient &patient, const QString &note, const QString &userId);
