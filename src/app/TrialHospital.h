#pragma once

#include "platform/text/Literals.h"

#include <QDateTime>

class EmbeddedDatabase;

// The hospital that comes with the program: made from the "database" folder at the first start, and anew
// beside the old one when that folder has changed. Gives the file. Its records are dated from now; or from `madeAt`,
// where its clock then stands.
QString TrialHospitalFile(const QString &databaseFolder, const QString &dataFolder, const QDateTime &madeAt = {});

// Fills an empty file: tables first, then the procedures, then the trial data
void BuildHospital(EmbeddedDatabase &database, const QString &databaseFolder);
