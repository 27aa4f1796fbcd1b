#pragma once

#include "data/Receipt.h"
#include "data/Refusal.h"
#include "platform/Result.h"

struct Patient;
struct Station;

// How a patient leaves his bed: for another room, or for home. The two writes run in the caller's transaction, and
// fail when another station was quicker.

Result FindFreeRooms(Station &station,
                     const QString &key);    // RoomID, StationID, Station, Accommodation, RoomRate, FreeBeds

std::optional<Refusal> CheckRequestsBeforeTransfer(Station &station, const QString &admission);
std::optional<Refusal> CheckTransfer(Station &station, const QString &admission);

enum class TransferRoad { ThroughAdmitting = 1, ToOtherStation, WithinStation };
struct Transfer {
    TransferRoad road;
    Receipt receipt;
};
Transfer TransferRoom(Station &station, const Patient &patient, const QString &room, const QString &userId);

// Those that this station has sent and that still wait
Result ReadSentTransfers(Station &station);

enum class ToDischarge { Ready, Paid };
Result ReadPatientsToDischarge(Station &station, ToDischarge which);    // IDNum, Patient, RoomID, BillingDate

std::optional<Refusal> CheckDischarge(Station &station, const QString &admission);
Receipt DischargePatient(Station &station, const QString &admission, const QString &userId);
