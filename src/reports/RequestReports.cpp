#include "RequestReports.h"

#include "ReportTable.h"
#include "components/NurseRequest.h"
#include "data/DepartmentCodes.h"
#include "platform/database/Database.h"
#include "platform/database/Rows.h"

namespace {

// Of the station's requests, those that were sent or those that were processed in the period
Result GetStationRequests(const ReportScope &scope, QStringView moment)
{
    const Result requests = scope.station.database.Call(u"STATION..Quorvin_GetStationRequests"_s, scope.stationId,
                                                        scope.Start(), scope.End());
    return Filtered(requests, [&](const Row &request) {
        const QDate day = request.Moment(moment).date();
        return day.isValid() && scope.from <= day && day <= scope.to;
    });
}

Result WithoutRevoked(const Result &requests)
{
    return Filtered(requests, [](const Row &request) { return request.Trimmed(u"State") != u"Revoked"; });
}

void CollectByPatient(Report &report, const ReportScope &scope)
{
    report.AddGroups(u"Groups"_s, Sorted(GetStationRequests(scope, u"Requested"), {u"Patient"_s, u"IDNum"_s}),
                     {.by = u"IDNum"_s});
}

void CollectProcessed(Report &report, const ReportScope &scope)
{
    const Result processed = WithoutRevoked(GetStationRequests(scope, u"Processed"));
    report.AddGroups(u"Groups"_s, Sorted(processed, {u"Department"_s, u"Processed"_s}), {.by = u"Department"_s});
}

void CollectDepartmentSummary(Report &report, const ReportScope &scope)
{
    const Result items = Summed(WithoutRevoked(GetStationRequests(scope, u"Requested")),
                                {.by = {u"Department"_s, u"ItemID"_s, u"Item"_s}, .numbers = {u"Quantity"_s}});
    report.AddGroups(u"Groups"_s, Sorted(items, {u"Department"_s, u"Item"_s}),
                     {.by = u"Department"_s, .numbers = {u"Lines"_s, u"Quantity"_s}});
}

// The laboratory's pick-ups that were requested in the period, and those of the day before that still wait. They are
// listed at the station where the patient lies now: he may have been transferred since the request.
void CollectAmPickUps(Report &report, const ReportScope &scope)
{
    ReportScope sinceEve = scope;
    sinceEve.from = scope.from.addDays(-1);
    sinceEve.stationId.clear();
    const Result requests = WithoutRevoked(GetStationRequests(sinceEve, u"Requested"));
    const Result pickUps = Filtered(requests, [&](const Row &request) {
        const bool isDue = request.Trimmed(u"State") == u"Pending" || request.Moment(u"Requested") >= scope.Start();
        const bool isHere
            = request.Trimmed(u"PatientStationID").compare(scope.stationId.trimmed(), Qt::CaseInsensitive) == 0;
        return isDue && isHere && request.Flag(u"IsAmPickUp") && request.Trimmed(u"RevenueID") == Dept::Laboratory;
    });
    report.AddRows(u"Rows"_s, Sorted(pickUps, {u"Room"_s, u"Patient"_s, u"IDNum"_s}));
}

void CollectProcessedOfPatient(Report &report, const ReportScope &scope)
{
    report.AddRows(u"Requests"_s, GetRequests(scope.station, scope.patient->admission, RequestList::Processed));
}

void CollectOrdersOfPatient(Report &report, const ReportScope &scope)
{
    const auto read = [&](RequestList list, const QString &state) {
        return WithColumn(GetRequests(scope.station, scope.patient->admission, list), u"State"_s,
                          [&](const Row &) { return state; });
    };
    const Result pending = read(RequestList::Pending, u"Pending"_s);
    const Result all = Appended(pending, read(RequestList::Processed, u"Processed"_s));
    report.AddGroups(u"Groups"_s, Sorted(all, {u"Department"_s, u"REQUEST DATE/TIME"_s}), {.by = u"Department"_s});
}

}

QList<ReportCommand> RequestReports()
{
    return {
        {.type = ReportType::RequestsAndOrders,
         .isOffered = NotAtSite(Site::QRHC),
         .period = Period::Range,
         .form = u"List_Of_Proccess_Request_AllPatient"_s,
         .collect = CollectByPatient,
         .caption = u"List of Request and Orders"_s,
         .hasOutline = true},
        {.type = ReportType::RequestsAndOrders,
         .isOffered = AtSite(Site::QRHC),
         .isForPatient = true,
         .form = u"List_of_RequestOrders"_s,
         .collect = CollectOrdersOfPatient,
         .caption = u"List of Request and Orders"_s,
         .hasOutline = true},
        {.door = Door::CensusList,
         .type = ReportType::ProcessedRequests,
         .isForPatient = true,
         .form = u"List_Of_Proccess_Request_New"_s,
         .collect = CollectProcessedOfPatient,
         .caption = u"List of Processed Requests"_s},
        {.door = Door::ChartList,
         .type = ReportType::ProcessedRequests,
         .isOffered = NotAtSite(Site::QRHC),
         .isForPatient = true,
         .form = u"List_Of_Proccess_Request_New"_s,
         .collect = CollectProcessedOfPatient,
         .caption = u"List of Processed Request"_s},
        {.door = Door::ChartList,
         .type = ReportType::ProcessedRequests,
         .isOffered = AtSite(Site::QRHC),
         .period = Period::Range,
         .form = u"List_Of_Proccess_Request"_s,
         .collect = CollectProcessed,
         .caption = u"List of Processed Requests"_s},
        {.type = ReportType::ProcessedRequestsByDate,
         .period = Period::Range,
         .form = u"List_Of_Proccess_Request"_s,
         .collect = CollectProcessed,
         .caption = u"List of Processed Requests"_s},
        {.type = ReportType::DepartmentSummary,
         .period = Period::Range,
         .rangeTitle = u"Enter Report Date for Code Blue History"_s,
         .form = u"DepartmentalSummaryReport"_s,
         .collect = CollectDepartmentSummary,
         .caption = u"Department Summary Report"_s,
         .hasOutline = true},
        {.door = Door::CensusList,
         .type = ReportType::AmPickUps,
         .period = Period::Range,
         .daysAhead = 1,    // the list for tomorrow's morning is printed in the evening
         .form = u"ListAMPickUps"_s,
         .collect = CollectAmPickUps,
         .caption = u"List of Laboratory AM Pick-up Requests"_s},
    };
}
