#pragma once

#include "platform/messages/Refusal.h"

struct Station;

enum class Occasion { Opening, Sending };    // a hospital may let the order be written while requests are pending

// What has to be settled before the discharge order of an admission may be sent: the hour, and what other
// departments still owe or are owed
std::optional<Refusal> CheckDischargeOrder(Station &station, const QString &admission,
                                           Occasion occasion = Occasion::Opening);
