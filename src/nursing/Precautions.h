#pragma once

#include "platform/Result.h"

#include <QColor>

#include <optional>

class ListGrid;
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

// Colours the marker column of the census
void PaintPrecautions(Station &station, ListGrid &list);

// The "Precautions" part of a patient's pop-up menu. Each command carries its category as data, for SetPrecaution.
QMenu *AddPrecautionMenu(Station &station, QMenu &popup);

// The patient is the census's row as it was picked when the menu opened. False when nobody answers for the change.
bool SetPrecaution(Station &station, QWidget *parent, const Row &patient, const QString &category);

// The note; empty without one
QString GetPrecautions(Station &station, const Patient &patient);
