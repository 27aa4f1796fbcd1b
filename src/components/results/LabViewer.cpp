#include "LabViewer.h"

#include "components/PatientSearch.h"
#include "data/Errors.h"
#include "data/Locks.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "startup/ActingUser.h"
#include "window/ReportPatient.h"

namespace {

Result ReadResults(Station &station, const LabRequest &request)
{
    if (request.CSNumber.trimmed().isEmpty() && request.RequestNum.trimmed().isEmpty())
        return {};
    return station.database.Call(u"STATION..Quorvin_GetLabResults"_s, request.IDNumber, request.CSNumber,
                                 request.RequestNum);
}

QStringList PanicValues(const Result &results)
{
    QStringList values;
    for (const Row &value : results) {
        if (value.Flag(u"isPanic"))
            values.append(value.Text(u"RequestNum") + u'|' + value.Text(u"Exam") + u'|' + value.Text(u"Result"));
    }
    return values;
}

// Ends the alert, unless the laboratory has found more since the paper was filled
void SavePanicPrint(Station &station, const LabRequest &request, const Result &results)
{
    Transaction change(station.database);
    LockAdmission(station, request.IDNumber);
    station.database.Call(u"STATION..Quorvin_SavePanicPrint"_s, request.CSNumber, request.RequestNum, request.UserID,
                          request.StationID);
    if (PanicValues(ReadResults(station, request)) != PanicValues(results)) {
        throw Refused({u"The panic values of this result have changed since it was opened. Please open it again: the "
                       "alert goes on until they are printed."_s,
                       Icon::Warning});
    }
    change.Commit();
}

void NotePrint(Station &station, const LabRequest &request, const Result &results)
{
    if (request.ERPanicValuePrint)
        SavePanicPrint(station, request, results);
    if (!request.PrintedByStation)
        return;
    QStringList printed;
    for (const Row &value : results)
        printed.append(value.Trimmed(u"RequestNum"));
    printed.removeDuplicates();
    for (const QString &number : std::as_const(printed))
        station.database.Call(u"STATION..Quorvin_MarkLabResultPrinted"_s, number);
}

void LogViewing(const ResultViewing &viewing, const LabRequest &request)
{
    Database &database = viewing.station.database;
    database.Query(u"INSERT INTO STATION..TBVIEWRESULTHISTORY VALUES (?, ?, ?, ?, ?, HOST_NAME(), ?)"_s,
                   request.CSNumber, request.RequestNum,
                   request.RequestNum.isEmpty() ? u"Per Chargeslip"_s : u"Per exam"_s, request.UserID,
                   DateTimeText(database.Now()), request.IDNumber);
}

// Where this cannot be asked, the nurse is told, and the ward still gets to print the result
bool IsLabResultPrintedByStation(const ResultViewing &viewing, const QString &request)
{
    try {
        return !request.isEmpty()
            && viewing.station.database.Exists(
                u"SELECT 1 FROM LABORATORY..tbLabLogBook WHERE RequestNum = ? AND PrintedByStation = 'Y'"_s, request);
    } catch (const DatabaseError &error) {
        ReportError(viewing.station, viewing.parent, error);
        return false;
    }
}

void ApplyPrintSwitches(const ResultViewing &viewing, const LabSelection &selection, LabRequest &request)
{
    const Settings &settings = viewing.station.settings;
    if (settings.DisableLabPrintResult)
        (settings.IsSite(Site::QRHC) ? request.DisablePrintButton : request.isNurse) = true;
    request.PrintedByStation = settings.EnableLabPrintTagging;
    // At QRHC this takes the place of what DisableLabPrintResult has set: a result can be printed once after all
    if (settings.EnableOneTimeResultPrint && settings.UseNewOneTimePrinting)
        request.DisablePrintButton = IsLabResultPrintedByStation(viewing, selection.request);
    else if (settings.EnableOneTimeResultPrint)
        request.isNurse = true;
}

}

LabOutcome ShowLabResults(Station &station, QWidget *parent, const LabRequest &request)
{
    Patient patient
        = FindPatient(station, request.IDNumber).value_or(UnknownPatient(request.IDNumber, request.HospitalNumber));
    if (patient.name.trimmed().isEmpty())
        patient.name = request.listedName;
    const Result results = ReadResults(station, request);
    if (results.IsEmpty()) {
        Tell(parent, request.noResultText);
        return LabOutcome::NoResult;
    }

    Report report{
        u"LaboratoryResult"_s,
        {{u"Reference"_s, results.First().Text(u"Reference")}, {u"isPanicPrint"_s, request.ERPanicValuePrint}}};
    AddPatient(report, patient);
    report.AddGroups(u"Exams"_s, results, {.by = u"RequestNum"_s});
    const ReportOptions options{.mayPrint = !request.isNurse && !request.DisablePrintButton,
                                .printed = [&] { NotePrint(station, request, results); }};

    const ReportOutcome outcome = request.ViewMode == LabRequest::PrintAtOnce
        ? PrintReport(station, parent, report, options)
        : ShowReport(station, parent, report, u"Laboratory Results"_s, options);
    if (outcome == ReportOutcome::Failed)
        return LabOutcome::Failed;
    return outcome == ReportOutcome::Printed ? LabOutcome::Printed : LabOutcome::Viewed;
}

bool ViewLabResult(const ResultViewing &viewing, const LabSelection &selection, LabPrintSwitches switches)
{
    Station &station = viewing.station;
    const bool isPerExam = selection.extent == LabSelection::Exam;
    if (isPerExam && selection.request.isEmpty())
        throw Refused({noSuchResult});
    if (!isPerExam && selection.chargeSlip.isEmpty())
        throw Refused({u"This result has no charge slip. Please view it per exam."_s});
    LabRequest request{.HospitalNumber = viewing.patient.hospitalNumber.trimmed(),
                       .IDNumber = viewing.patient.admission.trimmed(),
                       .CSNumber = selection.chargeSlip,
                       .RequestNum = isPerExam ? selection.request : u""_s,
                       .UserID = station.user.EmployeeCode,
                       .StationID = station.id};
    if (station.settings.IsSite(Site::TYV)) {
        const auto user = ConfirmActingUser(station, viewing.parent, viewing.patient);
        if (!user)
            return false;
        request.UserID = user->id;
        LogViewing(viewing, request);
    }
    if (switches == LabPrintSwitches::Applied)
        ApplyPrintSwitches(viewing, selection, request);
    const LabOutcome outcome = ShowLabResults(station, viewing.parent, request);
    return outcome == LabOutcome::Viewed || outcome == LabOutcome::Printed;
}
