#include "Notices.h"

#include "charges/pharmacy/AntimicrobialNotice.h"
#include "data/Station.h"
#include "platform/Database.h"

Result GetRevokedRequests(Station &station)
{
    return station.database.Call(u"STATION..LoadRevokedRequests"_s, station.id, 0);
}

void AcknowledgeRevokedRequest(Station &station, const QVariant &request, const QString &userId)
{
    Transaction change(station.database);
    station.database.Query(u"UPDATE STATION..tbNurseCommunicationFile "
                           "SET RevAcknow_Date = GETDATE(), RevAcknow_UserID = ? WHERE RequestNum = ?"_s,
                           userId, request);
    change.Commit();
}

Result GetSixthDayOrders(Station &station)
{
    return station.database.Call(u"STATION..CheckOn6thDay"_s, u"1"_s, QString(), QString(), QString(), station.id);
}

void SaveSixthDayPrint(Station &station, const QString &admission, const QString &request, const QDateTime &expiration,
                       const QString &userId)
{
    Transaction change(station.database);
    StampAntimicrobialPrint(station, request, userId);
    station.database.Query(
        u"INSERT INTO STATION..tb6thDayABPrintLog (IDNum, ExpirationDate, GenericID, DateTimePrinted, PrintedBy, "
        "HostName) VALUES (?, ?, ?, GETDATE(), ?, HOST_NAME())"_s,
        admission, expiration, request, userId);
    change.Commit();
}
