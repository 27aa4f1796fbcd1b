#include "Operations.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

#include <QLocale>
#include <QRegularExpression>

namespace {

// The listed request as it is now
std::optional<Row> FindOperationRequest(Station &station, const Row &listed)
{
    for (const Row &request : ListOperationRequests(station)) {
        if (request.Trimmed(ORColumn::Number) == listed.Trimmed(ORColumn::Number)
            && request.Trimmed(ORColumn::Admission) == listed.Trimmed(ORColumn::Admission))
            return request;
    }
    return std::nullopt;
}

// The schedule may be a text that has words in place of the time, such as "12/26/2026 On Call PM"
bool IsOnDay(const Row &request, const QDate &day)
{
    return request.Moment(ORColumn::Schedule).date() == day
        || request.Trimmed(ORColumn::Schedule).startsWith(DateText(day));
}

}

OperatingDay LoadORRooms(Station &station)
{
    OperatingDay day;
    for (const Row &room : station.database.Call(u"SCHEDULE..sp_List_ORRooms"_s))
        day.rooms.append(room.Trimmed(u"Room Name"));
    const Result found = station.database.Query(u"SELECT * FROM SCHEDULE..tbORApplication"_s);
    if (found.IsEmpty())
        return day;
    const Row settings = found.First();
    if (const QTime start = settings.Time(u"StartTime"); start.isValid())
        day.start = start;
    if (const int hours = settings.Integer(u"DayLength"); hours > 0)
        day.hours = hours;
    if (const int step = settings.Integer(u"ScheduleIncrement"); step > 0)
        day.stepMinutes = step;
    return day;
}

QString Booking::DescriptionInLines() const
{
    static const QRegularExpression nextPart(u" (?=Procedure :|Surgeon:|Anesthesiologist :)"_s);
    return QString(description).replace(nextPart, u"\n"_s);
}

QList<Booking> LoadORDayCalendar(Station &station, const QDate &day)
{
    QList<Booking> bookings;
    for (const Row &row : station.database.Call(u"SCHEDULE..sp_Get_ORSCHEDULE"_s, DateText(day) + u' ')) {
        bookings.append({.room = row.Trimmed(u"RoomName"),
                         .start = row.Time(u"StartTime"),
                         .minutes = row.Integer(u"Length"),
                         .description = row.Trimmed(u"Description"),
                         .category = row.Trimmed(u"CategoryName")});
    }
    return bookings;
}

QString StartText(const QTime &start)
{
    return QLocale::c().toString(start, u"h:mm:ss AP"_s);
}

Receipt SaveOperationRequest(Station &station, const Patient &patient, const OperationRequest &request,
                             const QString &userId)
{
    const QString time = request.specialStart.isEmpty() ? StartText(request.start) : u"00:00:00"_s;
    const QString start = DateText(request.day) + u' ' + time;
    const QString description = u"Patient Name :%1 Procedure :%2 Surgeon:%3 Anesthesiologist :%4 "_s.arg(
        patient.name, request.procedure, request.surgeon.CompleteName, request.anesthesiologist.CompleteName);
    const Clearances &clearances = request.clearances;
    const QString unused = u""_s;
    station.database.Call(
        u"SCHEDULE..sp_Save_RequestORSchedule"_s, start, description, start, patient.admission, userId,
        request.procedureCode, request.surgeon.Code, request.anesthesiologist.Code, patient.hospitalNumber, station.id,
        request.remarks, unused, unused, unused, request.coSurgeons[0].Code, request.coSurgeons[1].Code, unused, unused,
        request.coSurgeons[2].Code, int(clearances.con), int(clearances.bo), int(clearances.blood), int(clearances.cpp),
        WithCrLf(clearances.bloodText), WithCrLf(clearances.boText), request.procedure, request.specialStart);
    return Receipt::Call(u"STATION..Quorvin_FindPostedSchedule"_s, {patient.admission, request.procedure, userId});
}

Result ListOperationRequests(Station &station)
{
    return station.database.Call(u"SCHEDULE..sp_ListORSchedule_Request"_s, station.id);
}

ORState StateOfOperationRequest(const Row &request)
{
    const QString word = request.Trimmed(ORColumn::Status).toUpper();
    return word == u"CONFIRMED" ? ORState::Confirmed : word == u"REVOKED" ? ORState::Revoked : ORState::Open;
}

std::optional<Row> FindSameOperation(Station &station, const QString &admission, const OperationRequest &request)
{
    const bool hasCode = !request.procedureCode.isEmpty();
    const QString &procedure = hasCode ? request.procedureCode : request.procedure;
    for (const Row &listed : ListOperationRequests(station)) {
        const QString other = listed.Trimmed(hasCode ? ORColumn::Code : ORColumn::Procedure);
        if (listed.Trimmed(ORColumn::Admission) == admission && other.compare(procedure, Qt::CaseInsensitive) == 0
            && IsOnDay(listed, request.day) && StateOfOperationRequest(listed) != ORState::Revoked)
            return listed;
    }
    return std::nullopt;
}

std::optional<Refusal> CheckOperationRequestOpen(const Row &request)
{
    if (StateOfOperationRequest(request) == ORState::Open)
        return std::nullopt;
    return Refusal{
        u"Can't revoke this request. It is already been %1."_s.arg(request.Trimmed(ORColumn::Status).toUpper()),
        Icon::Warning};
}

std::optional<Refusal> RevokeOperationRequest(Station &station, const Row &listed, const QString &userId)
{
    Transaction change(station.database);
    LockAdmission(station, listed.Trimmed(ORColumn::Admission));
    const auto request = FindOperationRequest(station, listed);
    if (!request)
        return Refusal{u"This request is no longer pending."_s, Icon::Warning};
    if (const auto refusal = CheckOperationRequestOpen(*request))
        return refusal;
    station.database.Call(u"SCHEDULE..sp_Revoke_ORSchedule_Request"_s, request->Text(ORColumn::Admission),
                          request->Text(ORColumn::Code), userId, request->Integer(ORColumn::Number));

    // The procedure leaves a request alone that the operating room has confirmed a moment ago, and does not say so
    const auto now = FindOperationRequest(station, listed);
    if (now && StateOfOperationRequest(*now) == ORState::Confirmed)
        return CheckOperationRequestOpen(*now);
    if (now && now->Trimmed(ORColumn::Status) == request->Trimmed(ORColumn::Status))
        return Refusal{u"The request could not be revoked."_s, Icon::Warning};
    change.Commit();
    return std::nullopt;
}
