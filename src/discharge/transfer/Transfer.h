#pragma once

#include "data/Receipt.h"
#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct Patient;
struct Station;

// How a patient leaves his bed for another room

// The rooms with a free bed: RoomID, StationID, Station, Accommodation, RoomRate, FreeBeds
Result FindFreeRooms(Station &station, const QString &key);

std::optional<Refusal> CheckRequestsBeforeTransfer(Station &station, const QString &admission);
std::optional<Refusal> CheckTransfer(Station &station, const QString &admission);

// A patient is moved at once only within the station. Otherwise the admitting section or the other station must answer.
enum class TransferRoad { ThroughAdmitting = 1, ToOtherStation, WithinStation };
struct Transfer {
    TransferRoad road;
    Receipt receipt;
};
// In the caller's transaction; it fails when another station was quicker
Transfer TransferRoom(Station &station, const Patient &patient, const QString &room, const QString &userId);
