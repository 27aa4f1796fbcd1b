#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct Station;

// How a patient leaves for home, once billing has closed his account

enum class ToDischarge { Ready, Paid };    // all whose account is closed, or those of them who owe nothing
Result ReadPatientsToDischarge(Station &station, ToDischarge which);    // IDNum, Patient, RoomID, BillingDate

std::optional<Refusal> CheckDischarge(Station &station, const QString &admission);

// In the caller's transaction; it fails when another station was quicker
Receipt DischargePatient(Station &station, const QString &admission, const QString &userId);
