#include "Notices.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

namespace {

QString TableOf(Scheduler scheduler)
{
    return scheduler == Scheduler::Cathlab ? u"SCHEDULE..tbCLSchedule"_s : u"SCHEDULE..tbORScheduleDetails"_s;
}

}

Result GetPanicValues(Station &station)
{
    return station.database.Call(u"STATION..GetLBAbnormalResult"_s, station.id);
}

Result GetConfirmedSchedules(Station &station, Scheduler scheduler)
{
    return station.database.Call(scheduler == Scheduler::Cathlab ? u"STATION..Nurse_CheckConfirmedCLRequests"_s
                                                                 : u"STATION..Nurse_CheckConfirmedORRequests"_s,
                                 station.id);
}

QStringList ReadWaitingSchedules(Station &station, Scheduler scheduler, const QString &admission)
{
    QStringList found;
    for (const Row &schedule : station.database.Query(
             u"SELECT * FROM %1 WHERE idNum = ? AND RecordStatus = 'C' AND ISNULL(isAcknowledge, 0) = 0"_s.arg(
                 TableOf(scheduler)),
             admission)) {
        QStringList texts;
        for (int column = 0; schedule.HasColumn(column); ++column)
            texts.append(schedule.Text(column));
        found.append(texts.join(u'|'));
    }
    found.sort();
    return found;
}

bool AcknowledgeSchedules(Station &station, Scheduler scheduler, const QString &admission, const QStringList &shown,
                          const QString &userId)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    const QStringList waiting = ReadWaitingSchedules(station, scheduler, admission);
    if (waiting.isEmpty())
        return false;
    if (waiting != shown)
        throw Refused({u"This patient's schedules have changed since they were listed. Please read them again: nothing "
                       "was acknowledged."_s,
                       Icon::Warning});
    station.database.Query(
        u"UPDATE %1 SET isAcknowledge = 1, acknowledgedBy = ? "
        "WHERE idNum = ? AND RecordStatus = 'C' AND ISNULL(isAcknowledge, 0) = 0"_s.arg(TableOf(scheduler)),
        userId, admission);
    change.Commit();
    return true;
}

Result GetRevokedRequests(Station &station)
{
    return station.database.Call(u"STATION..LoadRevokedRequests"_s, station.id, 0);
}

Result GetUnacknowledgedRevocations(Station &station)
{
    return station.database.Call(u"STATION..LoadRevokedRequests"_s, station.id, 1);
}

bool AcknowledgeRevokedRequest(Station &station, const QString &admission, const QVariant &request,
                               const QString &userId)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    // Two departments may use the same request number, so the admission must fit as well, unless the hospital's list
    // does not name it.
    const bool isFirst = station.database.Change(
        u"UPDATE STATION..tbNurseCommunicationFile SET RevAcknow_Date = GETDATE(), RevAcknow_UserID = ? "
        "WHERE RequestNum = ? AND RevAcknow_Date IS NULL "
        "AND (IDNum = ? OR ? NOT IN (SELECT IDNum FROM STATION..tbNurseCommunicationFile WHERE RequestNum = ?))"_s,
        userId, request, admission, admission, request);
    change.Commit();
    return isFirst;
}

Result GetSixthDayOrders(Station &station)
{
    return station.database.Call(u"STATION..CheckOn6thDay"_s, u"1"_s, QString(), QString(), QString(), station.id);
}

Result GetUnprintedSixthDayOrders(Station &station)
{
    return station.database.Call(u"STATION..CheckOn6thDay"_s, u"3"_s, u""_s, u""_s, u""_s, station.id);
}

void LogSixthDayNotice(Station &station, const QString &admission, const QString &request, const QDateTime &expiration,
                       const QString &userId)
{
    station.database.Query(
        u"INSERT INTO STATION..tb6thDayABPrintLog (IDNum, ExpirationDate, GenericID, DateTimePrinted, PrintedBy, "
        "HostName) VALUES (?, ?, ?, GETDATE(), ?, HOST_NAME())"_s,
        admission, expiration, request, userId);
}
