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

// Runs `answer` in a transaction, unless the transfer is no longer pending by then. Of two stations that answer at
// once, the second waits for the first and is refused.
[[nodiscard]] std::optional<Refusal> AnswerOnce(Station &station, const QString &admission,
                                                const std::function<bool()> &isPending,
                                                const std::function<void()> &answer);

// An answer for AnswerOnce. Confirming moves the patient.
void AnswerRoomTransfer(Station &station, const RoomTransfer &transfer, TransferAnswer answer, const QString &userId);

// The same for a hospital that knows a transfer by its rooms
void RevokeByRooms(Station &station, const RoomTransfer &transfer, const QString &userId);

// Whether a transfer waits for the admitting section, or for a station
bool HasPendingRoomTransfer(Station &station, const QString &admission);
bool HasTransferNotification(Station &station, const QString &admission);

struct TransferOutcome {
    bool mayGoOn = true;        // into the chart, or on with it
    bool isAnswered = false;    // the room may be another now: read the patient and the list anew
};

// Before anything is done for a patient, a transfer that waits for him is confirmed or revoked. The census asks
// before it opens the chart; the chart asks while it loads, and once more when the nurse leaves the login. A
// failure has been told when this returns, and keeps nobody out of the chart.
TransferOutcome ConfirmPendingRoomTransfer(Station &station, QWidget *parent, const Patient &patient);
TransferOutcome ConfirmChartRoomTransfer(Station &station, QWidget *parent, const Patient &patient);
