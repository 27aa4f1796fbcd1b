#pragma once

#include "components/CodeSearch.h"

// The specimens on which a laboratory examination can be done
QList<NamedCode> ReadLabExamSpecimens(Station &station, const QString &exam);

// The same for a list to choose from, which is never empty: without any specimen it has "None", under the code "0"
QList<NamedCode> GetLabExamSpecimens(Station &station, const QString &exam);

// Whether the laboratory does this examination as an urgent one: some always, others never, and the rest after 5 PM and
// on Saturdays. Nothing for one that it does not know.
std::optional<bool> IsStatByRule(Station &station, const QString &exam);

// Stores the codes of the patient's transplant and dialysis status, which the laboratory needs to judge his specimens
void UpdatePatientOtherInfo(Station &station, const QString &admission, const QString &transplant,
                            const QString &dialysis);
