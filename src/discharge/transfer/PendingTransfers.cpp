#include "PendingTransfers.h"

#include "data/Station.h"
#include "dialogs/RoomTransfer.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

using namespace TransferColumn;

namespace {

RoomTransfer TransferOf(const Row &transfer)
{
    return {.hospitalNumber = transfer.Trimmed(HospitalNumber),
            .admission = transfer.Trimmed(Admission),
            .oldRoom = transfer.Trimmed(OldRoom),
            .newRoom = transfer.Trimmed(NewRoom),
            .number = transfer.HasColumn(TransNum) ? transfer.Integer(TransNum) : 0};
}

RoomTransfer SentTransferOf(const Row &sent)
{
    return {.hospitalNumber = sent.Trimmed(u"HospNum"),
            .admission = sent.Trimmed(u"IdNum"),
            .oldRoom = sent.Trimmed(u"From Room"),
            .newRoom = sent.Trimmed(u"To Room")};
}

bool IsListed(const RoomTransfer &transfer, const Result &list, RoomTransfer (*transferOf)(const Row &))
{
    for (const Row &row : list) {
        const RoomTransfer listed = transferOf(row);
        if (listed.admission == transfer.admission && listed.newRoom == transfer.newRoom)
            return true;
    }
    return false;
}

std::optional<Refusal> AnswerListed(Station &station, TransferSide side, const RoomTransfer &transfer,
                                    const std::function<void()> &answer)
{
    const auto isPending = [&] { return IsListed(transfer, ReadPendingTransfers(station, side), TransferOf); };
    return AnswerOnce(station, transfer.admission, isPending, answer);
}

// Confirms the transfer and moves the patient at this moment, at the rate that the transfer names
void ConfirmAndMove(Station &station, const Row &transfer, const QString &userId)
{
    const QString admission = transfer.Trimmed(Admission);
    const auto rate = Money::FromText(transfer.Text(RoomRate));
    if (!rate)
        throw Refused(
            {u"The room rate of this transfer cannot be read. The patient was not transfered."_s, Icon::Critical});
    const QString now = DateTimeText(station.database.Now());    // in whole seconds, as the move is stored
    const QDateTime last = station.database
                               .Value(u"SELECT TransferDate FROM PATIENT_DATA..tbAdmRoomTransfer WHERE IDNum = ? "
                                      "ORDER BY IDNum, TransferDate DESC"_s,
                                      admission)
                               .toDateTime();
    if (last.isValid() && *ParseDateTime(now) <= last)
        throw Refused({u"Invalid transfer time. Records indicate that this patient has previous room transfer at "_s
                           + DateTimeText(last),
                       Icon::Critical});

    station.database.Call(u"STATION..sp_Nurse_Confirm_NotificationForRoomTransfer"_s, transfer.Trimmed(HospitalNumber),
                          admission, userId, transfer.Trimmed(OldRoom), transfer.Trimmed(NewRoom));
    station.database.Call(u"PATIENT_DATA..sp_Adm_RoomTransfer"_s, admission, transfer.Trimmed(NewRoom), now, userId,
                          *rate, u"0"_s);
}

}

Result ReadPendingTransfers(Station &station, TransferSide side)
{
    return station.database.Call(u"STATION..sp_Nurse_Process_Pending_NotificationOfRoomTransfer"_s, station.id,
                                 int(side));
}

bool MovesPatientItself(const Station &station)
{
    return station.settings.IsSite(Site::QRHC);
}

std::optional<Refusal> ConfirmTransfer(Station &station, const Row &transfer, const QString &userId)
{
    return AnswerListed(station, TransferSide::FromOtherStations, TransferOf(transfer), [&] {
        if (MovesPatientItself(station))
            ConfirmAndMove(station, transfer, userId);
        else
            AnswerRoomTransfer(station, TransferOf(transfer), TransferAnswer::Confirm, userId);
    });
}

std::optional<Refusal> RevokeTransfer(Station &station, TransferSide side, const Row &transfer, const QString &userId)
{
    return AnswerListed(station, side, TransferOf(transfer), [&] {
        if (MovesPatientItself(station))
            RevokeByRooms(station, TransferOf(transfer), userId);
        else
            AnswerRoomTransfer(station, TransferOf(transfer), TransferAnswer::Revoke, userId);
    });
}

Result ReadSentTransfers(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_Get_Pending_NotificationOfRoomTransfer"_s, station.id);
}

std::optional<Refusal> RevokeSentTransfer(Station &station, const Row &sent, const QString &userId)
{
    const RoomTransfer transfer = SentTransferOf(sent);
    const auto isPending = [&] { return IsListed(transfer, ReadSentTransfers(station), SentTransferOf); };
    return AnswerOnce(station, transfer.admission, isPending, [&] { RevokeByRooms(station, transfer, userId); });
}
