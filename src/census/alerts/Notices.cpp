#include "Notices.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

namespace {

// As the list shows them
QStringList SchedulesOf(const QString &admission, const Result &schedules)
{
    QStringList found;
    for (const Row &schedule : schedules) {
        QStringList texts;
        for (int column = 0; schedule.HasColumn(column); ++column)
            texts.append(schedule.Text(column));
        if (texts.first() == admission)
            found.append(texts.join(u'|'));
    }
    return found;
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

bool AcknowledgeSchedules(Station &station, Scheduler scheduler, const QString &admission, const Result &shown,
                          const QString &userId)
{
    const QString table
        = scheduler == Scheduler::Cathlab ? u"SCHEDULE..tbCLSchedule"_s : u"SCHEDULE..tbORScheduleDetails"_s;
    Transaction change(station.database);
    LockAdmission(station, admission);
    const QStringList waiting = SchedulesOf(admission, GetConfirmedSchedules(station, scheduler));
    if (waiting.isEmpty())
        return false;
    if (waiting != SchedulesOf(admission, shown))
        throw Refused({u"This patient's schedules have changed since they were listed. Please read them again: nothing "
                       "was acknowledged."_s,
                       Icon::Warning});
    station.database.Query(u"UPDATE %1 SET isAcknowledge = 1, acknowledgedBy = ? "
                           "WHERE idNum = ? AND RecordStatus = 'C' AND ISNULL(isAcknowledge, 0) = 0"_s.arg(table),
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
    // Departments may use the same numbers. Where the hospital's list names no admission, the number must do.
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
