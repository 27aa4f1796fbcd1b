#pragma once

#include <QString>

class QMenu;
class QWidget;
struct Patient;
struct Station;

// The "Precautions" part of a patient's pop-up menu. Each command carries its category as data, for SetPrecaution.
QMenu *AddPrecautionMenu(Station &station, QMenu &popup);

// Stores the category, once somebody has signed for the change
void SetPrecaution(Station &station, QWidget *parent, const Patient &patient, const QString &category);
