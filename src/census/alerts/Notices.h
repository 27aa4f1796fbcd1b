#pragma once

#include "platform/Result.h"

struct Station;

// What the departments have revoked, acknowledged or not
Result GetRevokedRequests(Station &station);
void AcknowledgeRevokedRequest(Station &station, const QVariant &request, const QString &userId);

// The antimicrobials on their sixth day. A notice counts as printed only when it is on paper.
Result GetSixthDayOrders(Station &station);
void SaveSixthDayPrint(Station &station, const QString &admission, const QString &request, const QDateTime &expiration,
                       const QString &userId);
