#pragma once

#include "StoredOrder.h"
#include "discharge/papers/DischargeSheet.h"

// The first thing that is still open before an order with these entries may go to billing from this form
std::optional<Refusal> CheckSending(Station &station, const QString &admission, const OrderEntries &entries,
                                    SheetOpener form);
