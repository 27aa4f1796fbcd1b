#include "Results.h"
#include "Stored.h"
#include "Tabs.h"
#include "chart/frmFinal.h"
#include "components/results/HeartForms.h"
#include "components/results/ImagingResult.h"
#include "components/results/frmHSExerciseProtocol.h"
#include "platform/text/Formats.h"

#include <QFile>
#include <QLabel>
#include <QTextBrowser>

class TestResults : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ShowsAndPrintsEachDepartment();
    void EverythingFollowsTheOneSelection();
    void StagesAndPrintsEveryValueOfAReading();
    void OnlyANewVisitGoesBackToTheFirstTab();
    void AFailedListSaysSoAndIsReadAgain();
    void EveryReportAsksForTheRightToPrint();
    void ShowsNothingWithoutAKeyOrOfAnotherPatient();
    void AResultMayStandUnderTheEmergencyVisit();
    void ChoosesHeartFormsByHospital();
    void ShowsHeartFormsInTurn();
    void ADoubleClickStagesAHeartReading();
    void OneListOpensEachResultByItsDepartment();
    void ShowsAnExerciseTestByThePickedProtocol();
};

namespace {

QString Reading(Results &page, const QString &box)
{
    return Find<QTextBrowser>(page, box).toPlainText();
}

QString Details(Results &page)
{
    QStringList texts;
    for (const QLabel *label : page.findChildren<QLabel *>()) {
        if (label->isVisible())
            texts.append(label->text());
    }
    return texts.join(u'|');
}

// Each department counts its own requests, so that another patient's may have the same number in each of them
void ReadOthersUnderTheSameNumbers(Hospital &hospital)
{
    const auto read = [&](const QString &table, const QString &department) {
        hospital.Inside().Query(
            u"INSERT INTO RADIOLOGY..%1 (RequestNum, Interpretation) SELECT RequestNum, 'Of another patient' "
            "FROM STATION..tbNurseCommunicationFile WHERE IDNum = ? AND RevenueID <> ?"_s.arg(table),
            Trial::WithResults, department);
    };
    read(u"tbXRResult"_s, u"XR"_s);
    read(u"tbUlResult"_s, u"US"_s);
    read(u"tbCTResult"_s, u"CT"_s);
    read(u"tbMRIResult"_s, u"MI"_s);
    read(u"tbobulresult"_s, u"WC"_s);
    for (const QString &department : {u"PT"_s, u"NU"_s, u"PA"_s, u"NE"_s}) {
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbReading (RevenueID, RequestNum, FileNum, FormType, Interpretation) "
            "SELECT ?, RequestNum, 'N' + CONVERT(varchar(10), 30000 + RequestNum), 'A', 'Of another patient' "
            "FROM STATION..tbNurseCommunicationFile WHERE IDNum = ? AND RevenueID <> ?"_s,
            department, Trial::WithResults, department);
    }
}

QString Names(const HeartRules &rules, const QString &letter, const QString &variant = {})
{
    QStringList names;
    for (const HeartForm &form : FindHeartRule(rules, letter, variant).forms)
        names.append(form.name);
    return names.join(u' ');
}

}

void TestResults::ShowsAndPrintsEachDepartment()
{
    struct Case {
        QString list, exam, box, reading, view;
        QStringList paper = {};
    };
    const QList<Case> cases{
        {u"mshflexXray"_s,
         u"DECUBITUS"_s,
         u"txtXrayInterp"_s,
         u"Small pleural effusion"_s,
         u"cmdResultX_2"_s,
         {u"X-RAY SECTION"_s, u"IMPRESSION: Small pleural effusion, right."_s, u"Result no.: XR-410040"_s,
          u"Please correlate"_s, u"Alvarado, Renato"_s}},
        {u"mshflexUltra"_s,
         u"GALLBLADDER"_s,
         u"txtUltraInterp"_s,
         u"(normal ≤ 3 mm)"_s,
         u"cmdResultU_2"_s,
         {u"ULTRASOUND SECTION"_s, u"Thickened gallbladder"_s, u"Alvarado, Renato Reyes"_s}},
        {u"mshflexCT"_s,
         u"SINUSES"_s,
         u"txtCTInterp"_s,
         u"Maxillary sinusitis"_s,
         u"cmdCTexit_2"_s,
         {u"C.T. SCAN SECTION"_s, u"Maxillary sinusitis"_s}},
        {u"MSHFlexMRI"_s,
         u"BRAIN"_s,
         u"txtMRIInterp"_s,
         u"MRI OF THE BRAIN"_s,
         u"cmdMRIResult_2"_s,
         {u"MAGNETIC RESONANCE IMAGING"_s, u"MRI OF THE BRAIN"_s, u"no restricted diffusion"_s, u"DEPT Verifier"_s}},
        {u"mshWCResults"_s,
         u"PELVIC"_s,
         u"txtWCInterpretation"_s,
         u"No mass or cyst"_s,
         u"cmdResultWC_1"_s,
         {u"CENTER FOR WOMEN"_s, u"PELVIC ULTRASOUND"_s}},
        {u"mshflexHeart"_s,
         u"DOPPLER"_s,
         {},
         {},
         u"cmdExitResultE_1"_s,
         {u"ECHOCARDIOGRAPHIC REPORT, ADULT"_s, u"Ejection fraction 64 %"_s,
          u"Conclusion Normal chambers and valves"_s}},
        {u"mshflexPT"_s, u"GAIT"_s, u"txtPT_1"_s, u"Weak after bed rest"_s, {}},
        {u"mshflexNuclear"_s, u"THYROID"_s, u"txtNucInterp"_s, u"THYROID SCAN\n\nThe tracer"_s, {}},
        {u"mshflexPulmo"_s,
         u"BLOOD GAS"_s,
         {},
         {},
         u"cmdPulmo_1"_s,
         {u"ARTERIAL BLOOD GAS"_s, u"pH 7.47"_s, u"respiratory alkalosis"_s}},
        {u"mshflexNeuro"_s,
         u"ROUTINE"_s,
         {},
         {},
         u"cmdNeuro_1"_s,
         {u"ELECTROENCEPHALOGRAPHY"_s, u"Background Alpha"_s, u"Normal waking record"_s}},
        {u"mshflexNeuro"_s,
         u"TWO LIMBS"_s,
         {},
         {},
         u"cmdNeuro_1"_s,
         {u"Median, right 4.6 ms 7.1 mV 48 m/s"_s, u"brevis, right Silent Normal Full"_s, u"median neuropathy"_s}},
    };
    Hospital hospital;
    ReadOthersUnderTheSameNumbers(hospital);
    Results page(hospital);
    for (const Case &one : cases) {
        QCOMPARE(page.Open(one.list).Count(), one.list == u"mshflexHeart"_s ? 4 : 2);
        page.Pick(one.list, one.exam);
        if (!one.box.isEmpty())
            QVERIFY2(Reading(page, one.box).contains(one.reading), qPrintable(Reading(page, one.box)));
        QVERIFY(!Reading(page, u"txtXrayInterp"_s).contains(u"another"));
        if (one.view.isEmpty())
            continue;
        ExpectReport(one.paper + QStringList{u"ZAMORA, LUZ"_s, Trial::WithResults},
                     {u"rtf"_s, u"CTNUM"_s, u"TELNO"_s, u"another patient"_s});
        Click(page, one.view);
    }
    QVERIFY(page.List(u"mshflexXray"_s).Text(0, u"Interpretation").startsWith(u"CHEST LATERAL DECUBITUS A layer"));
    QCOMPARE(Stored(hospital,
                    u"SELECT Exam, Sex, ResultNum, TelNum, Remarks, UserID, AdmNum FROM RADIOLOGY..tbRadioResult"_s),
             u"PELVIC ULTRASOUND|Female|CTNUM|TELNO|Remarks|NURSE1|2600040");
}

void TestResults::EverythingFollowsTheOneSelection()
{
    Hospital hospital;
    Results page(hospital);
    QVERIFY(!page.IsEnabled(u"cmdResultX_2"_s));
    page.Pick(u"mshflexXray"_s, u"DECUBITUS"_s);
    QTest::keyClick(&page.List(u"mshflexXray"_s), Qt::Key_Down);
    QVERIFY(Details(page).contains(u"Exam Name|CHEST PA|"));

    // A newer result moves her row down
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (HospNum, IDNum, RevenueID, ItemID, Description, RecordStatus, ProcessDate) VALUES ('410040', '2600040', 'XR', 'RIBS', 'RIBS', 'X', DATEADD(minute, -5, GETDATE()))"_s);
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    Click(page, u"cmdResultX_0"_s);
    QCOMPARE(page.List(u"mshflexXray"_s).CurrentRow(), 2);
    QVERIFY(Reading(page, u"txtXrayInterp"_s).contains(u"Normal chest."));
    ExpectReport({u"Normal chest."_s});
    Click(page, u"cmdResultX_2"_s);
    QCOMPARE(
        Stored(
            hospital,
            u"SELECT PatientName, HospNum, Doctor, Exam, CivilStatus, Sex, RoomID, Radiologist, Address, XrayNum, RadCode "
            "FROM RADIOLOGY..tbRadioResult"_s),
        u"ZAMORA, LUZ AQUINO|410040|Herrera, Monica|CHEST PA|Widowed|F|301|Alvarado, Renato |"
        "120 Sampaguita Street, San Telmo|XR-410040|D001");

    Click(page, u"cmdResultX_0"_s);
    QVERIFY(!page.IsEnabled(u"cmdResultX_2"_s));
    ClickRow(page, u"mshflexXray"_s, 2);
    QVERIFY(page.IsEnabled(u"cmdResultX_2"_s));

    hospital.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET RecordStatus = 'R' WHERE ItemID = 'CHST'"_s);
    Click(page, u"cmdResultX_0"_s);
    QVERIFY(!page.IsEnabled(u"cmdResultX_2"_s) && Reading(page, u"txtXrayInterp"_s).isEmpty()
            && !Details(page).contains(u"CHEST"));
    page.Pick(u"mshflexXray"_s, u"RIBS"_s);
    QVERIFY(Reading(page, u"txtXrayInterp"_s).contains(u"No significant finding."));

    page.Pick(u"mshflexHeart"_s, u"12 LEADS"_s);
    Click(page, u"cmdExitResultE_2"_s);
    QVERIFY(!page.IsEnabled(u"cmdExitResultE_1"_s) && !Details(page).contains(u"LEADS"));
}

void TestResults::StagesAndPrintsEveryValueOfAReading()
{
    Hospital hospital;
    Results page(hospital);
    Station &station = page.Workstation();
    const Patient patient = hospital.Patient(Trial::WithResults);
    page.Pick(u"mshflexCT"_s, u"SINUSES"_s);
    const Row listed = *page.List(u"mshflexCT"_s).Selected();
    const QString date = DateTimeText(listed.Moment(u"TRANS. DATE"));
    const QString control = QString::number(500000 + listed.Integer(u"TRANS. NO"));

    QStringList sent;
    station.database.watch = [&sent](const QString &statement) { sent.append(statement); };
    ExpectReport({u"Date: %1 Result no.: CT-410040 Control no.: %2"_s.arg(date, control)});
    Click(page, u"cmdCTexit_2"_s);
    QCOMPARE(sent.filter(u"DELETE FROM RADIOLOGY..tbRadioResult"_s).size(), 1);
    const Row staged = hospital.Row(u"SELECT * FROM RADIOLOGY..tbRadioResult"_s);
    QCOMPARE(staged.Text(u"Age"), patient.age);
    QCOMPARE(staged.Text(u"TransDate"), date);
    QCOMPARE(staged.Text(u"Interpretation"), listed.Text(u"Interpretation"));
    QCOMPARE(staged.Text(u"ResultNum") + u'|' + staged.Text(u"ControlNum"), u"CT-410040|"_s + control);
    QCOMPARE(staged.Text(u"Remarks"), u"Please correlate clinically.");

    sent.clear();
    QVERIFY(!StageImagingResult(station, patient, Imaging::Mri, {}) && sent.isEmpty());
    station.database.watch = {};
}

void TestResults::OnlyANewVisitGoesBackToTheFirstTab()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::WithResults), nullptr);
    chart.show();
    QVERIFY(QTest::qWaitForWindowActive(&chart));
    auto &pages = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    ClickTab(chart, u"tabSSTab1"_s, 2);
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab2"_s);
    QCOMPARE(tabs.count(), 12);
    Press(chart, Qt::Key_Down);
    QCOMPARE(Find<ListGrid>(chart, u"mshflexXray"_s).CurrentRow(), 0);
    PressAlt(chart, Qt::Key_U);
    ClickRow(chart, u"mshflexUltra"_s, 1);
    Find<ChartPages>(chart, u"tabSSTab1"_s).Read();
    QCOMPARE(tabs.currentIndex(), 1);
    QCOMPARE(Find<ListGrid>(chart, u"mshflexUltra"_s).CurrentRow(), 1);

    ClickTab(chart, u"tabSSTab2"_s, 11);
    auto &glucose = Find<ListGrid>(chart, u"mshCBG"_s);
    const int tested = glucose.Count();
    ClickRow(chart, u"mshCBG"_s, 0);
    hospital.Inside().Query(
        u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, ItemID, Quantity, Amount, RefNum) "
        "VALUES (?, GETDATE(), 'NS', '111', 1, 90, 'CBG004')"_s,
        Trial::WithResults);
    Find<ChartPages>(chart, u"tabSSTab1"_s).Read();    // as behind the window that has charged it
    QCOMPARE(tabs.currentIndex(), 11);
    QCOMPARE(glucose.Count(), tested + 1);
    QCOMPARE(glucose.CurrentRow(), -1);    // or its result would replace that of the former test
    pages.setCurrentIndex(1);
    pages.setCurrentIndex(2);
    QCOMPARE(tabs.currentIndex(), 0);

    ClickTab(chart, u"tabSSTab2"_s, 3);
    auto &laboratory = Find<ListGrid>(chart, u"mshflexLab"_s);
    const int shown = laboratory.Count();
    hospital.Inside().Query(u"INSERT INTO LABORATORY..tbLabLogBook (RequestNum, IDNum, LabExamID, LabExam, ResultDate) "
                            "VALUES (90001, ?, 'CREA', 'CREATININE', GETDATE())"_s,
                            Trial::WithResults);
    pages.setCurrentIndex(1);
    pages.setCurrentIndex(2);
    ClickTab(chart, u"tabSSTab2"_s, 3);
    QCOMPARE(laboratory.Count(), shown + 1);    // what has come meanwhile, while the chart stood open
}

void TestResults::AFailedListSaysSoAndIsReadAgain()
{
    Hospital hospital;
    Results page(hospital);
    FailOn(page.Workstation(), u"Nurse_GetMRI"_s);
    ExpectMessage(u"The server is busy."_s);
    QVERIFY(page.Open(u"MSHFlexMRI"_s).EmptyText().contains(u"could not be read"));
    page.Workstation().database.watch = {};
    page.Open(u"mshflexXray"_s);
    QCOMPARE(page.Open(u"MSHFlexMRI"_s).Count(), 2);
}

void TestResults::EveryReportAsksForTheRightToPrint()
{
    Hospital hospital;
    Results page(hospital, u"STUDENT1"_s);
    for (const auto &[list, view] :
         {std::pair(u"mshflexXray"_s, u"cmdResultX_2"_s), {u"mshflexNeuro"_s, u"cmdNeuro_1"_s}}) {
        page.Open(list);
        ClickRow(page, list, 0);
        ExpectPrintButton(false);
        Click(page, view);
    }
    page.Pick(u"mshflexHeart"_s, u"PACKAGE"_s);
    ExpectPrintButton(false);
    ExpectPrintButton(false);
    Click(page, u"cmdExitResultE_1"_s);
}

void TestResults::ShowsNothingWithoutAKeyOrOfAnotherPatient()
{
    Hospital hospital;
    Results page(hospital);
    page.Pick(u"mshflexPulmo"_s, u"SPIROMETRY"_s);
    Click(page, u"cmdPulmo_1"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbReading SET FileNum = '' WHERE FormType = 'A'"_s);
    page.Pick(u"mshflexNeuro"_s, u"ROUTINE"_s);
    Click(page, u"cmdNeuro_1"_s);

    // Two patients may have a file of the same number. The other one has had a nerve measured, too.
    hospital.Inside().Query(
        u"UPDATE STATION..tbReading SET FileNum = '1' WHERE RevenueID = 'NE'; "
        "UPDATE STATION..tbReadingValue SET Part = 'NCV', Label = 'Sural, left' WHERE Label = 'Photic stimulation'; "
        "UPDATE STATION..tbNurseCommunicationFile SET IDNum = '2600017' WHERE Description LIKE 'ELECTROEN%'"_s);
    page.Open(u"mshflexNeuro"_s);
    Click(page, u"cmdNeuro_0"_s);
    page.Pick(u"mshflexNeuro"_s, u"EMG"_s);
    ExpectReport({u"Mild median neuropathy"_s, u"Slowed across"_s}, {u"Alpha rhythm"_s, u"Sural"_s});
    Click(page, u"cmdNeuro_1"_s);

    page.Pick(u"mshflexHeart"_s, u"12 LEADS"_s);
    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET IDNum = '2600017'"_s);
    ExpectMessage(u"another admission"_s);
    Click(page, u"cmdExitResultE_1"_s);
}

void TestResults::AResultMayStandUnderTheEmergencyVisit()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET OPDIDNum = '2400020B' WHERE IDNum = ?"_s,
                            Trial::WithResults);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbOutPatient SET HospNum = ? WHERE IDNum = '2400020B'"_s,
                            hospital.Patient(Trial::WithResults).hospitalNumber);
    Results page(hospital);
    page.Pick(u"mshflexNeuro"_s, u"EMG"_s);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseCommunicationFile SET IDNum = '2400020B' WHERE RevenueID = 'NE'"_s);
    ExpectReport({u"Mild median neuropathy"_s, u"Slowed across"_s, u"Median, right"_s});
    Click(page, u"cmdNeuro_1"_s);
    page.Pick(u"mshflexHeart"_s, u"12 LEADS"_s);
    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET IDNum = '2400020B'"_s);
    ExpectReport({u"ELECTROCARDIOGRAM"_s});
    Click(page, u"cmdExitResultE_1"_s);
}

void TestResults::ChoosesHeartFormsByHospital()
{
    Settings plain, yof, huql, both;
    yof.SiteCode = u"YOF"_s;
    huql.SiteCode = both.SiteCode = u"HUQL"_s;
    both.CardioUseYOFFormat = true;
    QCOMPARE(Names(HeartRulesOfTab(plain), u"A"_s, u"B"_s), u"Exam_2DEcho_Pedia");
    QCOMPARE(Names(HeartRulesOfTab(plain), u"A"_s) + Names(HeartRulesOfTab(plain), u"V"_s)
                 + Names(HeartRulesOfTab(plain), u"i"_s),
             u"");
    QCOMPARE(Names(HeartRulesOfTab(yof), u"G"_s), u"ResultECG");
    QCOMPARE(Names(HeartRulesOfTab(huql), u"A"_s, u"B"_s), u"Exam_2DEcho_Adult");
    QCOMPARE(Names(HeartRulesOfTab(huql), u"C"_s), u"Carotid Carotid2");
    QCOMPARE(Names(HeartRulesOfTab(both), u"C"_s), u"ExerciseStressEcho");
    QCOMPARE(Names(HeartRulesOfTab(both), u"F"_s), u"Carotid Carotid2");
    QCOMPARE(Names(HeartRulesOfCombinedList(both), u"G"_s), u"RenalArtery1");
    QCOMPARE(Names(HeartRulesOfCombinedList(both), u"F"_s), u"Carotid");
    QCOMPARE(Names(HeartRulesOfPackages(yof), u"N"_s) + Names(HeartRulesOfPackages(yof), u"T"_s), u"ExamTreadmill");

    HeartRules all = HeartRulesOfTab(both) + HeartRulesOfCombinedList(huql) + HeartRulesOfLogBook();
    for (const ExerciseProtocol &protocol : ExerciseProtocols())
        all.append({{}, {protocol.form}});
    for (const HeartRule &rule : all) {
        for (const HeartForm &form : rule.forms) {
            QFile paper(qApp->applicationDirPath() + u"/Reports/%1.html"_s.arg(form.name));
            QVERIFY2(paper.open(QFile::ReadOnly), qPrintable(form.name));
            if (rule.forms.size() > 1)
                QVERIFY2(paper.readAll().contains("<h1>" + form.heading.toUtf8() + "</h1>"), qPrintable(form.name));
        }
    }
}

void TestResults::ShowsHeartFormsInTurn()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE CARDIO..tbHrtLogBook SET FormType = CASE ItemID WHEN 'TMT' THEN 'P' ELSE 'D' END WHERE ItemID IN ('TMT', '2DDP')"_s);
    std::optional<Results> page(std::in_place, hospital);
    const auto view = [&](const QString &exam) {
        page->Pick(u"mshflexHeart"_s, exam);
        Click(*page, u"cmdExitResultE_1"_s);
    };
    ExpectReport({u"ELECTROCARDIOGRAM"_s, u"Rhythm Sinus"_s});
    ExpectReport({u"ECHOCARDIOGRAPHY, PLAIN"_s});
    view(u"PACKAGE"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_HS_Result_PackageExams @IDNum varchar(10), @RequestNum varchar(12) AS "
        "SELECT 'I' AS NsFormType, 'gone' AS RequestNum UNION ALL "
        "SELECT FormType, RequestNum FROM CARDIO..tbHrtLogBook WHERE PackageNum = @RequestNum AND FormType = 'I'"_s,
        u"STATION"_s);
    ExpectMessage(u"This result is not available."_s);
    ExpectReport({u"ELECTROCARDIOGRAM"_s});
    view(u"PACKAGE"_s);
    const Row echo = hospital.Row(u"SELECT * FROM CARDIO..tbHrtLogBook WHERE ItemID = '2DDP'"_s);
    ExpectReport({u"Request no.: %1 Requested: %2 Result: %3"_s.arg(echo.Text(u"RequestNum"),
                                                                    DateTimeText(echo.Moment(u"RequestDate")),
                                                                    DateTimeText(echo.Moment(u"ResultDate"))),
                  u"Ejection fraction"_s, u"Alvarado, Renato Reyes Cardiologist"_s,
                  u"Sheet 1 of 2. The other one: ARTERIAL DUPLEX SCAN, LOWER EXTREMITIES"_s, u"Normal chambers"_s});
    ExpectReport(
        {u"ARTERIAL DUPLEX SCAN, LOWER"_s, u"Sheet 2 of 2. The other one: ARTERIAL EVALUATION"_s, u"Normal chambers"_s},
        {u"Ejection fraction"_s});
    view(u"DOPPLER"_s);

    hospital.SetSite(Site::YOF);
    page.emplace(hospital);
    ExpectReport({u"EXERCISE TESTING (BRUCE)"_s});
    view(u"TREADMILL"_s);
    hospital.Inside().Query(
        u"UPDATE CARDIO..tbHrtLogBook SET FormType = 'V', Conclusion = 'Acute deep vein thrombosis' WHERE ItemID = '2DDP'"_s);
    Click(*page, u"cmdExitResultE_2"_s);
    ExpectReport({u"VENOUS EXAMINATION"_s, u"The other one: ARTERIAL EVALUATION"_s, u"Acute deep vein thrombosis"_s});
    ExpectReport({u"ARTERIAL EVALUATION"_s, u"The other one: VENOUS EXAMINATION"_s, u"Acute deep vein thrombosis"_s});
    view(u"DOPPLER"_s);
    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET FormType = 'D' WHERE ItemID = '2DDP'"_s);
    hospital.Inside().Query(u"DELETE FROM CARDIO..tbHrt_ExamStressTestResult"_s);
    ExpectMessage(u"Protocol not found."_s);
    view(u"TREADMILL"_s);
    FailOn(page->Workstation(), u"Protocol"_s);
    ExpectMessage(u"The server is busy."_s);
    view(u"TREADMILL"_s);
    QVERIFY(page->IsEnabled(u"cmdExitResultE_1"_s));

    hospital.SetSite(Site::QRHC);
    page.emplace(hospital);
    ExpectReport({u"ELECTROCARDIOGRAM"_s, u"DOPPLER"_s});
    view(u"DOPPLER"_s);
    page->Pick(u"mshflexPulmo"_s, u"BLOOD GAS"_s);
    ExpectReport({u"pH 7.47 7.35 - 7.45"_s, u"Printed by"_s});
    Click(*page, u"cmdPulmo_1"_s);
}

void TestResults::ADoubleClickStagesAHeartReading()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE CARDIO..tbHrtLogBook SET EchoClassification = 'B', ResultDate = '2026-01-02 15:04:05'"_s);
    Results page(hospital);
    for (int row = 0; row < page.Open(u"mshflexHeart"_s).Count(); ++row)
        Choose(page, u"mshflexHeart"_s, row);
    QCOMPARE(
        Stored(hospital,
               u"SELECT Rhythm, Atrial, Ventric, PWave, PRInterval, QRS, STSegment, TWave, QTInterval, Interpretation, "
               "PatientName, IDNum, RoomID, Doctor, Cardiologist, ResidentID, BP, WT FROM STATION..tbNurseECGReport"_s),
        u"Sinus |78/min |77/min |Upright |0.16 s |0.08 s |Isoelectric |Normal |0.38 s |Normal sinus rhythm. |"
        "ZAMORA, LUZ AQUINO|2600040|301|Herrera, Monica|Alvarado, Renato Reyes| |110/70 | ");
    QCOMPARE(
        Stored(
            hospital,
            u"SELECT RoomID, Sex, Doctor, Height, LEFT(Result, 8), Cardiologist, IDNum FROM STATION..tbNursePulmoReport"_s),
        u"301|F|Herrera, Monica|162 cm |Negative|Alvarado, Renato Reyes|2600040");
    const QString age = hospital.Patient(Trial::WithResults).age;
    QCOMPARE(hospital.Value(u"SELECT ResultDate + Age FROM STATION..tbNurseECGReport"_s),
             u"01/02/2026 03:04:05 PM"_s + age);
    QCOMPARE(hospital.Value(u"SELECT ResultDate + Classification + Age FROM STATION..tbNursePulmoReport"_s),
             u"01/02/2026 03:04:05 PMB"_s + age);
}

void TestResults::OneListOpensEachResultByItsDepartment()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET ResultsOnePlace = 1"_s);
    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET FormType = 'J' WHERE ItemID = 'TMT'"_s);
    hospital.Set(u"DisableLabPrintResult"_s, u"1"_s);
    Results page(hospital, u"STUDENT1"_s);
    const auto view = [&](const QString &exam) {
        page.Pick(u"mshResults"_s, exam);
        Click(page, u"cmdViewRes"_s);
    };
    const Row request = hospital.Row(
        u"SELECT RequestDate FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'GBDR' AND IDNum = ?"_s,
        Trial::WithResults);
    ExpectReport({u"ULTRASOUND SECTION"_s, u"Thickened"_s, u"Date: "_s + DateTimeText(request.Moment(0))});
    view(u"GALLBLADDER"_s);
    ExpectReport({u"Sodium 138"_s, u"LB60132"_s}, {u"Potassium"_s});
    view(u"SODIUM"_s);
    ExpectReport({u"HEMODYNAMIC"_s, u"Attending doctor: Herrera, Monica Cardiologist: Alvarado, Renato Reyes"_s});
    view(u"TREADMILL"_s);
    ExpectReport({u"ADULT"_s});
    view(u"DOPPLER"_s);
    view(u"MRI OF"_s);
    hospital.SetSite(Site::QRHC);    // whose log book's table has neither this letter nor a package
    ExpectReport({u"HEMODYNAMIC"_s});
    view(u"TREADMILL"_s);
    ExpectReport({u"ELECTROCARDIOGRAM"_s});
    ExpectReport({u"ADULT"_s});
    view(u"PACKAGE"_s);
    hospital.SetSite({});
    for (const QString &exam : {u"SINUSES"_s, u"SODIUM"_s}) {
        page.Pick(u"mshResults"_s, exam);
        ExpectPrintButton(true);
        Choose(page, u"mshResults"_s, page.List(u"mshResults"_s).CurrentRow());
    }
    hospital.Inside().Define(
        u"CREATE PROCEDURE Nurse_GetResults @IDNum varchar(10) AS SELECT RequestNum, Exam, RequestDate, ResultDate, "
        "LastName, FirstName, MiddleName, RevenueID FROM STATION..Quorvin_AnsweredRequests WHERE IDNum = @IDNum"_s,
        u"STATION"_s);
    page.ReloadFirstList();
    ExpectReport({u"HEMODYNAMIC"_s});
    view(u"TREADMILL"_s);
    FailOn(page.Workstation(), u"FormType"_s);
    ExpectMessage(u"The server is busy."_s);
    view(u"PACKAGE"_s);
}

void TestResults::ShowsAnExerciseTestByThePickedProtocol()
{
    Hospital hospital;
    frmHSExerciseProtocol window(hospital.Station(),
                                 hospital.Value(u"SELECT RequestNum FROM CARDIO..tbHrtLogBook WHERE ItemID = 'TMT'"_s),
                                 nullptr);
    window.show();
    QVERIFY(QTest::qWaitForWindowActive(&window));
    ExpectMessage(u"Please select protocol to use."_s);
    Click(window, u"cmdView"_s);
    QTest::mouseClick(Find(window, u"optProtocol_3"_s), Qt::LeftButton, {}, {8, 8});
    ExpectReport({u"(NAUGHTON)"_s, u"ZAMORA"_s, u"Duration 9 min"_s});
    Click(window, u"cmdView"_s);
    QVERIFY(!window.isVisible());
}

QTEST_MAIN(TestResults)
#include "TestResults.moc"
