#pragma once

#include "platform/Literals.h"

struct Station;

// A row of the station's activity log. In a transaction it belongs to the change that it tells of and must
// not fail alone; for logins, prints and acknowledgements TryWriteStationLog ignores a failure.
void WriteStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId);
void TryWriteStationLog(Station &station, const QString &admission, const QString &remark,
                        const QString &userId) noexcept;

// The same through the hospital's own procedure, which may do more: for diet, doctors, height and weight
void SaveStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId);
