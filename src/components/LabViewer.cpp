#include "LabViewer.h"

#include "PatientSearch.h"
#include "data/Report.h"
#include "data/Station.h"
#include "platform/Database.h"
#include "platform/Messages.h"

namespace {

// A line for each measured value; what is described in words has one line
QVariantList ReportLines(const Result &results)
{
    QVariantList lines;
    QString before;
    for (const Row &result : results) {
        const QString request = result.Text(u"RequestNum");
        QVariantHash line{{u"isFirst"_s, request != before},
                          {u"isMeasured"_s, !result.IsNull(u"Exam")},
                          {u"isPanic"_s, result.Flag(u"isPanic")}};
        for (const QString &column : {u"LabExam"_s, u"SectionName"_s, u"ResultDate"_s, u"Report"_s, u"Exam"_s,
                                      u"Result"_s, u"Unit"_s, u"NormalValue"_s})
            line.insert(column, result.Text(column));
        lines.append(line);
        before = request;
    }
    return lines;
}

}

void ShowLabResults(Station &station, QWidget *parent, const LabRequest &request)
{
    const auto patient = FindPatient(station, request.IDNumber);
    const Result results = station.database.Call(u"STATION..Quorvin_GetLabResults"_s, request.HospitalNumber,
                                                 request.IDNumber, request.CSNumber, request.RequestNum);
    if (!patient || results.IsEmpty())
        return Tell(parent, u"This result is no longer available."_s);

    const Report report{u"LaboratoryResult"_s,
                        {
                            {u"PatientName"_s, patient->name},
                            {u"Age"_s, patient->age},
                            {u"Sex"_s, patient->sex},
                            {u"Room"_s, patient->room},
                            {u"HospitalNumber"_s, patient->hospitalNumber},
                            {u"Admission"_s, patient->admission},
                            {u"Reference"_s, request.CSNumber},
                            {u"isPanicPrint"_s, request.ERPanicValuePrint},
                            {u"Lines"_s, ReportLines(results)},
                        }};
    ReportOptions options;
    if (request.ERPanicValuePrint) {
        options.printed = [&station, &request] {
            station.database.Call(u"STATION..Quorvin_SavePanicPrint"_s, request.CSNumber, request.RequestNum,
                                  request.UserID, request.StationID);
        };
    }
    ShowReport(station, parent, report, u"Laboratory Results"_s, options);
}
