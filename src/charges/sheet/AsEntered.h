#pragma once

#include "ChargeLine.h"

struct Patient;
struct Station;

enum class TakesStock { No, Yes };    // an assessment takes none

// Tests again what was tested when the lines were entered, in a save after SecureNumber. It is Refused when another
// station has taken the stock, read the oxygen tank or posted the same item since. Stock and tanks stay locked until
// the transaction ends.
void RequireAsEntered(Station &station, const Patient &patient, const QList<ChargeLine> &lines, TakesStock takesStock);
