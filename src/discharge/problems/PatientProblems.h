#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"

struct Station;

// The hospital's catalogue of problems, and those recorded for an admission. The nurse knows a problem by its
// description; the charges of one that allows a separate claim can be split off.

QStringList GetProblemChoices(Station &station);
QString GetPatientProblemCode(Station &station, const QString &description);    // Refused for one that is not there

Result GetPatientProblems(Station &station, const QString &admission);    // Description, PPCode
QString GetLatestPatientProblem(Station &station, const QString &admission);
QStringList GetSeparateClaimProblems(Station &station, const QString &admission);

QString GetAdmissionHospitalNumber(Station &station, const QString &admission);

struct RecordedProblem {
    QString admission, hospitalNumber, code, userId;
};
// In the caller's transaction
Receipt SavePatientProblem(Station &station, const RecordedProblem &problem);
void DeletePatientProblem(Station &station, const QString &admission, const QString &code);
