#pragma once

#include "data/Patient.h"

#include <optional>

class QWidget;
struct Station;

// Finds a coded entry of the hospital's catalogues: by its exact code, or else by the beginning of its code or
// name, from a list that the nurse picks from. Nothing when she picks none.
std::optional<Doctor> FindDoctor(Station &station, QWidget *parent, const QString &key);

struct Diet {
    QString code;
    QString name;
    QString remarks;
};
std::optional<Diet> FindDiet(Station &station, QWidget *parent, const QString &key);

struct Diagnosis {
    QString code;    // ICD-10
    QString description;
};
std::optional<Diagnosis> FindDiagnosis(Station &station, QWidget *parent, const QString &key);
