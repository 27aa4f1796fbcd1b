#pragma once

#include "window/RecordEdit.h"

// What has to be known of an admission before anything is done for the patient
struct AdmittingDiagnosis {
    QString diagnosis;
    QString complaint;

    bool operator==(const AdmittingDiagnosis &) const = default;
};

QList<RecordField<AdmittingDiagnosis>> AdmittingDiagnosisFields();
AdmittingDiagnosis ReadAdmittingDiagnosis(Station &station, const QString &admission);
// In the caller's transaction. Returns what the activity log is told after the commit.
QString SaveAdmittingDiagnosis(Station &station, const QString &admission, const AdmittingDiagnosis &entered);
