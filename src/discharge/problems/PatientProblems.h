#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"

struct Station;

// The hospital's catalogue of problems, and those recorded for an admission. The nurse knows a problem by its
// description. Where it allows a separate claim, its charges can be claimed apart from the rest.

QStringList GetProblemChoices(Station &station);
QString GetPatientProblemCode(Station &station, const QString &description);    // Refused for one that is not there

Result GetPatientProblems(Station &station, const QString &admission);    // Description, PPCode
QString GetLatestPatientProblem(Station &station, const QString &admission);
QStringList GetSeparateClaimProblems(Station &station, const QString &admission);

QString GetAdmissionHospitalNumber(Station &station, const QString &admission);

struct RecordedProblem {
    QString admission, hospitalNumber, code, userId;
};
Receipt SavePatientProblem(Station &station, const RecordedProblem &problem);    // in the caller's transaction
void DeletePatientProblem(Station &station, const QString &admission, const QString &code);
