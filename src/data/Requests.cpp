#include "Requests.h"

#include "Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

Refusal AlreadyHandled(const Row &request, const QString &how, const QString &by)
{
    return {u"Revoke transaction can not proceed. Items requested has been %1 by: %2 at %3"_s.arg(
        how, request.Trimmed(by + u"By"_s), DateTimeText(request.Moment(by + u"Date"_s)))};
}

}

bool HasPendingRequests(Station &station, const QString &admission)
{
    return station.database.Exists(
        u"SELECT TOP 1 1 FROM STATION..tbNurseCommunicationFile WHERE IDNum = ? AND ISNULL(RecordStatus, '') = ''"_s,
        admission.trimmed());
}

std::optional<Refusal> IsRequestRevokeBlocked(Station &station, const QString &requestNumber)
{
    const Result found = station.database.Call(u"STATION..sp_Nurse_Check_Request"_s, requestNumber.trimmed());
    if (found.IsEmpty())
        return std::nullopt;
    const Row request = found.First();
    const QString status = request.Trimmed(u"RecordStatus");
    if (status == u"R")
        return AlreadyHandled(request, u"revoked"_s, u"Revoke"_s);
    if (status == u"X")
        return AlreadyHandled(request, u"processed"_s, u"Process"_s);

    // After a room transfer the new station may take back what the old one has sent, where the hospital allows it
    const QString owner = request.Trimmed(u"StationID");
    if (owner.compare(station.id.trimmed(), Qt::CaseInsensitive) == 0)
        return std::nullopt;
    station.ReloadSettings();
    if (station.settings.IsAllowRoomTransferWithPendingRequest)
        return std::nullopt;
    return Refusal{u"You can't revoke items requested from station: "_s + owner};
}
