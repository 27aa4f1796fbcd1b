#pragma once

#include "platform/messages/Refusal.h"

struct Station;

// What other departments still have to do for an admission. An answer that cannot be had is an error, not a "no":
// discharge and transfer wait for it.
bool HasPendingRequests(Station &station, const QString &admission);

// Why this station may no longer take the request back; nothing where it may. The name is the hospital's.
std::optional<Refusal> IsRequestRevokeBlocked(Station &station, const QString &requestNumber);
