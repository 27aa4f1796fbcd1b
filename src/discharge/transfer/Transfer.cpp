#include "Transfer.h"

#include "data/Account.h"
#include "data/Patient.h"
#include "data/Requests.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "dialogs/BeginSave.h"
#include "dialogs/RoomTransfer.h"
#include "platform/database/Database.h"

namespace {

bool HasFreeBed(Station &station, const QString &room)
{
    for (const Row &free : FindFreeRooms(station, room)) {
        if (free.Trimmed(u"RoomID").compare(room.trimmed(), Qt::CaseInsensitive) == 0)
            return true;
    }
    return false;
}

// What the activity log calls it
QString NameStep(TransferRoad road)
{
    switch (road) {
    case TransferRoad::ThroughAdmitting:
        return u"REQUEST SENT FOR ROOM TRANSFER"_s;
    case TransferRoad::ToOtherStation:
        return u"NOTIFICATION SENT OF ROOM TRANSFER"_s;
    case TransferRoad::WithinStation:
        break;
    }
    return u"ROOM TRANSFER"_s;
}

}

Result FindFreeRooms(Station &station, const QString &key)
{
    return station.database.Call(u"STATION..Quorvin_FindFreeRooms"_s, AsPattern(key));
}

std::optional<Refusal> CheckRequestsBeforeTransfer(Station &station, const QString &admission)
{
    if (station.settings.IsAllowRoomTransferWithPendingRequest || !HasPendingRequests(station, admission))
        return std::nullopt;
    return Refusal{u"You can't transfer the patient at this time. There are still pending requests."_s};
}

std::optional<Refusal> CheckTransfer(Station &station, const QString &admission)
{
    if (const auto closed = CheckAccountOpen(station, admission))
        return closed;
    if (const auto pending = CheckRequestsBeforeTransfer(station, admission))
        return pending;
    if (HasPendingRoomTransfer(station, admission) || HasTransferNotification(station, admission))
        return Refusal{
            u"You can't transfer the patient at this time. A room transfer is still waiting for its answer."_s};
    return std::nullopt;
}

Transfer TransferRoom(Station &station, const Patient &patient, const QString &room, const QString &userId)
{
    BeginSave(station, patient, {.others = {[&] { return CheckTransfer(station, patient.admission); }}});
    if (!HasFreeBed(station, room))
        throw Refused({u"The room has no free bed any more. The patient was not transfered."_s, Icon::Warning});
    const Result taken = station.database.Call(u"STATION..Quorvin_TransferRoom"_s, patient.admission, patient.room,
                                               room, userId, station.settings.DisableRoomTransferNotice);
    const auto road = TransferRoad(taken.First().Integer(u"Road"));
    const QString remark = NameStep(road) + u" FROM %1 TO %2"_s.arg(patient.room, room);
    return {road, WriteLoggedReceipt(station, patient.admission, remark, userId)};
}
