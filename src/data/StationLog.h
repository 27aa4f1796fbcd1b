#pragma once

#include "Receipt.h"
#include "platform/text/Literals.h"

struct Station;

// Writes a row into the station's activity log and returns its number. It is called in the transaction of the change
// that it tells of, so that neither is stored without the other. A remark that is too long for the hospital's column is
// cut.
qint64 WriteStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId);

// The same for what is already done, such as a login, a print or a change after its commit: a failure to log it goes to
// the error log, and undoes nothing
void TryWriteStationLog(Station &station, const QString &admission, const QString &remark,
                        const QString &userId) noexcept;

// Writes the row too. For a Posting that changes records which exist already: the row of the log shows that it arrived.
Receipt WriteLoggedReceipt(Station &station, const QString &admission, const QString &remark, const QString &userId);

// Writes the row through the hospital's own procedure, which may do more: for diet, doctors, height and weight
void SaveStationLog(Station &station, const QString &admission, const QString &remark, const QString &userId);
