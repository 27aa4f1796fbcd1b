#include "NurseRequest.h"

#include "data/Locks.h"
#include "data/Procedures.h"
#include "data/Requests.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "startup/ActingUser.h"

Result GetRequests(Station &station, const QString &admission, RequestList list)
{
    return station.database.Call(u"STATION..Quorvin_GetRequests"_s, admission.trimmed(), int(list));
}

Result GetPendingRequests(Station &station, const QString &stationId)
{
    return station.database.Call(u"STATION..Quorvin_GetPendingRequests"_s, stationId);
}

// The department may have taken the request up while the nurse was confirming, so its state is read once more
std::optional<Refusal> RevokeRequest(Station &station, const QString &admission, const QString &requestNumber,
                                     const ActingUser &user)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    if (const auto refusal = IsRequestRevokeBlocked(station, requestNumber))
        return refusal;
    QVariantList arguments{requestNumber, user.id, user.reason};
    if (GetProcParamCount(station, u"sp_Nurse_Revoke_Request"_s) == 4)
        arguments.append(station.id);
    station.database.CallWith(u"STATION..sp_Nurse_Revoke_Request"_s, arguments);
    change.Commit();
    return std::nullopt;
}
