#include "RequestReports.h"

#include "ReportTable.h"
#include "components/NurseRequest.h"

namespace {

void CollectProcessedOfPatient(Report &report, const ReportScope &scope)
{
    report.AddRows(u"Requests"_s, GetRequests(scope.station, scope.patient->admission, RequestList::Processed));
}

}

QList<ReportCommand> RequestReports()
{
    return {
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
    };
}
