#pragma once

#include "platform/database/Result.h"

#include <QMap>

struct Station;

// The medicines that the pharmacy sends for a patient dose by dose, until they are stopped
namespace UnitDoseColumn {
enum { Medicine, Key, Quantity, Dosage, Started, Decision };
}
Result GetUnitDoses(Station &station, const QString &admission);

// "YES" or "NO" for each medicine by its key, and nothing where nobody has decided
using UnitDoseDecisions = QMap<QString, QString>;
inline const QString GoesOn = u"YES"_s;
inline const QString Stops = u"NO"_s;
UnitDoseDecisions ReadDecisions(const Result &unitDoses);

// In the caller's transaction
void SaveUnitDose(Station &station, const QString &admission, const QString &key, const QString &decision,
                  const QString &userId);
