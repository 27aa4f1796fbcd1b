#pragma once

#include "platform/Result.h"

struct Station;

// The medicines that the pharmacy sends for a patient dose by dose, until they are stopped
namespace UnitDoseColumn {
enum { Medicine, Key, Quantity, Dosage, Started, Decision };
}
Result GetUnitDoses(Station &station, const QString &admission);

struct UnitDoseDecision {
    QString key;
    bool goesOn;
};
// All or none
void SaveUnitDoses(Station &station, const QString &admission, const QList<UnitDoseDecision> &decisions,
                   const QString &userId);
