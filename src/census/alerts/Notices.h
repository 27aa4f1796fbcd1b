#pragma once

#include "platform/database/Result.h"

struct Station;

// Laboratory results that endanger a patient of the station
Result GetPanicValues(Station &station);

// The schedules that the catheterisation laboratory or the operating room has confirmed. All of an admission's are
// acknowledged together.
enum class Scheduler { Cathlab, OperatingRoom };
Result GetConfirmedSchedules(Station &station, Scheduler scheduler);
// One admission's schedules that wait to be acknowledged, each with all that is stored about it as one text, which
// tells whether it has changed. The list's rows do not tell that: a hospital's own column may count the minutes.
QStringList ReadWaitingSchedules(Station &station, Scheduler scheduler, const QString &admission);
// False when somebody else has done so already, and Refused when they are no longer as they were shown
bool AcknowledgeSchedules(Station &station, Scheduler scheduler, const QString &admission, const QStringList &shown,
                          const QString &userId);

// What the departments have revoked, acknowledged or not
Result GetRevokedRequests(Station &station);
Result GetUnacknowledgedRevocations(Station &station);
bool AcknowledgeRevokedRequest(Station &station, const QString &admission, const QVariant &request,
                               const QString &userId);    // false as above

// The antimicrobials on their sixth day. A notice that was shown counts as printed, whether or not it is on paper.
Result GetSixthDayOrders(Station &station);
Result GetUnprintedSixthDayOrders(Station &station);
void LogSixthDayNotice(Station &station, const QString &admission, const QString &request, const QDateTime &expiration,
                       const QString &userId);
