#pragma once

#include <QString>

#include <optional>

struct Station;

// A text that is left out stays as the record has it by now
void SaveAdmittingDiagnosis(Station &station, const QString &admission, const std::optional<QString> &newDiagnosis,
                            const std::optional<QString> &newComplaint, const QString &userId);
