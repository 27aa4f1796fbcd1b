#pragma once

#include <QString>

struct Station;

// What one station holds until its transaction ends, so that what it has tested is still true when it writes. Every
// save takes its locks in this order, or two stations could wait for each other:
//
//     the admission; its slips, by their number; then what patients share: the stock, a tank, the direct charging

// The first call of every save of an admission. Billing, which knows no lock of ours, waits for it too.
void LockAdmission(Station &station, const QString &admission);

// Called before the save looks whether a slip's number is free, or what is left on the slip. What has no number is
// locked by a name of its own, such as "MARK-UP".
void LockNumber(Station &station, const QString &number);
