#include "ResultDepartment.h"

#include "ResultActions.h"
#include "components/results/ImagingResult.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

namespace {

using Button = ResultDepartment::Button;

auto Procedure(const QString &name)
{
    return [name](Station &station, const QString &admission) { return station.database.Call(name, admission); };
}

enum class ResultType { Xray = 1, Ultrasound, CtScan, Laboratory };

auto GetResults(ResultType type)
{
    return [type](Station &station, const QString &admission) {
        return station.database.Call(u"STATION..Quorvin_GetResults"_s, admission, QString::number(int(type)));
    };
}

ResultDepartment::Field Field(QStringView name)
{
    return [name](const Row &result) { return ShownText(result.Value(name)).trimmed(); };
}

auto Stored(QStringView name)
{
    return [name](Station &, const Row &result) { return result.Text(name); };
}

enum class MiddleName { Absent, Delivered };

QString ReaderName(const Row &result, MiddleName middle, QStringView comma)
{
    return result.Text(u"DR. LASTNAME") + comma.toString() + result.Text(u"DR. FIRSTNAME") + u' '
        + (middle == MiddleName::Delivered ? result.Text(u"DR. MiddleName") : QString());
}

// Of the departments where a doctor writes a reading
QList<GridColumn> ReadingColumns(const char16_t *number, MiddleName middle)
{
    QList<GridColumn> columns{{number, u"Trans. No"_s},
                              {u"EXAM. NAME", u"Exam. Name"_s},
                              {u"TRANS. DATE", u"Trans. Date"_s},
                              {u"RESULT DATE", u"Result Date"_s},
                              {u"DR. LASTNAME", u"DR. Lastname"_s},
                              {u"DR. FIRSTNAME", u"DR. Firstname"_s}};
    if (middle == MiddleName::Delivered)
        columns.append({u"DR. MiddleName", u"DR. Middlename"_s});
    columns.append({u"Interpretation", u"Interpretation"_s, ColumnStyle::Rest});
    return columns;
}

QList<ResultDepartment::Detail> ReadingDetails(QStringView number, const QString &reader, MiddleName middle)
{
    return {{u"Trans. No."_s, Field(number)},
            {u"Result Date"_s, Field(u"RESULT DATE")},
            {reader, [middle](const Row &result) { return ReaderName(result, middle, u" , "); }},
            {u"Trans. Date"_s, Field(u"TRANS. DATE")},
            {u"Exam Name"_s, Field(u"EXAM. NAME")}};
}

struct ImagingTab {
    QString caption;
    const ImagingSection &section;
    decltype(ResultDepartment::read) read;
    QString list, box, view, refresh;    // the names of its controls
    QString reader = u"Radiologist"_s;
    MiddleName middle = MiddleName::Absent;
    bool hasView = true;
};

ResultDepartment ImagingDepartment(const ImagingTab &tab)
{
    const auto interpretation = [section = tab.section](Station &station, const Row &result) {
        return ReadInterpretation(station, section, result.Trimmed(u"TRANS. NO"));
    };
    const auto view = [section = tab.section, middle = tab.middle](const ResultViewing &viewing, const Row &result) {
        return ViewImaging(viewing, section,
                           {.request = result.Trimmed(u"TRANS. NO"),
                            .name = result.Text(u"EXAM. NAME"),
                            .date = ShownText(result.Value(u"TRANS. DATE")),
                            .reader = ReaderName(result, middle, u", ")});
    };
    ResultDepartment department{.caption = tab.caption,
                                .name = tab.list,
                                .read = tab.read,
                                .columns = ReadingColumns(u"TRANS. NO", tab.middle),
                                .key = Field(u"TRANS. NO"),
                                .details = ReadingDetails(u"TRANS. NO", tab.reader, tab.middle),
                                .readings = {{tab.box, u"Interpretation"_s, interpretation}},
                                .refreshName = tab.refresh,
                                .keepsSelection = true};
    department.details.append({u"No. of Films"_s, [](const Row &) { return QString(); }});    // no source delivers it
    if (tab.hasView)
        department.buttons.append({.name = tab.view, .caption = u"View"_s, .run = view});
    return department;
}

QColor LabSectionColor(const Row &result)
{
    static const QHash<QString, QColor> colors{
        {u"BLOOD CHEMISTRY"_s, {255, 192, 192}}, {u"CLINICAL CHEMISTRY"_s, {255, 192, 192}},
        {u"HEMATOLOGY"_s, {255, 128, 128}},      {u"SEROLOGY"_s, {255, 128, 0}},
        {u"HISTOPATHOLOGY"_s, {255, 255, 128}},  {u"MICBIOLOGY"_s, {128, 255, 128}},
        {u"MICROBIOLOGY"_s, {128, 255, 128}},    {u"BLOOD BANK"_s, {128, 255, 255}},
        {u"VIROLOGY"_s, {128, 128, 255}},        {u"CLINICAL MICROSCOPY"_s, {255, 128, 255}}};
    return colors.value(result.Trimmed(u"SectionName"));
}

}

ResultDepartment ResultsOf::Xray(const Settings &settings)
{
    return ImagingDepartment({.caption = u"&X-ray"_s,
                              .section = Imaging::Xray,
                              .read = GetResults(ResultType::Xray),
                              .list = u"mshflexXray"_s,
                              .box = u"txtXrayInterp"_s,
                              .view = u"cmdResultX_2"_s,
                              .refresh = u"cmdResultX_0"_s,
                              .hasView = settings.IsNursePrint});
}

ResultDepartment ResultsOf::Ultrasound(const Settings &settings)
{
    return ImagingDepartment({.caption = u"&Ultrasound"_s,
                              .section = Imaging::Ultrasound,
                              .read = GetResults(ResultType::Ultrasound),
                              .list = u"mshflexUltra"_s,
                              .box = u"txtUltraInterp"_s,
                              .view = u"cmdResultU_2"_s,
                              .refresh = u"cmdResultU_0"_s,
                              .reader = u"Sonologist"_s,
                              .middle = MiddleName::Delivered,
                              .hasView = settings.IsNursePrint});
}

ResultDepartment ResultsOf::CtScan(const Settings &settings)
{
    return ImagingDepartment({.caption = u"CT-Scan"_s,
                              .section = Imaging::CtScan,
                              .read = GetResults(ResultType::CtScan),
                              .list = u"mshflexCT"_s,
                              .box = u"txtCTInterp"_s,
                              .view = u"cmdCTexit_2"_s,
                              .refresh = u"cmdCTexit_0"_s,
                              .middle = MiddleName::Delivered,
                              .hasView = settings.IsNursePrint});
}

ResultDepartment ResultsOf::Mri()
{
    return ImagingDepartment({.caption = u"MRI"_s,
                              .section = Imaging::Mri,
                              .read = Procedure(u"STATION..Nurse_GetMRI"_s),
                              .list = u"MSHFlexMRI"_s,
                              .box = u"txtMRIInterp"_s,
                              .view = u"cmdMRIResult_2"_s,
                              .refresh = u"cmdMRIResult_0"_s});
}

ResultDepartment ResultsOf::WomensCentre()
{
    return ImagingDepartment({.caption = u"Center for Women"_s,
                              .section = Imaging::WomensCentre,
                              .read = Procedure(u"STATION..Nurse_GetWC"_s),
                              .list = u"mshWCResults"_s,
                              .box = u"txtWCInterpretation"_s,
                              .view = u"cmdResultWC_1"_s,
                              .refresh = u"cmdResultWC_3"_s});
}

ResultDepartment ResultsOf::Laboratory(LabPrintSwitches switches)
{
    return {.caption = u"Laboratory"_s,
            .name = u"mshflexLab"_s,
            .read = GetResults(ResultType::Laboratory),
            .columns = {{u"RequestNum", u"Request No."_s},
                        {u"Resultdate", u"Result Date/Time"_s},
                        {u"LabExamID", u"Exam. Code"_s},
                        {u"LabExam", u"Exam. Name"_s, ColumnStyle::Rest},
                        {u"SectionName", u"Section Name"_s},
                        {u"Reference", u"Reference"_s}},
            .key = Field(u"RequestNum"),
            .buttons = {{.name = u"cmdLabView_0"_s,
                         .caption = u"View Result Per Exam"_s,
                         .run = ViewLab(LabSelection::Exam, switches)},
                        {.name = u"cmdLabView_1"_s,
                         .caption = u"View Result Per ChargeSlip"_s,
                         .needs = Button::Selection,
                         .run = ViewLab(LabSelection::ChargeSlip, switches)}},
            .refreshName = u"cmdExitResultL_1"_s,
            .refreshCaption = u"Refresh List"_s,
            .background = LabSectionColor,
            .hasLabTable = true};
}

ResultDepartment ResultsOf::HeartStation(const Settings &settings)
{
    return HeartStation(HeartTab{.hasCodes = !settings.IsSite(Site::QRHC),
                                 .rules = HeartRulesOfTab(settings),
                                 .packageRules = HeartRulesOfPackages(settings)});
}

ResultDepartment ResultsOf::HeartStation(const HeartTab &tab)
{
    ResultDepartment heart{.caption = u"Heart Station"_s,
                           .name = u"mshflexHeart"_s,
                           .read = Procedure(u"STATION..Nurse_GetHrt"_s),
                           .columns = {{u"Request No.", u"Trans. No"_s},
                                       {u"EXAMINATION NAME", u"Exam. Name"_s},
                                       {u"TRANS. DATE", u"Trans. Date"_s},
                                       {u"RESULT DATE", u"Result Date"_s},
                                       {u"Form", u"FORM"_s},
                                       {u"ATTN. DOCTOR", u"ATTN. DOCTOR"_s},
                                       {u"CARDIOLOGIST", u"CARDIOLOGIST"_s}},
                           .key = Field(u"Request No."),
                           .details = {{u"Request No."_s, Field(u"Request No.")},
                                       {u"Exam Date"_s, Field(u"TRANS. DATE")},
                                       {u"Attending Doctor"_s, Field(u"ATTN. DOCTOR")},
                                       {u"Exam Name"_s, Field(u"EXAMINATION NAME")},
                                       {u"Result Date"_s, Field(u"RESULT DATE")},
                                       {u"Cardiologist"_s, Field(u"CARDIOLOGIST")}},
                           .buttons = {{.name = u"cmdExitResultE_1"_s, .caption = u"View"_s, .run = ViewHeart(tab)}},
                           .refreshName = u"cmdExitResultE_2"_s};
    if (tab.hasCodes) {
        heart.columns
            += {{u"ReaderID", u"READERID"_s}, {u"NsFormType", u"NURSEFORMTYPE"_s}, {u"echoclassification", u"ECHO"_s}};
        heart.chosen = StageHeart(tab);
    }
    return heart;
}

ResultDepartment ResultsOf::PhysicalTherapy()
{
    return {.caption = u"Rehabilitation Medicine"_s,
            .name = u"mshflexPT"_s,
            .read = Procedure(u"STATION..Nurse_GetPT"_s),
            .columns = {{u"REF. NO", u"REF. NO"_s},
                        {u"REQ. NO", u"REQ. NO"_s},
                        {u"EXAM. NAME", u"EXAM. NAME"_s},
                        {u"RESULT DATE", u"RESULT DATE"_s},
                        {u"Result", u"RESULT"_s, ColumnStyle::Rest},
                        {u"INITIALEVALUATION", u"INITIALEVALUATION"_s, ColumnStyle::Rest},
                        {u"Endorsement", u"ENDORSEMENT"_s, ColumnStyle::Rest}},
            .key = Field(u"REQ. NO"),
            .readings = {{u"txtPT_0"_s, u"Result"_s, Stored(u"Result")},
                         {u"txtPT_1"_s, u"Initial Evaluation"_s, Stored(u"INITIALEVALUATION")},
                         {u"txtPT_2"_s, u"Endorsement"_s, Stored(u"Endorsement")}},
            .refreshName = u"cmdPT"_s};
}

ResultDepartment ResultsOf::NuclearMedicine()
{
    return {.caption = u"Nuclear"_s,
            .name = u"mshflexNuclear"_s,
            .read = Procedure(u"STATION..Nurse_GetNuclear"_s),
            .columns = ReadingColumns(u"TRANS. NO.", MiddleName::Delivered),
            .key = Field(u"TRANS. NO."),
            .details = ReadingDetails(u"TRANS. NO.", u"Attending Dr."_s, MiddleName::Delivered),
            .readings = {{u"txtNucInterp"_s, u"Interpretation"_s, Stored(u"Interpretation")}},
            .refreshName = u"cmdNuclear_0"_s};
}

ResultDepartment ResultsOf::Pulmonary(const Settings &settings)
{
    ResultDepartment pulmonary{.caption = u"Pulmonary"_s,
                               .name = u"mshflexPulmo"_s,
                               .read = Procedure(u"STATION..Nurse_GetPulmo"_s),
                               .columns = ReadingColumns(u"TRANS. NO.", MiddleName::Delivered),
                               .key = Field(u"TRANS. NO."),
                               .details = ReadingDetails(u"TRANS. NO.", u"Doctor"_s, MiddleName::Delivered),
                               .refreshName = u"cmdPulmo_0"_s,
                               .keepsSelection = true};
    if (settings.EnablePulmoResultPrint) {
        pulmonary.buttons
            = {{.name = u"cmdPulmo_1"_s, .caption = u"View"_s, .needs = Button::Selection, .run = ViewPulmonary}};
        pulmonary.columns.last().style = ColumnStyle::Wrapped;    // a result that has no form is read here
    } else {
        pulmonary.readings = {{u"txtPulmoInterpretation"_s, u"Interpretation"_s, Stored(u"Interpretation")}};
    }
    return pulmonary;
}

ResultDepartment ResultsOf::Neurology()
{
    return {.caption = u"Neurology"_s,
            .name = u"mshflexNeuro"_s,
            .read = Procedure(u"STATION..Nurse_GetNeuro"_s),
            .columns = {{u"Code", u"Exam. No"_s},
                        {u"Description", u"Exam. Name"_s, ColumnStyle::Rest},
                        {u"REQUEST DATE/TIME", u"Trans. Date"_s},
                        {u"Charge Slip", u"Charge Slip"_s},
                        {u"Request No.", u"Request No."_s},
                        {u"Section", u"Section"_s},
                        {u"File Number", u"File Number"_s}},
            .key = Field(u"File Number"),
            .buttons
            = {{.name = u"cmdNeuro_1"_s, .caption = u"View"_s, .needs = Button::Selection, .run = ViewNeurology}},
            .refreshName = u"cmdNeuro_0"_s,
            .keepsSelection = true};
}

ResultDepartment ResultsOf::Glucose()
{
    return {.caption = u"CBG"_s,
            .name = u"mshCBG"_s,
            .read = Procedure(u"STATION..Nurse_GetCBG"_s),
            .columns = {{u"REF. NO", u"Ref. No"_s},
                        {u"TRANS. DATE", u"Trans. Date"_s},
                        {u"Exam Name", u"Exam. Name"_s},
                        {u"Result", u"Result"_s},
                        {u"Unit", u"Unit"_s},
                        {u"Normal Values", u"Normal Values"_s},
                        {u"Performed By", u"Performed By"_s},
                        {u"Date Performed", u"Date Performed"_s},
                        {u"RESULT DATE", u"Result Date"_s},
                        {u"Validated By", u"Validated By"_s},
                        {u"Date Validated", u"Date Validated"_s},
                        {u"Pathologist", u"Pathologist"_s},
                        {u"Remarks", u"Remarks"_s, ColumnStyle::Rest}},
            .key = Field(u"REF. NO"),
            .buttons = {{.name = u"cmdPrint"_s,
                         .caption = u"Print(Per Chargeslip)"_s,
                         .needs = Button::Selection,
                         .run = PrintGlucose},
                        {.name = u"cmdPrintTabular"_s,
                         .caption = u"Print Tabular"_s,
                         .needs = Button::Nothing,
                         .runForAll = PrintAllGlucose},
                        {.name = u"cmdCBG_0"_s,
                         .caption = u"Edit Result"_s,
                         .needs = Button::Selection,
                         .run = EditGlucose,
                         .changesList = true}},
            .refreshName = u"cmdCBG_1"_s,
            .refreshCaption = u"Refresh List"_s,
            .isReadAtEachSwitch = true};
}

ResultDepartment ResultsOf::AllDepartments()
{
    return {
        .caption = u"Examination Results"_s,
        .name = u"mshResults"_s,
        .read = Procedure(u"STATION..Nurse_GetResults"_s),
        .columns = {{Combined::Request, u"Trans. No"_s},
                    {Combined::Exam, u"Exam. Name"_s, ColumnStyle::Rest},
                    {Combined::Requested, u"Trans. Date"_s},
                    {Combined::Answered, u"Result Date"_s},
                    {Combined::LastName, u"DR. Lastname"_s},
                    {Combined::FirstName, u"DR. Firstname"_s},
                    {Combined::MiddleName, u"DR. Middlename"_s},
                    {Combined::Department, u"Revenued ID"_s}},
        // Each department counts its own requests
        .key = [](const Row &result) { return result.Text(Combined::Department) + result.Trimmed(Combined::Request); },
        .buttons = {{.name = u"cmdViewRes"_s, .caption = u"&View"_s, .needs = Button::Nothing, .run = ViewAnyResult}},
        .chosen = ViewAnyResult,
        .keepsSelection = true,
        .startsOnFirstRow = true,
        .asksPrintRight = false};
}

QList<ResultDepartment> ResultDepartmentsOfChart(const Settings &settings)
{
    using namespace ResultsOf;
    if (settings.ResultsOnePlace)
        return {AllDepartments()};
    QList departments{Xray(settings), Ultrasound(settings), CtScan(settings), Laboratory(), HeartStation(settings)};
    if (settings.EnablePTResult)
        departments << PhysicalTherapy();
    if (settings.EnableNuclearResult)
        departments << NuclearMedicine();
    departments << Pulmonary(settings);
    if (settings.EnableNeuroResult)
        departments << Neurology();
    departments << Mri();
    if (settings.EnableWCResult)
        departments << WomensCentre();
    return departments << Glucose();
}
