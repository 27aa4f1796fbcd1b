#include "Hemodialysis.h"

#include "data/Locks.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"
#include "window/AboutMoment.h"

namespace {

Result FindPending(Station &station, const QString &admission)
{
    return station.database.Query(
        u"SELECT Transdate FROM HEMODIALYSIS..tbHemo_Communication WHERE IDNum = ? AND ISNULL(RecordStatus, '') = ''"_s,
        admission);
}

}

QStringList GetAccessTypes(Station &station)
{
    QStringList types;
    for (const Row &row :
         station.database.Query(u"SELECT ISNULL(Description, '') AS [Description] FROM HEMODIALYSIS..tbHemoAccess "
                                "WHERE ISNULL(Status, 0) = 1 ORDER BY CAST(AccessID AS int)"_s))
        types.append(row.Text(0));
    return types;
}

Result FindDialyzers(Station &station, const QString &beginning)
{
    return station.database.Query(
        u"SELECT DialyzerID AS Code, Description FROM HEMODIALYSIS..tbHemoDialyzer "
        "WHERE Status = 1 AND (Description LIKE ? OR DialyzerID LIKE ?) ORDER BY Description"_s,
        AsPattern(beginning) + u'%', AsPattern(beginning) + u'%');
}

QString GetDialysisClass(Station &station, const QString &admission)
{
    const auto patientClass = FindPatientClass(station, admission);
    return !patientClass ? QString() : patientClass == u"P" ? u"P"_s : u"S"_s;
}

std::optional<Refusal> CheckNoPendingNotification(Station &station, const QString &admission)
{
    const Result pending = FindPending(station, admission);
    if (pending.IsEmpty())
        return std::nullopt;
    return Refusal{u"A notification was previously sent to HEMODIALYSIS at %1  and it is Pending."_s.arg(
                       pending.First().Trimmed(0)),
                   Icon::Question};
}

Receipt SaveHemodialysisRequest(Station &station, const Patient &patient, const HemodialysisRequest &request,
                                const QString &userId)
{
    const QString inPatient = u"I"_s, moment = DateTimeText(station.database.Now());
    station.database.Call(u"HEMODIALYSIS..sp_Save_Hemodialysis_Request"_s, patient.hospitalNumber, patient.admission,
                          moment, patient.stationId, patient.room, request.patientClass,
                          DateText(request.day) + u' ' + TimeText(request.start), request.duration, request.access,
                          request.dialyzerCode, request.consultant, request.fellow, request.diagnosis,
                          request.dialyzate, request.heparin, WithCrLf(request.others), request.protamine,
                          request.isCash ? u"0"_s : u"1"_s, inPatient, QString::number(request.treatment),
                          QString::number(request.priority), request.bloodFlow, request.dialysateFlow, userId);
    return Receipt::Query(u"SELECT 1 FROM HEMODIALYSIS..tbHemo_Communication WHERE IDNum = ? AND Transdate "_s
                              + AboutMoment,
                          {patient.admission, moment, moment});
}

Result LoadHemodialysisRequests(Station &station)
{
    return station.database.Call(u"HEMODIALYSIS..sp_Get_Hemodialysis_Request"_s, station.id);
}

void RevokeHemodialysisRequest(Station &station, const QString &admission, const QDateTime &listedAt,
                               const QString &userId)
{
    Transaction change(station.database);
    LockAdmission(station, admission);
    const Result pending = FindPending(station, admission);
    if (pending.IsEmpty())
        throw Refused({u"This notification is no longer pending. Nothing was revoked."_s, Icon::Warning});
    // The procedure revokes whatever notification the admission has, also one that was sent since the list was read.
    // The 30 seconds are for hospitals that round its moment to the minute.
    if (pending.First().Moment(0) > listedAt.addSecs(30))
        throw Refused({u"This request was revoked or replaced by somebody else in the meantime. Nothing was revoked."_s,
                       Icon::Warning});
    station.database.Call(u"HEMODIALYSIS..sp_Revoke_Hemodialysis_Request"_s, admission);
    change.Commit();
    TryWriteStationLog(station, admission, u"Revoked Hemo Notification"_s, userId);
}
