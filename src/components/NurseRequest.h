#pragma once

#include "platform/Result.h"

struct Station;

// An admission's requests to the other departments, as the hospital's request program lists them, the latest first
enum class RequestList { Processed = 1, Pending = 2, WithResults = 3 };
Result GetRequests(Station &station, const QString &admission, RequestList list);
