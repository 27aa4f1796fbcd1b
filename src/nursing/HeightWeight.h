#pragma once

#include "platform/Literals.h"

struct Patient;
struct Station;

// The patient is as he was read before the change: the log keeps his old values beside the new ones
void SaveHeightWeight(Station &station, const Patient &patient, const QString &height, const QString &weight,
                      const QString &userId);
