#pragma once

#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"

struct Station;

// The room transfers that wait for an answer. The functions that confirm or revoke one take its row of the list, and
// refuse when somebody else has answered first.

enum class TransferSide { FromOtherStations = 1, ToOtherStations = 2 };

// By position: the hospitals' procedures name their columns differently
namespace TransferColumn {
enum {
    PatientName,
    HospitalNumber,
    Admission,
    Requested,
    OldRoom,
    NewRoom,
    RoomRate,
    OldStation = 8,
    NewStation,
    TransNum
};
}
Result ReadPendingTransfers(Station &station, TransferSide side);

// Whether the station that confirms a transfer also books the patient's move, with its time and rate
bool MovesPatientItself(const Station &station);

[[nodiscard]] std::optional<Refusal> ConfirmTransfer(Station &station, const Row &transfer, const QString &userId);
[[nodiscard]] std::optional<Refusal> RevokeTransfer(Station &station, TransferSide side, const Row &transfer,
                                                    const QString &userId);

// Where MovesPatientItself, the transfers that the station has sent are in a list of their own
Result ReadSentTransfers(Station &station);
[[nodiscard]] std::optional<Refusal> RevokeSentTransfer(Station &station, const Row &sent, const QString &userId);
