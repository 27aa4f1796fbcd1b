#include "ChartReports.h"

#include "components/NurseRequest.h"
#include "data/Patient.h"
#include "data/Report.h"
#include "data/ReportPatient.h"
#include "data/Station.h"
#include "platform/Database.h"

namespace {

void PrintProcessedRequests(Station &station, QWidget *parent, const Patient &patient)
{
    Report report{u"List_Of_Proccess_Request_New"_s};
    AddPatient(report, patient);
    report.AddRows(u"Requests"_s, GetRequests(station, patient.admission, RequestList::Processed));
    ShowReport(station, parent, report, u"List of Processed Request"_s);
}

struct ChartReport {
    int type;    // the hospital's number for it
    void (*print)(Station &station, QWidget *parent, const Patient &patient);
};

constexpr ChartReport reports[] = {
    {6, PrintProcessedRequests},
};

const ChartReport *Find(int type)
{
    const auto found = std::ranges::find(reports, type, &ChartReport::type);
    return found == std::end(reports) ? nullptr : found;
}

}

Result GetChartReports(Station &station)
{
    QList<QVariantList> offered;
    for (const Row &row : station.database.Query(
             u"SELECT ReportType, ReportName FROM STATION..tbNurse_ReportList WHERE RecordStatus = 1 ORDER BY "
             "ReportName"_s)) {
        if (Find(row.Integer(u"ReportType")))
            offered.append({row.Value(u"ReportType"), row.Value(u"ReportName")});
    }
    return {{u"ReportType"_s, u"ReportName"_s}, offered};
}

void PrintChartReport(Station &station, QWidget *parent, const Patient &patient, int type)
{
    if (const ChartReport *report = Find(type))
        report->print(station, parent, patient);
}
