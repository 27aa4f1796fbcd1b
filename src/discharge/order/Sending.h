#pragma once

#include "StoredOrder.h"
#include "discharge/papers/DischargeSheet.h"

// What billing needs of the entries themselves: a final diagnosis, and the least fees
std::optional<Refusal> CheckEntries(const Settings &settings, const OrderEntries &entries);

// Whether this user may still save them: billing may have closed the account or got the order, and a doctor's time runs
// out
std::optional<Refusal> CheckSaving(Station &station, const QString &admission, const OrderEntries &entries,
                                   const QString &userId);

// The first thing that is still open before an order with these entries may go to billing from this form
std::optional<Refusal> CheckSending(Station &station, const QString &admission, const OrderEntries &entries,
                                    SheetOpener form);
