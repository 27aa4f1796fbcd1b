#include "NurseRequest.h"

#include "data/Station.h"
#include "platform/Database.h"

Result GetRequests(Station &station, const QString &admission, RequestList list)
{
    return station.database.Call(u"STATION..Quorvin_GetRequests"_s, admission.trimmed(), int(list));
}
