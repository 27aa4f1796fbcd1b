#pragma once

#include "components/CodeSearch.h"

// What a laboratory examination can be done on
QList<NamedCode> ReadLabExamSpecimens(Station &station, const QString &exam);

// The same to choose from. Never empty: one without any has "None", under the code "0".
QList<NamedCode> GetLabExamSpecimens(Station &station, const QString &exam);

// The laboratory does some examinations only as urgent ones, others never, and the rest after five and on Saturdays.
// Nothing for one that it does not know.
std::optional<bool> IsStatByRule(Station &station, const QString &exam);

// The status under which the laboratory reads the patient's specimens
void UpdatePatientOtherInfo(Station &station, const QString &admission, const QString &transplant,
                            const QString &dialysis);
