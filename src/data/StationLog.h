#pragma once

#include "Receipt.h"
#include "platform/text/Literals.h"

struct Station;

// A row of the station's activity log, whose number it returns. In a transaction it belongs to the change that it tells
// of and must not fail alone; a remark that is too long for the hospital's column is cut. After a commit, and for
// logins, prints and acknowledgements, TryWriteStationLog undoes nothing: its failure goes to the error log.
qint64 WriteStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId);
void TryWriteStationLog(Station &station, const QString &admission, const QString &remark,
                        const QString &userId) noexcept;

// For a posting that rewrites its records, and so is found again by its row of the log
Receipt WriteLoggedReceipt(Station &station, const QString &admission, const QString &remark, const QString &userId);

// The same through the hospital's own procedure, which may do more: for diet, doctors, height and weight
void SaveStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId);
