#pragma once

#include "platform/database/Result.h"

struct Station;

// The station's activity log of these days, the latest first: Transdate, UserID, Idnum, Remarks, Hostname. An empty
// user stands for all.
Result ReadUserLogs(Station &station, const QDate &from, const QDate &to, const QString &userId);
