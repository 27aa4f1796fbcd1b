#pragma once

#include "platform/text/Literals.h"

struct Patient;
struct Station;

// In the caller's transaction. The log keeps the present values beside the new ones.
void SaveHeightWeight(Station &station, const Patient &patient, const Patient &present, const QString &userId);
