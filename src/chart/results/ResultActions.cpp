#include "ResultActions.h"

#include "components/results/ClinicResults.h"
#include "components/results/HeartResult.h"
#include "components/results/frmCBGResult.h"
#include "data/DepartmentCodes.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

namespace {

HeartExam ListedHeartExam(const HeartTab &tab, const Row &result)
{
    HeartExam exam{.request = result.Trimmed(u"Request No."),
                   .attendingDoctor = result.Text(u"ATTN. DOCTOR"),
                   .cardiologist = result.Text(u"CARDIOLOGIST")};
    if (tab.hasCodes) {
        exam.reader = result.Trimmed(u"ReaderID");
        exam.letter = result.Trimmed(u"NsFormType");
        exam.echoClassification = result.Trimmed(u"echoclassification");
    }
    return exam;
}

}

bool ViewImaging(const ResultViewing &viewing, const ImagingSection &section, const ImagingExam &exam)
{
    const auto report = StageImagingResult(viewing.station, viewing.patient, section, exam);
    if (!report)
        throw Refused({noSuchResult});
    return viewing.Show(*report, section.caption);
}

ResultDepartment::Action ViewLab(LabSelection::Extent extent, LabPrintSwitches switches)
{
    return [extent, switches](const ResultViewing &viewing, const Row &result) {
        return ViewLabResult(viewing, {result.Trimmed(u"Reference"), result.Trimmed(u"RequestNum"), extent}, switches);
    };
}

ResultDepartment::Action ViewHeart(const HeartTab &tab)
{
    return [tab](const ResultViewing &viewing, const Row &result) {
        return ViewHeartResult(viewing, ListedHeartExam(tab, result), tab.rules, tab.packageRules);
    };
}

ResultDepartment::Action StageHeart(const HeartTab &tab)
{
    return [tab](const ResultViewing &viewing, const Row &result) {
        StageHeartReading(viewing.station, viewing.patient, ListedHeartExam(tab, result),
                          ShownText(result.Value(u"RESULT DATE")));
        return true;
    };
}

bool ViewPulmonary(const ResultViewing &viewing, const Row &result)
{
    const QString request = result.Trimmed(u"TRANS. NO.");
    return viewing.station.settings.IsSite(Site::QRHC) ? ViewPulmonaryWithNormalValues(viewing, request)
                                                       : ViewBloodGas(viewing, request, result.Text(u"FormType"));
}

bool ViewNeurology(const ResultViewing &viewing, const Row &result)
{
    return ViewNeurologyResult(viewing, result.Trimmed(u"File Number"), result.Trimmed(u"Section"));
}

bool PrintGlucose(const ResultViewing &viewing, const Row &test)
{
    const auto report = GlucoseReport(viewing.station, {viewing.patient.admission.trimmed(), test.Text(u"REF. NO")});
    if (!report)
        Tell(viewing.parent, u"Result is not yet validated"_s, Icon::Information, u"INFORMATION"_s);
    return report && viewing.Show(*report, u"CBG Report"_s);
}

void PrintAllGlucose(const ResultViewing &viewing)
{
    viewing.Show(GlucoseTabularReport(viewing.station, viewing.patient.admission.trimmed()),
                 u"Glucose Tabular Result"_s);
}

bool EditGlucose(const ResultViewing &viewing, const Row &test)
{
    if (test.Trimmed(u"REF. NO").isEmpty()) {
        Tell(viewing.parent, u"Please select exam to edit result."_s);
        return false;
    }
    frmCBGResult(viewing.station, viewing.patient, test.Text(u"REF. NO"), viewing.parent).exec();
    return true;
}

bool ViewAnyResult(const ResultViewing &viewing, const Row &result)
{
    static const QHash<QString, ImagingSection> radiology{
        {Dept::Xray, Imaging::Xray}, {Dept::Ultrasound, Imaging::Ultrasound}, {Dept::CtScan, Imaging::CtScan}};
    const QString department = result.Text(Combined::Department), request = result.Trimmed(Combined::Request);
    const QString reader = u"%1, %2 %3"_s.arg(result.Text(Combined::LastName), result.Text(Combined::FirstName),
                                              result.Text(Combined::MiddleName));
    if (radiology.contains(department)) {
        return ViewImaging(viewing, radiology[department],
                           {.request = request,
                            .name = result.Text(Combined::Exam),
                            .date = ShownText(result.Value(Combined::Requested)),
                            .reader = reader});
    }
    if (department == Dept::Laboratory)
        return ViewLabResult(viewing, {.chargeSlip = u""_s, .request = request}, LabPrintSwitches::Ignored);
    if (department == Dept::HeartStation) {
        return ViewHeartResult(viewing,
                               {.request = request,
                                .letter = GetHeartFormType(viewing.station, request),
                                .echoClassification = result.HasColumn(Combined::EchoClassification)
                                    ? result.Trimmed(Combined::EchoClassification)
                                    : QString(),
                                .attendingDoctor = viewing.patient.attendingDoctor1.CompleteName,
                                .cardiologist = reader},
                               HeartRulesOfCombinedList(viewing.station.settings),
                               HeartRulesOfPackages(viewing.station.settings));
    }
    return true;
}
