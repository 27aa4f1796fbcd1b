#pragma once

#include "platform/text/Literals.h"

#include <QDateTime>

class EmbeddedDatabase;

// Gives the file of the hospital that comes with the program. It is made from the "database" folder at the first start,
// and anew, beside the old one, when that folder has changed. Its records are dated from now; with `madeAt` they are
// dated from then, and its clock stands there.
QString TrialHospitalFile(const QString &databaseFolder, const QString &dataFolder, const QDateTime &madeAt = {});

// Fills an empty file: tables first, then the procedures, then the trial data
void BuildHospital(EmbeddedDatabase &database, const QString &databaseFolder);
