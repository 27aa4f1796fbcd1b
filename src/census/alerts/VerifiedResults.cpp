#include "VerifiedResults.h"

#include "components/PatientSearch.h"
#include "components/results/LabViewer.h"
#include "data/DepartmentCodes.h"
#include "data/Errors.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Messages.h"
#include "platform/text/Formats.h"

using namespace VerifiedColumn;

namespace {

QString NoResultText(const Row &result)
{
    return u"There is no result to print for %1, %2. It is taken off the list; please ask the department for it."_s.arg(
        result.Trimmed(PatientName), result.Trimmed(Exam));
}

// True when the result can leave the list: it was printed or shown, or does not exist
bool PrintLabAutoResult(Station &station, QWidget *parent, const Row &result, PrintRun run)
{
    const QString admission = result.Trimmed(Admission);
    const Patient patient = FindPatient(station, admission).value_or(UnknownPatient(admission, {}));
    const bool isShown = run == PrintRun::Selection && station.settings.IsSite(Site::TYV);
    return ShowLabResults(station, parent,
                          {.HospitalNumber = patient.hospitalNumber,
                           .IDNumber = patient.admission,
                           .CSNumber = result.Text(ChargeSlip),
                           .RequestNum = result.Trimmed(Request),
                           .UserID = station.user.EmployeeCode,
                           .StationID = station.id,
                           .ViewMode = isShown ? LabRequest::ShowFirst : LabRequest::PrintAtOnce,
                           .noResultText = NoResultText(result),
                           .listedName = result.Trimmed(PatientName)})
        != LabOutcome::Failed;
}

// The patient as the row has him, with what the row lacks: his birthday and the day of admission
Patient ListedPatient(Station &station, const Row &result)
{
    Patient patient = FindPatient(station, result.Trimmed(Admission)).value_or(Patient());
    patient.admission = result.Trimmed(Admission);
    patient.hospitalNumber = result.Trimmed(HospitalNumber);
    patient.name = result.Trimmed(PatientName);
    patient.sex = result.Trimmed(Sex);
    patient.civilStatus = result.Trimmed(CivilStatus);
    patient.age = result.Trimmed(Age);
    patient.address = result.Trimmed(Address);
    patient.room = result.Trimmed(Room);
    patient.attendingDoctor1.CompleteName = result.Trimmed(AttendingDoctor);
    return patient;
}

// As PrintLabAutoResult, for a result of an imaging department
bool PrintRadiologyAutoResult(Station &station, QWidget *parent, const ImagingSection &section, const Row &result)
{
    const auto report = StageImagingResult(station, ListedPatient(station, result), section,
                                           {.request = result.Trimmed(Request),
                                            .name = result.Trimmed(Exam),
                                            .date = DateTimeText(result.Moment(Verified)),
                                            .reader = result.Trimmed(Reader)});
    if (!report)
        Tell(parent, NoResultText(result));
    return !report || PrintReport(station, parent, *report) == ReportOutcome::Printed;
}

}

QList<VerifiedList> VerifiedLists()
{
    ImagingSection ctScan = Imaging::CtScan;
    ctScan.title = u"CT-SCAN SECTION"_s;
    return {{.caption = u"Laboratory"_s, .name = u"grdResults"_s, .department = Dept::Laboratory},
            {.caption = u"Xray"_s, .name = u"mshflexRadiology_0"_s, .department = Dept::Xray, .section = Imaging::Xray},
            {.caption = u"CT-Scan"_s, .name = u"mshflexRadiology_1"_s, .department = Dept::CtScan, .section = ctScan},
            {.caption = u"Ultrasound"_s,
             .name = u"mshflexRadiology_2"_s,
             .department = Dept::Ultrasound,
             .section = Imaging::Ultrasound}};
}

Result ReadVerifiedResults(Station &station, const VerifiedList &list)
{
    if (list.section)
        return station.database.Call(u"STATION..sp_Nurse_Get_RadiologyAutoPrint"_s, station.id, list.section->kind);
    return station.database.Call(u"STATION..sp_Nurse_Get_LabAutoPrint"_s, station.id);
}

void PrintVerifiedResult(Station &station, QWidget *parent, const VerifiedList &list, const Row &result, PrintRun run)
{
    if (result.Trimmed(Request).isEmpty()) {
        return Tell(parent,
                    u"The result of %1, %2 has no request number and cannot be printed here."_s.arg(
                        result.Trimmed(PatientName), result.Trimmed(Exam)));
    }
    const bool isDone = list.section ? PrintRadiologyAutoResult(station, parent, *list.section, result)
                                     : PrintLabAutoResult(station, parent, result, run);
    if (!isDone)
        return;
    try {
        station.database.Call(u"STATION..sp_Comm_UpdateMasterFile"_s, result.Trimmed(Request), list.department);
    } catch (const DatabaseError &error) {
        ReportError(station, parent, error, u"The result could not be marked as printed, and stays on the list."_s);
    }
}
