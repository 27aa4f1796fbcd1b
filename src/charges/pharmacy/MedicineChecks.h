#pragma once

#include "platform/text/Literals.h"

#include <optional>

struct RequestLine;
struct Station;

// What the hospital knows against a medicine. When the database cannot answer, these throw, and never say "no".

// The codes under which the hospital's checks may know the line's medicine: for a generic its brands, and also its own
// code. That is left out where an item has the same code, since the checks would then answer for that item.
QStringList CodesToCheck(Station &station, const RequestLine &line);

// Whether the ward still has some of what was issued for the admission
bool HasUnusedMeds(Station &station, const QString &admission, const QString &item);

// The last transaction of a patient who gets dialysis bags from the first Z-package; nothing for any other
std::optional<QString> FindZFirstPackage(Station &station, const QString &hospitalNumber);
bool IsZPackageCaseRateItem(Station &station, const QString &item);

// Says that a medicine is high-alert or refrigerated; empty for any other. One such brand is enough for a generic.
QString HighAlertNotice(Station &station, const RequestLine &line);

bool IsRegulatedDrug(Station &station, const RequestLine &line);    // a generic also by one of its brands
bool HasDoctorS2License(Station &station, const QString &doctor);
