#include "LabViewer.h"

#include "PatientSearch.h"
#include "data/Report.h"
#include "data/ReportPatient.h"
#include "data/Station.h"
#include "platform/Database.h"
#include "platform/Messages.h"

void ShowLabResults(Station &station, QWidget *parent, const LabRequest &request)
{
    const auto patient = FindPatient(station, request.IDNumber);
    const Result results = station.database.Call(u"STATION..Quorvin_GetLabResults"_s, request.HospitalNumber,
                                                 request.IDNumber, request.CSNumber, request.RequestNum);
    if (!patient || results.IsEmpty())
        return Tell(parent, u"This result is no longer available."_s);

    Report report{u"LaboratoryResult"_s,
                  {{u"Reference"_s, request.CSNumber}, {u"isPanicPrint"_s, request.ERPanicValuePrint}}};
    AddPatient(report, *patient);
    report.AddGroups(u"Exams"_s, results, {.by = u"RequestNum"_s});
    ReportOptions options;
    if (request.ERPanicValuePrint) {
        options.printed = [&station, &request] {
            station.database.Call(u"STATION..Quorvin_SavePanicPrint"_s, request.CSNumber, request.RequestNum,
                                  request.UserID, request.StationID);
        };
    }
    ShowReport(station, parent, report, u"Laboratory Results"_s, options);
}
