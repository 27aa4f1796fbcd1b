#pragma once

#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct ActingUser;
struct Station;

// An admission's requests to the other departments, as the hospital's request program lists them, the latest first
enum class RequestList { Processed = 1, Pending = 2, WithResults = 3 };
Result GetRequests(Station &station, const QString &admission, RequestList list);

// Of a whole station, or of all stations with an empty number
Result GetPendingRequests(Station &station, const QString &stationId);

[[nodiscard]] std::optional<Refusal> RevokeRequest(Station &station, const QString &admission,
                                                   const QString &requestNumber, const ActingUser &user);
