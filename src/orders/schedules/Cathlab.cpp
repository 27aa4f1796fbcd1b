#include "Cathlab.h"

#include "data/Locks.h"
#include "data/Station.h"
#include "platform/boxes/TypedMoment.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

const QString saveProcedure = u"SCHEDULE..SaveCLScheduleRequest"_s;
const QTime midnight(0, 0);

// A date or a time in the program's own form. One that cannot be read, and all other cells, stay as they came.
QString CellText(const Row &row, int column, bool isConfirmed)
{
    QString text;
    if (column == CLColumn::Day)
        text = DateText(row.Moment(column).date());
    else if (column == CLColumn::Start)
        text = TimeText(row.Time(column));
    else if (column == CLColumn::Requested || (isConfirmed && column == CLColumn::Confirmed))
        text = DateTimeText(row.Moment(column));
    return text.isEmpty() ? row.Text(column) : text;
}

Result LoadCathlabRequests(Station &station, const QString &kind, const ConfirmedView &view)
{
    static const QStringList names{u"Station"_s,   u"Room"_s,        u"Admission"_s, u"PatientName"_s,
                                   u"Day"_s,       u"Start"_s,       u"Procedure"_s, u"Remarks"_s,
                                   u"Requested"_s, u"RequestedBy"_s, u"Confirmed"_s, u"ConfirmedBy"_s};
    QList<QVariantList> rows;
    for (const Row &row : station.database.Call(u"SCHEDULE..LoadCLScheduleRequests"_s, kind, station.id,
                                                DateText(view.day), view.isByDay ? u"1"_s : u"0"_s)) {
        QVariantList &cells = rows.emplace_back();
        for (int column = 0; column < names.size(); ++column)
            cells.append(CellText(row, column, kind == u"C"));
    }
    return Result(names, rows);
}

void Send(Station &station, const CathlabRequest &request, const QString &userId, const QString &status,
          const QString &number)
{
    const QString procedureCode = u""_s;
    station.database.Call(saveProcedure, request.admission, userId, DateText(request.start.date()),
                          TimeText(request.start.time()), request.procedure, procedureCode, request.remarks, status,
                          number);
}

std::optional<Row> FindPending(Station &station, const QString &number)
{
    for (const Row &request : LoadPendingCathlabRequests(station)) {
        if (request.Trimmed(CLColumn::Number) == number)
            return request;
    }
    return std::nullopt;
}

const QString noLongerPending = u"This request is no longer pending."_s;

Result LoadSchedulesOfInPatients(Station &station)
{
    return LoadConfirmedCathlabSchedules(station, {.isByDay = false, .day = station.database.Now().date()});
}

// The confirmed schedules are listed without their numbers, so all columns that both lists have are compared
bool IsConfirmed(Station &station, const Row &request)
{
    const auto commonCells = [](const Row &row) {
        QStringList cells;
        for (int column = CLColumn::Station; column <= CLColumn::RequestedBy; ++column)
            cells.append(row.Text(column));
        return cells;
    };
    for (const Row &confirmed : LoadSchedulesOfInPatients(station)) {
        if (commonCells(confirmed) == commonCells(request))
            return true;
    }
    return false;
}

}

Result LoadPendingCathlabRequests(Station &station)
{
    return LoadCathlabRequests(station, u"P"_s, {.isByDay = false, .day = {}});
}

Result LoadConfirmedCathlabSchedules(Station &station, const ConfirmedView &view)
{
    return LoadCathlabRequests(station, u"C"_s, view);
}

Report ConfirmedCathlabScheds(Station &station, const ConfirmedView &view)
{
    Report report{
        u"ConfirmedCathlabScheds"_s,
        {{u"ListStation"_s, station.name},
         {u"ListPeriod"_s, view.isByDay ? u"Schedule Date "_s + DateText(view.day) : u"Currently Confined"_s}}};
    report.AddRows(u"Schedules"_s, LoadConfirmedCathlabSchedules(station, view));
    return report;
}

QList<RecordField<CathlabRequest>> CathlabFields()
{
    return {Field(u"Schedule"_s, &CathlabRequest::start), Field(u"Procedure"_s, &CathlabRequest::procedure),
            Field(u"Remarks"_s, &CathlabRequest::remarks)};
}

std::optional<QTime> ReadStart(const Row &listed)
{
    return ReadTime(listed.Text(CLColumn::Start), midnight);
}

CathlabRequest ToCathlabRequest(const Row &listed)
{
    return {.admission = listed.Trimmed(CLColumn::Admission),
            .start = {listed.Moment(CLColumn::Day).date(), ReadStart(listed).value_or(midnight)},
            .procedure = listed.Text(CLColumn::Procedure),
            .remarks = listed.Text(CLColumn::Remarks)};
}

std::optional<CathlabRequest> FindSameCathlabRequest(Station &station, const CathlabRequest &request)
{
    for (const Result &listed : {LoadPendingCathlabRequests(station), LoadSchedulesOfInPatients(station)}) {
        for (const Row &row : listed) {
            const CathlabRequest other = ToCathlabRequest(row);
            if (other.admission == request.admission && other.start.date() == request.start.date()
                && other.procedure.trimmed().compare(request.procedure.trimmed(), Qt::CaseInsensitive) == 0)
                return other;
        }
    }
    return std::nullopt;
}

Receipt SaveCathlabRequest(Station &station, const CathlabRequest &request, const QString &userId)
{
    LockAdmission(station, request.admission);
    Send(station, request, userId, u"P"_s, u""_s);
    return Receipt::Call(u"STATION..Quorvin_FindPostedSchedule"_s, {request.admission, request.procedure, userId});
}

CathlabRequest ReadCathlabRequest(Station &station, const QString &number)
{
    return ToCathlabRequest(StillStored(FindPending(station, number), noLongerPending));
}

void UpdateCathlabRequest(Station &station, const QString &number, const CathlabRequest &request, const QString &userId)
{
    Send(station, request, userId, u"U"_s, number);
}

void RevokeCathlabRequest(Station &station, const Row &listed, const QString &userId, const QString &reason)
{
    const QString number = listed.Trimmed(CLColumn::Number);
    const QString none = u""_s;
    Transaction change(station.database);
    LockAdmission(station, listed.Trimmed(CLColumn::Admission));
    const Row pending = StillStored(FindPending(station, number), noLongerPending);
    station.database.Call(saveProcedure, none, none, none, none, none, none, none, u"R"_s, number, none, none, none,
                          DateTimeText(station.database.Now()), userId, reason);

    // The procedure leaves a request alone that the laboratory has confirmed a moment ago, and does not say so
    if (FindPending(station, number) || IsConfirmed(station, pending))
        throw Refused({noLongerPending, Icon::Warning});
    change.Commit();
}
