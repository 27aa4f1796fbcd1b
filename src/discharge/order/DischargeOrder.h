#pragma once

#include "platform/messages/Refusal.h"

struct Station;

// When the check is made. Some hospitals let the order be opened and written while requests are pending, but not sent.
enum class Occasion { Opening, Sending };

// Refuses a discharge order after the hospital's latest hour, and while requests, payments, results or returns of the
// admission are open
std::optional<Refusal> CheckDischargeOrder(Station &station, const QString &admission,
                                           Occasion occasion = Occasion::Opening);
