#include "RoomTransfer.h"

#include "AskAbout.h"
#include "data/Errors.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "startup/ActingUser.h"

namespace {

// The census and the chart ask the same, each in its own words
struct Wording {
    QString transfer;
    QString confirmAgain, revokeAgain;    // asked when the login was left; empty in the census, which then gives up
};

std::optional<RoomTransfer> FindPending(Station &station, const QString &admission)
{
    const Result pending = station.database.Query(
        u"SELECT t.TransNum, t.IDNum, t.OriginalRoomID, t.DestinationRoomID, p.HospNum FROM "
        "PATIENT_DATA..tbRoom_Transfer_Communication t "
        "INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = t.IDNum WHERE t.IDNum = ? AND ISNULL(t.RecordStatus, '') "
        "= '' ORDER BY t.TransNum"_s,
        admission.trimmed());
    if (pending.IsEmpty())
        return std::nullopt;
    const Row first = pending.First();
    return RoomTransfer{.hospitalNumber = first.Trimmed(u"HospNum"),
                        .admission = first.Trimmed(u"IDNum"),
                        .oldRoom = first.Trimmed(u"OriginalRoomID"),
                        .newRoom = first.Trimmed(u"DestinationRoomID"),
                        .number = first.Integer(u"TransNum")};
}

TransferOutcome AskForAnswer(Station &station, QWidget *parent, const Patient &patient, const RoomTransfer &transfer,
                             const Wording &words)
{
    const auto ask = [&](const QString &question, Icon icon, Answer preset = Answer::Yes) {
        return AskAbout(parent, patient.name, patient.admission, question, icon, preset);
    };
    const bool isRight = ask(u"Record(s) indicate that this patient was transfered from Room:%1 To:%2\n"
                             "Please confirm first the transfer before doing any transactions.\n"
                             "Do you want to confirm the %3?"_s.arg(transfer.oldRoom, transfer.newRoom, words.transfer),
                             Icon::Critical);
    // The chart may ask while the nurse types an order, and an N of that may have answered the first question. So this
    // one presets no button, and no Enter revokes the transfer.
    if (!isRight
        && !ask(u"Do you want to revoke the %1 request?"_s.arg(words.transfer), Icon::Critical, Answer::Neither))
        return {.mayGoOn = false};
    const QString again = isRight ? words.confirmAgain : words.revokeAgain;
    const auto user = again.isEmpty() ? ConfirmActingUser(station, parent, patient)
                                      : ConfirmOrGiveUp(station, parent, again, patient);
    if (!user || (isRight && !ask(u"Are you sure you want to confirm this transfer?"_s, Icon::Question)))
        return {.mayGoOn = false};

    const auto isPending = [&] {
        const auto pending = FindPending(station, transfer.admission);
        return pending && pending->number == transfer.number;
    };
    const auto answer = [&] {
        AnswerRoomTransfer(station, transfer, isRight ? TransferAnswer::Confirm : TransferAnswer::Revoke, user->id);
    };
    if (TellIfRefused(parent, AnswerOnce(station, transfer.admission, isPending, answer)))
        return {.mayGoOn = true, .isAnswered = true};
    Tell(parent, isRight ? u'R' + words.transfer.mid(1) + u" successfully confirmed."_s : u"Room transfer revoked."_s);
    return {.mayGoOn = isRight, .isAnswered = true};
}

TransferOutcome ConfirmTransfer(Station &station, QWidget *parent, const Patient &patient, const Wording &words)
{
    if (station.settings.IsSite(Site::QRHC) || station.settings.DisableRoomTransferNotice)
        return {};
    try {
        const auto transfer = FindPending(station, patient.admission);
        return transfer ? AskForAnswer(station, parent, patient, *transfer, words) : TransferOutcome();
    } catch (const std::exception &error) {
        ReportError(station, parent, error);
        return {.mayGoOn = true, .isAnswered = true};    // the answer may have been stored all the same
    }
}

}

std::optional<Refusal> AnswerOnce(Station &station, const QString &admission, const std::function<bool()> &isPending,
                                  const std::function<void()> &answer)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    if (!isPending())
        return Refusal{u"This room transfer was confirmed or revoked by somebody else in the meantime. Your answer was "
                       "not saved."_s};
    answer();
    change.Commit();
    return std::nullopt;
}

void AnswerRoomTransfer(Station &station, const RoomTransfer &transfer, TransferAnswer answer, const QString &userId)
{
    station.database.Call(u"STATION..sp_Nurse_Update_NotificationForRoomTransfer"_s, transfer.hospitalNumber,
                          transfer.admission, userId, transfer.oldRoom, transfer.newRoom, transfer.number, int(answer));
}

void RevokeByRooms(Station &station, const RoomTransfer &transfer, const QString &userId)
{
    station.database.Call(u"STATION..sp_Nurse_Revoke_NotificationForRoomTransfer"_s, transfer.hospitalNumber,
                          transfer.admission, userId, transfer.oldRoom, transfer.newRoom);
}

bool HasPendingRoomTransfer(Station &station, const QString &admission)
{
    return station.settings.DisableRoomTransferNotice    // a hospital without this setting has no such table
        && station.database.Exists(
            u"SELECT 1 FROM STATION..tbRoomTransferRequest WHERE IDNum = ? AND RecordStatus = 'P'"_s, admission);
}

bool HasTransferNotification(Station &station, const QString &admission)
{
    return FindPending(station, admission).has_value();
}

TransferOutcome ConfirmPendingRoomTransfer(Station &station, QWidget *parent, const Patient &patient)
{
    return ConfirmTransfer(station, parent, patient, {u"room transfer"_s, {}, {}});
}

TransferOutcome ConfirmChartRoomTransfer(Station &station, QWidget *parent, const Patient &patient)
{
    return ConfirmTransfer(station, parent, patient,
                           {u"Room Transfer"_s,
                            u"Transaction will not be saved. \nDo you want to save and confirm the room transfer?"_s,
                            u"Transaction will not be save. \nDo you want to save and confirm the room transfer?"_s});
}
