#include "Departments.h"

#include "data/DepartmentCodes.h"
#include "data/Patient.h"
#include "data/Rates.h"
#include "data/Station.h"
#include "platform/database/Database.h"

namespace {

// What differs in the departments' refusals
struct RefusalTexts {
    QString exams = u"request exams"_s;    // what the nurse has no right to
    QString name;                          // of the department
    QString notify = u"please notify"_s;
    QString diagnosis = u"any request"_s;    // what waits for the admitting diagnosis
    QString heightWeight = u"any request"_s;
    QString charges = {};    // what the account does not cover
    QString officer = u"Billing"_s;
    QString advice
        = u"Please advise the patient/watcher to see the Billing staff immediately for further instructions."_s;
};

RequestGate Gate(const QString &department, const QString &cover, const RefusalTexts &texts)
{
    RequestGate gate{
        department,
        cover,
        {
            {RequestGate::Right, u"Sorry, you don't have access right to %1."_s.arg(texts.exams)},
            {RequestGate::OpenAccount},
            {RequestGate::Clearance,
             u"Patient is already cleared by (%1 Department). If you have requests to make, %2 the Billing staff "
             "immediately for further instructions."_s.arg(texts.name, texts.notify)},
            {RequestGate::FinalNotice},
            {RequestGate::Diagnosis,
             u"Please provide patient's admitting diagnosis first before sending %1."_s.arg(texts.diagnosis)},
            {RequestGate::HeightWeight,
             u"Please provide patient's height and weight before sending %1."_s.arg(texts.heightWeight)},
        }};
    if (!cover.isEmpty()) {
        gate.steps.append(
            {RequestGate::Cover,
             u"The patient's account has been placed under cash basis for ( %1 Charges ) by the %2 Officer. %3"_s.arg(
                 texts.charges, texts.officer, texts.advice)});
    }
    return gate;
}

// Lets a supervisor approve an urgent request that the account does not cover
RequestGate WithBypass(RequestGate gate, const QString &verb)
{
    gate.statQuestion
        = u"Note: You can %1 the cash basis condition if the request is really a 'STAT'.\n"
          "Provided that you will enter the reason for the STAT request and a Supervisor Log-in.\n\nDo you want to "
          "proceed?"_s.arg(verb);
    gate.statRetry
        = u"Selected transaction will not continue. \n"
          "Are you sure you want to %1 the cash basis condition if the request is really a 'STAT'?"_s.arg(verb);
    return gate;
}

// For the departments that have no list on the chart
RequestGate OtherGate(const QString &department, const QString &cover, const RefusalTexts &texts)
{
    return WithBypass(Gate(department, cover, texts), u"bypass"_s);
}

RefusalTexts ByCreditOfficer(const QString &name, const QString &charges)
{
    return {.name = name,
            .charges = charges,
            .officer = u"Credit & Collection"_s,
            .advice = u"Please refer to Credit & Collection Department for further instructions."_s};
}

// For the departments whose cover stands in tbPatient2
RequestGate ImagingGate(const QString &department, const QString &cover, const RefusalTexts &texts)
{
    RequestGate gate = OtherGate(department, cover, texts);
    gate.readCoverage = [cover](Station &station, const QString &admission) -> std::optional<RequestGate::Coverage> {
        const Result found = station.database.Query(
            u"SELECT ISNULL(%1, 0) AS OkeyMRI FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s.arg(cover), admission);
        if (found.IsEmpty())
            return std::nullopt;
        return RequestGate::Coverage{found.First().Flag(u"OkeyMRI")};
    };
    return gate;
}

// For a department that the program does not know
RequestGate UnknownDepartmentGate(const QString &department, const QString &name)
{
    RequestGate gate = OtherGate(department, {}, {.name = name});
    gate.steps.append({RequestGate::NotBilled,
                       u"The patient's account has already been closed. If you have charges to make, notify the "
                       "Billing staff immediately for further instructions."_s});
    gate.steps.append({RequestGate::Cover,
                       u"The patient's account has been placed under cash basis for ( %2 ) by the Credit & Collection "
                       "Officer. Please refer to Credit & Collection Department for further instructions."_s});
    gate.readCoverage
        = [department](Station &station, const QString &admission) -> std::optional<RequestGate::Coverage> {
        const Result found
            = station.database.Call(u"STATION..sp_Nurse_Check_OtherDept_If_CashBasis"_s, admission, department);
        if (found.IsEmpty())
            return std::nullopt;
        return RequestGate::Coverage{!found.First().Flag(u"CashBasis"), found.First().Trimmed(u"Department")};
    };
    return gate;
}

// Before the request window of laboratory, x-ray and ultrasound. `first` says which of Prerequisites and FinalNotice is
// checked before the other.
RequestGate SearchGate(const QString &department, const QString &cover, const QString &name, const QString &exams,
                       RequestGate::Check first)
{
    RequestGate gate = Gate(department, cover, {.exams = exams, .name = name, .notify = u"notify"_s, .charges = name});
    gate.steps.removeIf([](const RequestGate::Step &step) {
        return step.check == RequestGate::Diagnosis || step.check == RequestGate::HeightWeight;
    });
    const auto notice = std::find_if(gate.steps.cbegin(), gate.steps.cend(), [](const RequestGate::Step &step) {
        return step.check == RequestGate::FinalNotice;
    });
    gate.steps.insert(first == RequestGate::Prerequisites ? notice : notice + 1,
                      RequestGate::Step{RequestGate::Prerequisites});
    return WithBypass(gate, u"by pass"_s);
}

Department Mri(const QString &code)
{
    return {.code = code,
            .gate = ImagingGate(code, u"okeymri"_s, ByCreditOfficer(u"MAGNETIC RESONANCE IMAGING"_s, u"MRI"_s)),
            .requestCaption = u"MRI Request Entry"_s,
            .isTypedFromCatalogue = false,
            .needsReason = true,
            .hasOpenQuantity = true};
}

const QList<Department> &OtherDepartments()
{
    static const QList<Department> departments{
        {.code = Dept::CtScan,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..CTExams"_s,
         .gate = OtherGate(Dept::CtScan, u"OkeyCT"_s, {.name = u"CT-Scan "_s, .charges = u"CT-SCAN"_s}),
         .requestCaption = u"CT-Scan Request Entry"_s,
         .isTypedFromCatalogue = true,
         .needsReason = true,
         .hasOpenQuantity = true,
         .fixedRateQuery = u"SELECT RateF AS Amount FROM BUILD_FILE..tbCoCTExam WHERE CTExamID = ?"_s,
         .fixedRatePatientType = u"I"_s,
         .window = u"frmCTfile"_s,
         .caption = u"CT Scan Examinations"_s,
         .list = u"lstListCT"_s},
        {.code = Dept::HeartStation,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..HSExams"_s,
         .gate
         = OtherGate(Dept::HeartStation, u"OkeyHS"_s, {.name = u"Heart Station"_s, .charges = u"Heart Station"_s}),
         .requestCaption = u"Heart Station Request Entry"_s,
         .isTypedFromCatalogue = true,
         .fixedRateQuery = u"SELECT RateF AS Amount FROM BUILD_FILE..tbCoHSExam WHERE HSExamID = ?"_s,
         .window = u"frmHeart"_s,
         .caption = u"Heart Station Examinations"_s,
         .list = u"lstListHS"_s},
        {.code = Dept::NuclearMedicine,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..NuclearExams"_s,
         .gate = OtherGate(Dept::NuclearMedicine, u"OkeyNU"_s,
                           {.name = u"Nuclear Medicine"_s, .charges = u"Nuclear Medicine"_s}),
         .requestCaption = u"Nuclear Request Entry"_s,
         .isTypedFromCatalogue = true,
         .fixedRateQuery = u"SELECT RateF AS Amount FROM BUILD_FILE..tbCoNucExam WHERE NucExamID = ?"_s,
         .window = u"frmNuclear"_s,
         .caption = u"Nuclear Medicine Examinations"_s,
         .list = u"lstListNuclear"_s},
        {.code = Dept::PhysicalTherapy,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..PTExams"_s,
         .gate = OtherGate(Dept::PhysicalTherapy, u"OkeyPT"_s,
                           {.name = u"Physical Therapy"_s, .charges = u"Physical Therapy"_s}),
         .requestCaption = u"Physical Therapy Request Entry"_s,
         .isTypedFromCatalogue = true,
         .fixedRateQuery = u"SELECT RateF AS Amount FROM BUILD_FILE..tbCoPTExam WHERE PTExamID = ?"_s,
         .window = u"frmPTFile"_s,
         .caption = u"PTExaminations"_s,
         .list = u"lstListPT"_s},
        {.code = Dept::Pulmonary,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..RTSExams"_s,
         .gate = OtherGate(Dept::Pulmonary, u"OkeyRTS"_s, {.name = u"Pulmonary"_s, .charges = u"PULMONARY"_s}),
         .requestCaption = u"Pulmonary Request Entry"_s,
         .isTypedFromCatalogue = true,
         .fixedRateQuery = u"SELECT RateF AS Amount FROM BUILD_FILE..tbCoRTSExam WHERE RTSExamID = ?"_s,
         .fixedRatePatientType = u"I"_s,
         .window = u"frmRTfile"_s,
         .caption = u"Pulmonary Examinations"_s,
         .list = u"lstListRTS"_s},
        {.code = Dept::Audiometry,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..AudioExams"_s,
         .gate = OtherGate(Dept::Audiometry, u"OkeyAU"_s, ByCreditOfficer(u"Audiometry"_s, u"Audiometry"_s)),
         .requestCaption = u"Audiometry Request Entry"_s,
         .isTypedFromCatalogue = false,
         .hasPrices = false,
         .window = u"frmAudio"_s,
         .caption = u"Audiometry Examinations"_s,
         .list = u"lstListAudio"_s},
        {.code = Dept::Neurology,
         .catalogueQuery = u"SELECT Status, Description, Code FROM STATION..NeuroExams"_s,
         .gate = OtherGate(Dept::Neurology, {}, {.name = u"Neurology"_s}),
         .requestCaption = u"Neurology Request Entry"_s,
         .isTypedFromCatalogue = false,
         .window = u"frmNeuRoExams"_s,
         .caption = u"Neurology Examinations"_s,
         .list = u"lstListNeuro"_s},
        Mri(Dept::MagneticResonance),
        Mri(Dept::MagneticResonanceImaging),
        {.code = Dept::WomensCentre,
         .gate = ImagingGate(Dept::WomensCentre, u"okeymammo"_s,
                             ByCreditOfficer(u"CENTRE FOR WOMEN"_s, u"Center For Women"_s)),
         .requestCaption = u"Centre for Women Request Entry"_s,
         .isTypedFromCatalogue = false},
    };
    return departments;
}

// Only the first letter in capitals, and no more letters than the departments' programs have room for
QString ShownDescription(const QString &description)
{
    constexpr int longest = 45;
    return (description.left(1).toUpper() + description.mid(1, longest - 1).toLower()).trimmed();
}

bool HasFixedRate(Station &station, const Patient &patient, const Department &department)
{
    const QString &special = department.fixedRatePatientType;
    const QString type = special.isEmpty() ? PatientType(patient) : special;
    return !department.fixedRateQuery.isEmpty()
        && GetPatientRateClass(station, patient.admission, type, patient.room) == u"F";
}

}

const Department &Laboratory()
{
    static const Department department{
        .code = Dept::Laboratory,
        .catalogueQuery = u"SELECT Status, Description, Code, sectioncode, Common FROM STATION..LaboratoryExams"_s,
        .gate = Gate(Dept::Laboratory, u"OkeyLab"_s,
                     {.exams = u"request laboratory exams"_s,
                      .name = u"Laboratory"_s,
                      .diagnosis = u"any requests"_s,
                      .heightWeight = u"laboratory requests"_s,
                      .charges = u"Laboratory"_s}),
        .requestCaption = u"Laboratory Request Entry"_s,
        .isTypedFromCatalogue = true,
        .maxQuantityQuery
        = u"SELECT MaxQty FROM BUILD_FILE..tbCoLabExam WHERE LabExamID = ? AND IsProcedure = 1 AND OpenQuantity = 1"_s,
        .searchGate = SearchGate(Dept::Laboratory, u"OkeyLab"_s, u"Laboratory"_s, u"request Laboratory Exams"_s,
                                 RequestGate::Prerequisites)};
    return department;
}

const Department &Xray()
{
    static const Department department{
        .code = Dept::Xray,
        .catalogueQuery = u"SELECT Status, Description, Code, Common FROM STATION..XrayExams"_s,
        .gate
        = Gate(Dept::Xray, u"OkeyXray"_s,
               {.exams = u"Request Xray Exams"_s, .name = u"Xray"_s, .notify = u"notify"_s, .charges = u"Xray"_s}),
        .requestCaption = u"Xray Request Entry"_s,
        .isTypedFromCatalogue = true,
        .needsReason = true,
        .maxQuantityQuery
        = u"SELECT MaxQty FROM BUILD_FILE..tbCoXrayExam WHERE XrayExamID = ? AND IsProcedure = 1 AND OpenQuantity = 1"_s,
        .searchGate
        = SearchGate(Dept::Xray, u"OkeyXray"_s, u"Xray"_s, u"Request Xray Exams"_s, RequestGate::FinalNotice)};
    return department;
}

const Department &Ultrasound()
{
    static const Department department{
        .code = Dept::Ultrasound,
        .catalogueQuery = u"SELECT Status, Description, Code, Common FROM STATION..UltraExams"_s,
        .gate = Gate(Dept::Ultrasound, u"OkeyUltra"_s,
                     {.exams = u"Request Ultrasound Exams"_s,
                      .name = u"Ultrasound"_s,
                      .notify = u"notify"_s,
                      .charges = u"Ultrasound"_s}),
        .requestCaption = u"Ultrasound Request Entry"_s,
        .isTypedFromCatalogue = true,
        .needsReason = true,
        .maxQuantityQuery
        = u"SELECT MaxQty FROM BUILD_FILE..tbCoUltraExam WHERE UltraExamID = ? AND IsProcedure = 1 AND OpenQuantity = 1"_s,
        .searchGate = SearchGate(Dept::Ultrasound, u"OkeyUltra"_s, u"Ultrasound"_s, u"Request Ultrasound Exams"_s,
                                 RequestGate::FinalNotice)};
    return department;
}

Department OtherDepartment(const QString &code, const QString &name)
{
    for (const Department &known : OtherDepartments()) {
        if (known.code == code)
            return known;
    }
    return {
        .code = code, .gate = UnknownDepartmentGate(code, name), .requestCaption = name, .isTypedFromCatalogue = false};
}

Department FindDepartment(const QString &code)
{
    for (const Department &onChart : {Laboratory(), Xray(), Ultrasound()}) {
        if (onChart.code == code)
            return onChart;
    }
    return OtherDepartment(code, code);
}

Result ReadOtherDepartments(Station &station)
{
    return station.database.Query(u"SELECT RevenueID, ItemName FROM STATION..OtherExams ORDER BY ItemName"_s);
}

QList<CatalogueExam> ReadCatalogue(Station &station, const Department &department)
{
    const Result rows = station.database.Query(department.catalogueQuery);
    const bool hasCommon = rows.HasColumn(u"Common");
    const bool hasSections = rows.HasColumn(u"sectioncode");
    QList<CatalogueExam> exams;
    for (const Row &row : rows) {
        if (row.Trimmed(u"Status") == u"A" && !row.Trimmed(u"Code").isEmpty()
            && (!hasCommon || row.Trimmed(u"Common") == u"Y")) {
            exams.append({department.code, hasSections ? row.Trimmed(u"sectioncode") : QString(), row.Trimmed(u"Code"),
                          ShownDescription(row.Text(u"Description"))});
        }
    }
    std::sort(exams.begin(), exams.end(), [](const CatalogueExam &left, const CatalogueExam &right) {
        return left.description.compare(right.description, Qt::CaseInsensitive) < 0;
    });
    return exams;
}

std::optional<Money> GetExamAmount(Station &station, const Patient &patient, const Department &department,
                                   const CatalogueExam &exam)
{
    if (!department.hasPrices)
        return std::nullopt;
    const Result price = HasFixedRate(station, patient, department)
        ? station.database.Query(department.fixedRateQuery, exam.code)
        : station.database.Call(u"STATION..Nurse_GetExamAmount"_s, department.code,
                                AsPriced(station, patient).PatientRateClass, exam.code);
    if (price.IsEmpty() || price.First().IsNull(u"Amount"))
        return std::nullopt;
    return price.First().Amount(u"Amount") * InternationalFactor(station, patient);
}
