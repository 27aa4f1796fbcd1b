#pragma once

#include "StoredOrder.h"
#include "discharge/papers/DischargeSheet.h"

// Refuses entries that billing cannot use: without a final diagnosis, or with lower fees than a case rate demands
std::optional<Refusal> CheckEntries(const Settings &settings, const OrderEntries &entries);

// Refuses a save once billing has closed the account, or has got the order. A doctor may still change that for some
// time, but then with entries that pass CheckEntries.
std::optional<Refusal> CheckSaving(Station &station, const QString &admission, const OrderEntries &entries,
                                   const QString &userId);

// The first reason, if any, why an order with these entries cannot go to billing yet
std::optional<Refusal> CheckSending(Station &station, const QString &admission, const OrderEntries &entries,
                                    SheetOpener form);
