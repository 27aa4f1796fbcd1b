#pragma once

#include "platform/messages/Refusal.h"

#include <functional>

class QWidget;
struct Patient;
struct Station;

// A transfer to another room that waits until the new station has answered it
struct RoomTransfer {
    QString hospitalNumber, admission;
    QString oldRoom, newRoom;
    int number = 0;
};

enum class TransferAnswer { Confirm = 1, Revoke = 2 };

// Runs `answer` in a transaction, or refuses where the transfer is no longer pending. Of two stations that answer at
// once, the second waits for the first and is refused.
[[nodiscard]] std::optional<Refusal> AnswerOnce(Station &station, const QString &admission,
                                                const std::function<bool()> &isPending,
                                                const std::function<void()> &answer);

// Stores the answer, within AnswerOnce. Confirming moves the patient.
void AnswerRoomTransfer(Station &station, const RoomTransfer &transfer, TransferAnswer answer, const QString &userId);

// Revokes a transfer within AnswerOnce, in a hospital that finds it by its rooms and not by its number
void RevokeByRooms(Station &station, const RoomTransfer &transfer, const QString &userId);

// Whether a transfer of this admission waits for the admitting section's answer
bool HasPendingRoomTransfer(Station &station, const QString &admission);
// Whether one waits for a station's
bool HasTransferNotification(Station &station, const QString &admission);

struct TransferOutcome {
    bool mayGoOn = true;        // the chart may open, or stay open
    bool isAnswered = false;    // the room may be another now: read the patient and the list anew
};

// Where a transfer waits for the station's answer, the nurse must confirm or revoke it before she does anything for the
// patient. The census asks before it opens the chart. The chart asks while it loads, and asks once more when the nurse
// leaves the login. A failure is told here, and keeps nobody out of the chart.
TransferOutcome ConfirmPendingRoomTransfer(Station &station, QWidget *parent, const Patient &patient);
TransferOutcome ConfirmChartRoomTransfer(Station &station, QWidget *parent, const Patient &patient);
