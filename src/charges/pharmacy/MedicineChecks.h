#pragma once

#include "platform/text/Literals.h"

#include <optional>

struct RequestLine;
struct Station;

// Under which the hospital's checks may know the line's medicine: a generic's brands, and its own code unless an item
// has the same
QStringList CodesToCheck(Station &station, const RequestLine &line);

// What the hospital knows against a medicine. An answer that cannot be had is an error, not a "no".

// Whether the ward still has some that it was issued for the admission
bool HasUnusedMeds(Station &station, const QString &admission, const QString &item);

// The last transaction of a patient who gets dialysis bags from the first Z-package; nothing for any other
std::optional<QString> FindZFirstPackage(Station &station, const QString &hospitalNumber);
bool IsZPackageCaseRateItem(Station &station, const QString &item);

// These two hold for a generic as soon as they hold for one of its brands. Empty for an item that is neither high-alert
// nor refrigerated
QString HighAlertNotice(Station &station, const RequestLine &line);

bool IsRegulatedDrug(Station &station, const RequestLine &line);
bool HasDoctorS2License(Station &station, const QString &doctor);
