#include "Results.h"
#include "SignAs.h"
#include "Tabs.h"
#include "history/frmDischargeViewing.h"

#include <QCheckBox>
#include <QPlainTextEdit>

// The viewer of a past admission
class TestPastAdmission : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ShowsAndPrintsEverythingAndChangesNothing();
    void TheHeaderIsOfThisAdmissionOrVisit();
    void AnUnknownAdmissionIsReadByItsNumbers();
    void NoAllergyGoesUnseen();
    void TwoLaboratorySectionsHaveNoColour();
    void ListsAreReadAtEachSwitchAndXraysAfterEachWindow();
    void CorrectionsByOthersReachHeaderPagesAndPrints();
    void AFailedReadIsTold();
    void ChoosesHeartFormsByHospital();
    void AtQrhcTheLogBookChoosesTheHeartForm();
    void MissingHeartColumnsStayEmpty();
    void OnlyReadingsOfPicturesAskForTheRightToPrint();
    void WhereNursesDoNotPrintOnlyTheMriKeepsItsView();
};

namespace {

const QString past = u"2600185"_s, person = u"410185"_s, name = u"MONTEMAYOR, AURORA SALCEDO"_s;
const QString xrays = u"mshflexXray"_s, lab = u"mshflexLab"_s, heart = u"mshflexHeart"_s;
enum Page { ResultsTab, ProfileTab, SummaryTab };

struct Viewer : frmDischargeViewing {
    explicit Viewer(Hospital &hospital, const QString &admission = past)
        : frmDischargeViewing(hospital.Station(), admission, person, nullptr)
    {
        show();
        QTest::qWait(1);
    }

    Station &Workstation() { return m_station; }
    ListGrid &List(const QString &list) { return Find<ListGrid>(*this, list); }
    bool IsTicked(const QString &box) { return Find<QCheckBox>(*this, box).isChecked(); }

    void GoTo(Page page) { ClickTab(*this, u"tabSSTab1"_s, page); }

    ListGrid &Open(const QString &list)
    {
        ClickTab(*this, u"tabSSTab2"_s, Find<QTabWidget>(*this, u"tabSSTab2"_s).indexOf(List(list).parentWidget()));
        return List(list);
    }

    void Print(const QString &button, const QStringList &paper, Where where = Where::current())
    {
        ExpectReport(paper, {}, where);
        Click(*this, button, where);
        QTest::qWait(1);
    }

    QString Header()
    {
        QStringList values;
        for (const char16_t *box : {u"Patient", u"Id", u"Pno", u"Dob", u"Age", u"DateAdmitted", u"Sex", u"PxAccount",
                                    u"Doctor2", u"Status", u"Wt", u"Ht", u"BloodType", u"Diagnosis", u"Room"})
            values.append(TextOf(*this, u"txt%1"_s.arg(box)));
        return values.join(u'|');
    }
};

QString Names(const HeartRules &rules, const QString &letter, const QString &variant = {}, const QString &reader = {})
{
    QStringList names;
    for (const HeartForm &form : FindHeartRule(rules, letter, variant, reader).forms)
        names.append(form.name);
    return names.join(u' ');
}

}

void TestPastAdmission::ShowsAndPrintsEverythingAndChangesNothing()
{
    Hospital hospital;
    hospital.SetSite(Site::TYV);
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET ResultsOnePlace = 1"_s);
    hospital.Set(u"HistoricalUseLabFormat"_s, u"1"_s);
    const QByteArray before = hospital.Fingerprint();
    Viewer viewer(hospital);
    QCOMPARE(Find<QTabWidget>(viewer, u"tabSSTab2"_s).count(), 7);

    // The older of each department's two results
    const QList<QStringList> cases{
        {xrays, u"cmdResultX_2"_s, u"Small pleural effusion"_s},
        {u"mshflexUltra"_s, u"cmdResultU_2"_s, u"WHOLE ABDOMEN"_s},
        {u"mshflexCT"_s, u"cmdCTexit_2"_s, u"BRAIN, PLAIN"_s},
        {heart, u"cmdExitResultE_1"_s, u"Normal sinus rhythm"_s},
        {u"mshflexPulmo"_s, u"cmdPulmo_1"_s, u"pH 7.47"_s},
        {u"MSHFlexMRI"_s, u"cmdMRIResult_2"_s, u"MRI OF THE BRAIN"_s},
    };
    for (const QStringList &each : cases) {
        QCOMPARE(viewer.Open(each[0]).Count(), 2);
        ClickRow(viewer, each[0], 1);
        viewer.Print(each[1], {name, past, each[2]});
    }
    viewer.Open(heart);
    Choose(viewer, heart, 1);
    QCOMPARE(hospital.Value(u"SELECT IDNum FROM STATION..tbNurseECGReport"_s), past);
    ClickRow(viewer, heart, 0);
    ExpectReport({name, u"Normal sinus rhythm"_s});
    viewer.Print(u"cmdExitResultE_1"_s, {name, u"ECHOCARDIOGRAPHIC REPORT, ADULT"_s});

    viewer.Open(lab);
    ClickRow(viewer, lab, 1);
    SignAs(u"NURSE2"_s);
    viewer.Print(u"cmdLabView_0"_s, {name, u"Platelet count"_s});
    QCOMPARE(hospital.Row(u"SELECT * FROM STATION..TBVIEWRESULTHISTORY"_s).Text(6), past);
    Click(viewer, u"cmdTabular"_s);
    ClickRow(viewer, u"mshflexLabTabular"_s, 1);    // no question for a graph
    WhenAsked<frmReportViewer>([](QWidget &report) {
        QCOMPARE(report.windowTitle(), u"LABORATORY Result");
        CheckPaper(PaperText(report), {name, past, u"Blood type: B+"_s, u"Platelet count"_s, u"Potassium"_s});
        report.close();
    });
    Click(viewer, u"cmdPrintTab"_s);

    viewer.GoTo(ProfileTab);
    viewer.Print(u"cmdPrintPhysicalExam"_s, {name, u"crackles on both bases"_s});
    viewer.Print(u"cmdViewSummary"_s, {name, past, u"HYPERTENSIVE HEART DISEASE"_s});
    viewer.GoTo(SummaryTab);
    QCOMPARE(TextOf(viewer, u"lblClinHEad_16"_s), u"MONTEMAYOR, ERNESTO");
    Click(viewer, u"cmdClinical_0"_s);
    QVERIFY(TextOf(viewer, u"rtbClinical"_s).contains(u"Maxillary sinusitis"));
    ClickRow(viewer, u"mshflexClin"_s, 1);
    viewer.Print(u"cmdClinicalPrint"_s, {u"2500185B"_s, u"ACUTE BRONCHITIS"_s, u"Normal chest"_s});
    viewer.GoTo(ProfileTab);
    viewer.GoTo(SummaryTab);
    QCOMPARE(TextOf(viewer, u"rtbClinical"_s), u"");

    hospital.Inside().Query(u"DELETE FROM RADIOLOGY..tbRadioResult; DELETE FROM STATION..tbNurseECGReport; "
                            "DELETE FROM STATION..TBVIEWRESULTHISTORY"_s);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestPastAdmission::TheHeaderIsOfThisAdmissionOrVisit()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AdmDate = '20210313 14:05:09' WHERE IDNum = ?"_s,
                            past);
    const QString doctor = hospital.Patient(past).attendingDoctor1.CompleteName;
    QCOMPARE(Viewer(hospital).Header(),
             name
                 + u"|2600185|410185|03/14/1961|59 yr/s|03/13/2021 02:05:09 PM|F|"
                   "Lakan Shipping Lines|%1|Married|63|157|B+|CONGESTIVE HEART FAILURE|309"_s.arg(doctor));

    // A visit has no height and weight, and this nurse no right to results or profile
    hospital.Inside().Query(u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|30'"_s);
    Viewer visit(hospital, u"2500185B"_s);
    QVERIFY(visit.Header().endsWith(u"|Married|||B+|ACUTE BRONCHITIS|ER/OPD"));
    QCOMPARE(visit.List(xrays).Count(), 1);
    visit.GoTo(ProfileTab);
    QCOMPARE(TextOf(visit, u"txtChiefComplaints"_s), u"COUGH AT NIGHT");
    visit.GoTo(SummaryTab);
    QCOMPARE(visit.List(u"mshflexClin"_s).Count(), 3);
    Viewer first(hospital);
    first.GoTo(SummaryTab);
    QCOMPARE(first.List(u"mshflexClin"_s).Count(), 1);    // not those that came after it
}

void TestPastAdmission::AnUnknownAdmissionIsReadByItsNumbers()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbMaster WHERE HospNum = ?"_s, person);
    Viewer viewer(hospital);
    QCOMPARE(viewer.Header(), u"|2600185|410185||||||||||||");
    viewer.Open(lab);
    ClickRow(viewer, lab, 1);
    viewer.Print(u"cmdLabView_1"_s, {past, person, u"Platelet count"_s});
    viewer.GoTo(ProfileTab);
    QCOMPARE(TextOf(viewer, u"txtThorax"_s), u"crackles on both bases");
    QVERIFY(viewer.IsTicked(u"chkAllergy_2"_s));
    viewer.Print(u"cmdPrintPhysicalExam"_s, {past, u"crackles on both bases"_s});
    viewer.GoTo(SummaryTab);
    QCOMPARE(viewer.List(u"mshflexClin"_s).Count(), 3);
    QCOMPARE(TextOf(viewer, u"lblClinHEad_9"_s), u"");
}

void TestPastAdmission::NoAllergyGoesUnseen()
{
    Hospital hospital;
    hospital.Set(u"NurseUseCourseWardTable"_s, u"1"_s);
    hospital.SetSite(Site::TOLBX);    // whose chart has no course in the ward
    hospital.Inside().Query(u"UPDATE STATION..tbNurseProfile SET PH1 = ' 2', PH3 = '99' WHERE IDNum = ?"_s, past);
    Viewer viewer(hospital);
    viewer.GoTo(ProfileTab);
    QStringList ticked;
    for (const QCheckBox *box : viewer.findChildren<QCheckBox *>()) {
        QVERIFY(!box->isEnabled());
        if (box->isChecked())
            ticked.append(box->text());
    }
    QCOMPARE(ticked.join(u'|'), u"Shrimps|Penicillin|House Dust|Whooping Cough|Asthma|Heart Disease");
    QCOMPARE(TextOf(viewer, u"txtAllergyOthers"_s), u"Allergy codes: LX\nSULFA DRUGS");
    QCOMPARE(TextOf(viewer, u"txtPastHistory"_s), u"HYSTERECTOMY 2009");
    ClickTab(viewer, u"tabPatientProfile"_s, 2);
    QVERIFY(Find(viewer, u"txtCourseWard"_s)->isVisible());
    QVERIFY(TextOf(viewer, u"txtCourseWard"_s).startsWith(u"Diuretics"));
    QVERIFY(!Find(viewer, u"cmdUpdate"_s)->isVisible() && !Find(viewer, u"cmdSaveprofile"_s)->isVisible());
    for (const QPlainTextEdit *text : viewer.findChildren<QPlainTextEdit *>())
        QVERIFY(text->isReadOnly());
}

void TestPastAdmission::TwoLaboratorySectionsHaveNoColour()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE Quorvin_GetResults @IDNum varchar(10), @Type varchar(1) AS "
        "SELECT '1' AS RequestNum, '' AS Resultdate, '' AS LabExamID, '' AS LabExam, '' AS Reference, s.SectionName "
        "FROM (SELECT 'BLOOD CHEMISTRY' AS SectionName UNION ALL SELECT 'CLINICAL CHEMISTRY ' "
        "UNION ALL SELECT 'MICBIOLOGY' UNION ALL SELECT 'MICROBIOLOGY') s WHERE @Type = '4'"_s,
        u"STATION"_s);
    Viewer viewer(hospital);
    ListGrid &list = viewer.Open(lab);
    QList<QColor> colors;
    for (int row = 0; row < list.Count(); ++row)
        colors.append(list.model()->index(row, 0).data(Qt::BackgroundRole).value<QColor>());
    QCOMPARE(colors, QList({QColor(255, 192, 192), QColor(), QColor(128, 255, 128), QColor()}));
}

void TestPastAdmission::ListsAreReadAtEachSwitchAndXraysAfterEachWindow()
{
    Hospital hospital;
    Viewer viewer(hospital);
    QCOMPARE(viewer.focusWidget(), &viewer.List(xrays));
    QVERIFY(!Find(viewer, u"cmdResultX_2"_s)->isEnabled());
    ClickRow(viewer, xrays, 1);
    QCOMPARE(viewer.Open(lab).Count(), 2);
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabLogBook WHERE IDNum = ? AND LabExamID = 'K'"_s, past);
    viewer.GoTo(ProfileTab);
    viewer.GoTo(ResultsTab);
    QVERIFY(viewer.List(lab).isVisible());
    QCOMPARE(viewer.List(lab).Count(), 2);
    QCOMPARE(viewer.Open(xrays).CurrentRow(), 1);
    QCOMPARE(viewer.Open(lab).Count(), 1);

    viewer.Open(u"mshflexCT"_s);
    ClickRow(viewer, u"mshflexCT"_s, 0);
    viewer.Print(u"cmdCTexit_2"_s, {u"Maxillary sinusitis"_s});
    QVERIFY(TextOf(viewer, u"txtCTInterp"_s).contains(u"Maxillary sinusitis"));
    QCOMPARE(viewer.Open(xrays).CurrentRow(), -1);
    QVERIFY(TextOf(viewer, u"txtXrayInterp"_s).isEmpty() && !Find(viewer, u"cmdResultX_2"_s)->isEnabled());
}

void TestPastAdmission::CorrectionsByOthersReachHeaderPagesAndPrints()
{
    Hospital hospital;
    Viewer viewer(hospital);
    viewer.GoTo(ProfileTab);
    viewer.GoTo(ResultsTab);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET FirstName = 'AURELIA' WHERE HospNum = '410185'; "
                            "UPDATE STATION..tbNurseProfile SET PEthorax = 'clear' WHERE HospNum = '410185'"_s);
    viewer.GoTo(ProfileTab);
    QCOMPARE(TextOf(viewer, u"txtThorax"_s), u"clear");
    viewer.Print(u"cmdPrintPhysicalExam"_s, {past});
    QCOMPARE(TextOf(viewer, u"txtPatient"_s), u"MONTEMAYOR, AURELIA SALCEDO");
    viewer.Print(u"cmdPrintPhysicalExam"_s, {u"MONTEMAYOR, AURELIA SALCEDO"_s});
}

void TestPastAdmission::AFailedReadIsTold()
{
    Hospital hospital;
    FailOn(hospital.Station(), u"Quorvin_GetResults"_s);
    ExpectMessage(u"The server is busy."_s);
    Viewer viewer(hospital);
    QVERIFY(viewer.List(xrays).EmptyText().contains(u"could not be read"));
    QCOMPARE(viewer.Open(heart).Count(), 2);

    FailOn(viewer.Workstation(), u"Quorvin_GetConfinements"_s);
    ExpectMessage(u"The server is busy."_s);
    viewer.GoTo(SummaryTab);
    QVERIFY(viewer.List(u"mshflexClin"_s).EmptyText().contains(u"could not be read"));
    viewer.GoTo(ResultsTab);
    QVERIFY(viewer.List(heart).isVisible());
}

void TestPastAdmission::ChoosesHeartFormsByHospital()
{
    Hospital hospital;
    Settings &settings = hospital.Station().settings;
    settings.CardioUseYOFFormat = true;
    QCOMPARE(Names(HeartRulesOfPastAdmissions(settings), u"F"_s), u"Holter");
    hospital.SetSite(Site::HUQL);
    const HeartRules huql = HeartRulesOfPastAdmissions(settings);
    QCOMPARE(Names(huql, u"A"_s, u"B"_s), u"Exam_2DEcho_Pedia");
    QCOMPARE(Names(huql, u"B"_s) + u'|' + Names(huql, u"F"_s) + u'|' + Names(huql, u"L"_s),
             u"BrachialIndex|Carotid|VenousLower"_s);
    QCOMPARE(Names(huql, u"G"_s, {}, u"D12"_s), u"RenalArtery1");

    // The list's reader reaches the rule, and no second carotid form follows in a package
    hospital.Inside().Query(
        u"UPDATE CARDIO..tbHrtLogBook SET FormType = CASE WHEN PackageNum IS NULL THEN 'G' ELSE 'C' END, "
        "ReaderID = 'D11' WHERE IDNum = ? AND ItemID = 'ECG'"_s,
        past);
    Viewer viewer(hospital);
    viewer.Open(heart);
    ClickRow(viewer, heart, 1);
    ExpectReport({u"RENAL ARTERY DUPLEX SCAN"_s}, {u"SCAN REPORT"_s});
    Click(viewer, u"cmdExitResultE_1"_s);
    ClickRow(viewer, heart, 0);
    ExpectReport({u"CAROTID"_s});
    viewer.Print(u"cmdExitResultE_1"_s, {u"ECHOCARDIOGRAPHIC REPORT, ADULT"_s});
}

void TestPastAdmission::AtQrhcTheLogBookChoosesTheHeartForm()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET FormType = 'D' "
                            "WHERE IDNum = ? AND ItemID = 'ECG' AND PackageNum IS NULL"_s,
                            past);
    Viewer viewer(hospital);
    QCOMPARE(viewer.Open(heart).Text(1, u"ReaderID"), u"E");
    ClickRow(viewer, heart, 1);
    WhenAsked<frmReportViewer>([](QWidget &report) {
        QCOMPARE(report.windowTitle(), u"ELECTROCARDIOGRAM");    // by the log book's table
        report.close();
    });
    Click(viewer, u"cmdExitResultE_1"_s);

    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET FormType = 'T' WHERE FormType = 'D'"_s);
    Click(viewer, u"cmdExitResultE_2"_s);
    ClickRow(viewer, heart, 1);    // a letter that this table does not know
    viewer.Print(u"cmdExitResultE_1"_s, {name, u"TREADMILL"_s});

    ClickRow(viewer, heart, 0);    // a package, for which it has no form either
    ExpectReport({name, u"Normal sinus rhythm"_s});
    viewer.Print(u"cmdExitResultE_1"_s, {name, u"ECHOCARDIOGRAPHIC REPORT, ADULT"_s});

    viewer.Open(u"mshflexPulmo"_s);
    ClickRow(viewer, u"mshflexPulmo"_s, 0);
    Click(viewer, u"cmdPulmo_1"_s);    // a spirometry has no form
}

void TestPastAdmission::MissingHeartColumnsStayEmpty()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    hospital.Inside().Query(u"UPDATE CARDIO..tbHrtLogBook SET FormType = 'D' WHERE ItemID = 'ECG'"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE Nurse_GetHrt @IDNum varchar(10) AS SELECT RequestNum AS [Request No.], "
        "'ECG' AS [EXAMINATION NAME], '' AS [TRANS. DATE], '' AS [RESULT DATE], '' AS Form, '' AS [ATTN. DOCTOR], '' AS CARDIOLOGIST "
        "FROM CARDIO..tbHrtLogBook WHERE IDNum = @IDNum AND ItemID = 'ECG' AND PackageNum IS NULL"_s,
        u"STATION"_s);
    Viewer viewer(hospital);
    QCOMPARE(viewer.Open(heart).Count(), 1);
    QCOMPARE(viewer.List(heart).Text(0, u"ReaderID"), u"");
    Choose(viewer, heart, 0);
    viewer.Print(u"cmdExitResultE_1"_s, {name, u"Normal sinus rhythm"_s});    // not taken for a package
}

void TestPastAdmission::OnlyReadingsOfPicturesAskForTheRightToPrint()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|30'"_s);
    hospital.Set(u"DisableLabPrintResult"_s, u"1"_s);
    hospital.Set(u"NurseEnableLabPrintTagging"_s, u"1"_s);
    Viewer viewer(hospital);
    for (const auto &[list, button, asksRight] : {std::tuple(xrays, u"cmdResultX_2"_s, true),
                                                  {u"MSHFlexMRI"_s, u"cmdMRIResult_2"_s, true},
                                                  {heart, u"cmdExitResultE_1"_s, false},
                                                  {u"mshflexPulmo"_s, u"cmdPulmo_1"_s, false}}) {
        viewer.Open(list);
        ClickRow(viewer, list, 1);
        ExpectPrintButton(!asksRight);
        Click(viewer, button);
    }
    viewer.Open(lab);
    Click(viewer, u"cmdTabular"_s);
    ExpectPrintButton(true);
    Click(viewer, u"cmdPrintTab"_s);

    const QByteArray before = hospital.Fingerprint();
    Printer printer;
    Click(viewer, u"cmdTabular"_s);
    ClickRow(viewer, lab, 0);
    ExpectPrintButton(true, true);
    Click(viewer, u"cmdLabView_0"_s);
    QCOMPARE(printer.printed.size(), 1);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestPastAdmission::WhereNursesDoNotPrintOnlyTheMriKeepsItsView()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET IsNursePrint = 0"_s);
    const Viewer viewer(hospital);
    for (const QString &view : {u"cmdResultX_2"_s, u"cmdResultU_2"_s, u"cmdCTexit_2"_s})
        QVERIFY(!viewer.findChild<QWidget *>(view));
    QVERIFY(viewer.findChild<QWidget *>(u"cmdMRIResult_2"_s));
}

QTEST_MAIN(TestPastAdmission)
#include "TestPastAdmission.moc"
