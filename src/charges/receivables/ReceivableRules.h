#pragma once

#include "charges/sheet/ChargeSheet.h"

// How the receivable update window finds, prices and checks what is typed
SheetRules ReceivableRules(Station &station);
