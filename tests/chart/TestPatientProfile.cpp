#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/profile/PatientProfilePage.h"
#include "chart/profile/ToggleFindingText.h"

#include <QCheckBox>
#include <QPlainTextEdit>
#include <QTest>

class TestPatientProfile : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void TogglesFindings_data();
    void TogglesFindings();
    void SavesWhatWasTyped();
    void WordsGoFromTextToText();
    void KeepsWhatOthersRecorded();
    void TicksWhatOthersRecorded();
    void RefusesCodesWithoutRoom();
    void AFailedLoadIsNoEmptyRecord();
    void SaysWhatWasNotStored();
    void KeepsTheCourseFromBeforeItsTable();
    void KeepsTypingUntilAsked();
    void PrintsWhatIsStored();
    void AChangeCanBeTakenBackAfterHalfASave();
    void OverwritesNoTextThatWasChangedMeanwhile();
    void AHistoryThatBeginsLaterHidesNoText();
};

namespace {

const QString success = u"Patient profile successfully updated."_s;

std::unique_ptr<PatientProfilePage> OpenPage(Hospital &hospital, const QString &admission)
{
    auto page = std::make_unique<PatientProfilePage>(hospital.Station(), hospital.Patient(admission),
                                                     ChartPage::Editable, nullptr);
    page->Load();
    return page;
}

void Save(QWidget &page)
{
    SignAs(u"NURSE2"_s);
    Click(page, u"cmdSaveprofile"_s);
}

QString Codes(Hospital &hospital, const QString &columns, const QString &table, const QString &where)
{
    return Stored(hospital, u"SELECT %1 FROM %2 WHERE %3"_s.arg(columns, table, where));
}

bool IsTicked(QWidget &page, const QString &box)
{
    return Find<QCheckBox>(page, box).isChecked();
}

}

void TestPatientProfile::TogglesFindings_data()
{
    QTest::addColumn<QString>("text");
    QTest::addColumn<QString>("finding");
    QTest::addColumn<bool>("isTicked");
    QTest::addColumn<QString>("result");
    QTest::addRow("first") << u""_s << u"soft"_s << true << u"soft"_s;
    QTest::addRow("second") << u"tender"_s << u"soft"_s << true << u"tender, soft"_s;
    QTest::addRow("again moves to the end") << u"soft, flabby"_s << u"soft"_s << true << u"flabby, soft"_s;
    QTest::addRow("off at the start") << u"soft, flabby"_s << u"soft"_s << false << u"flabby"_s;
    QTest::addRow("off at the end") << u"soft, flabby"_s << u"flabby"_s << false << u"soft"_s;
    QTest::addRow("the last one") << u"soft "_s << u"soft"_s << false << u""_s;
    QTest::addRow("part of another word") << u"warmth, warm"_s << u"warm"_s << false << u"warmth"_s;
    QTest::addRow("off with its words") << u"warm, Lesions on both shins"_s << u"Lesions"_s << false << u"warm"_s;
    QTest::addRow("off beside her own words") << u"warm hands, warm"_s << u"warm"_s << false << u"warm hands"_s;
    QTest::addRow("part of a typed finding")
        << u"tender, soft abdomen"_s << u"soft"_s << true << u"tender, soft abdomen, soft"_s;
}

void TestPatientProfile::TogglesFindings()
{
    QFETCH(QString, text);
    QFETCH(QString, finding);
    QFETCH(bool, isTicked);
    QTEST(ToggleFindingText(text, finding, isTicked), "result");
}

void TestPatientProfile::SavesWhatWasTyped()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseProfile WHERE IDNum = ?"_s, Trial::ForDischarge);
    const auto page = OpenPage(hospital, Trial::ForDischarge);
    QVERIFY(!page->findChild<QWidget *>(u"chkPH_0"_s)->isEnabled());
    Click(*page, u"cmdUpdate"_s);
    QVERIFY(!page->HasUnsavedText());

    for (const QString &box : {u"chkPH_17"_s, u"chkPH_0"_s, u"chkPH_2"_s, u"chkPH_3"_s, u"chkAllergy_10"_s,
                               u"chkAllergy_7"_s, u"chkPSH_1"_s, u"chkFH_7"_s})
        Click(*page, box);
    ExpectMessage(u"You may only choose four(4) items."_s);
    Click(*page, u"chkPH_11"_s);
    QVERIFY(!IsTicked(*page, u"chkPH_11"_s));
    Type(*page, u"txtAllergyOthers"_s, u"Latex"_s);
    Type(*page, u"txtADMDiagnosis"_s, u"Asthma"_s);
    auto &tabs = Find<QTabWidget>(*page, u"tabPatientProfile"_s);
    tabs.setCurrentIndex(1);
    Click(*page, u"chkAbdomen_1"_s);
    Click(*page, u"chkAbdomen_0"_s);
    Type(*page, u"txtLympNodes"_s, u"Enlarged"_s);
    Press(*page, Qt::Key_Return);    // moves on here, and begins a new line elsewhere
    QCOMPARE(TextOf(*page, u"txtLympNodes"_s), u"Enlarged");
    QVERIFY(!Find(*page, u"txtLympNodes"_s)->hasFocus());
    tabs.setCurrentIndex(2);
    Type(*page, u"txtCourseWard"_s, u"First day\nSecond day"_s);
    tabs.setCurrentIndex(3);
    Click(*page, u"chkEyes_3"_s);
    QVERIFY(page->HasUnsavedText());

    ProveSave(hospital, *page, [&] {
        ExpectMessage(success);
        Save(*page);
    });
    QCOMPARE(Codes(hospital, u"PH1, PH2, PH3, PH4, PSH1, PSH2, FH1, FH2"_s, u"STATION..tbNurseProfile"_s,
                   u"IDNum = '%1'"_s.arg(Trial::ForDischarge)),
             u"1|3|4|18|2||8|");
    QCOMPARE(Codes(hospital, u"AllergyID1, AllergyID2, AllergyID3, Others"_s, u"PATIENT_DATA..tbMasterAllergies"_s,
                   u"HospNum = '410019'"_s),
             u"M1|O1||Latex");
    QCOMPARE(Codes(hospital, u"PEabdomen, PEEyes, CourseWard, UserID"_s, u"STATION..tbNurseProfile"_s,
                   u"IDNum = '%1'"_s.arg(Trial::ForDischarge)),
             u"soft, flabby|Cataracts|First day\r\nSecond day|NURSE2");
    QCOMPARE(hospital.Value(u"SELECT ADMDiagnosis FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s,
                            Trial::ForDischarge),
             u"Asthma");

    QVERIFY(!page->HasUnsavedText());
    QVERIFY(Find<QPlainTextEdit>(*page, u"txtCourseWard"_s).isReadOnly());
    QVERIFY(IsTicked(*page, u"chkPH_17"_s) && IsTicked(*page, u"chkAllergy_7"_s) && !IsTicked(*page, u"chkEyes_3"_s));
}

void TestPatientProfile::WordsGoFromTextToText()
{
    Hospital hospital;
    const auto page = OpenPage(hospital, Trial::ForDischarge);
    page->show();
    Click(*page, u"cmdUpdate"_s);
    Find(*page, u"txtChiefComplaints"_s)->setFocus();
    Press(*page, Qt::Key_Tab);    // the impression is the doctor's, and locked
    QCOMPARE(page->focusWidget()->objectName(), u"txtBriefHistory"_s);
    Press(*page, Qt::Key_Tab);
    Press(*page, Qt::Key_Tab);    // past the boxes of the allergies
    QCOMPARE(page->focusWidget()->objectName(), u"txtPastHistory"_s);
    Type(*page, u"txtPastHistory"_s, u"Goiter"_s);
    Find(*page, u"txtADMDiagnosis"_s)->setFocus();
    Click(*page, u"chkPSH_0"_s);    // has no text of its own
    Click(*page, u"chkPSH_1"_s);
    TypeKeys(*page, u"occasionally"_s);
    QCOMPARE(TextOf(*page, u"txtPastHistory"_s), u"Goiter occasionally"_s);
    Press(*page, Qt::Key_Tab);
    QCOMPARE(page->focusWidget()->objectName(), u"txtFMOthers"_s);

    Find<QTabWidget>(*page, u"tabPatientProfile"_s).setCurrentIndex(1);
    Type(*page, u"txtAbdomen"_s, QString());
    Click(*page, u"chkAbdomen_1"_s);
    TypeKeys(*page, u"on palpation"_s);
    Click(*page, u"chkAbdomen_0"_s);
    QCOMPARE(TextOf(*page, u"txtAbdomen"_s).trimmed(), u"soft on palpation, flabby"_s);

    Find<QTabWidget>(*page, u"tabPatientProfile"_s).setCurrentIndex(2);
    Press(*page, Qt::Key_Tab);
    QCOMPARE(page->focusWidget()->objectName(), u"cmdSaveprofile"_s);
}

// The allergies are one row for all programs of the hospital
void TestPatientProfile::KeepsWhatOthersRecorded()
{
    Hospital hospital;
    const auto page = OpenPage(hospital, Trial::CashBasis);
    QVERIFY(!Find(*page, u"lblOtherCodes_chkAllergy"_s)->isHidden());
    QCOMPARE(TextOf(*page, u"lblOtherCodes_chkAllergy"_s), u"Other codes: LX");
    QVERIFY(Find(*page, u"lblOtherCodes_chkPH"_s)->isHidden());
    Click(*page, u"cmdUpdate"_s);
    Click(*page, u"chkAllergy_3"_s);
    Click(*page, u"chkAllergy_0"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMasterAllergies SET AllergyID5 = 'M1' WHERE HospNum = '410018'"_s);
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = 'CHANGED BY THE DOCTOR' WHERE IDNum = ?"_s,
        Trial::CashBasis);
    ExpectMessage(success);
    Save(*page);

    QCOMPARE(Codes(hospital, u"AllergyID1, AllergyID2, AllergyID3, AllergyID4, AllergyID5, Others"_s,
                   u"PATIENT_DATA..tbMasterAllergies"_s, u"HospNum = '410018'"_s),
             u"F1|M1|LX|||LATEX GLOVES");
    QCOMPARE(TextOf(*page, u"txtADMDiagnosis"_s), u"CHANGED BY THE DOCTOR");
}

// Some write them with blanks and in small letters
void TestPatientProfile::TicksWhatOthersRecorded()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbMasterAllergies SET AllergyID1 = ' m1', AllergyID3 = 'o2 ' WHERE HospNum = '410018'"_s);
    const auto page = OpenPage(hospital, Trial::CashBasis);
    QVERIFY(IsTicked(*page, u"chkAllergy_7"_s) && IsTicked(*page, u"chkAllergy_11"_s));
    QCOMPARE(TextOf(*page, u"lblOtherCodes_chkAllergy"_s), u"Other codes: LX");
    Click(*page, u"cmdUpdate"_s);
    Click(*page, u"chkAllergy_11"_s);
    ExpectMessage(success);
    Save(*page);
    QCOMPARE(Codes(hospital, u"AllergyID1, AllergyID2, AllergyID3"_s, u"PATIENT_DATA..tbMasterAllergies"_s,
                   u"HospNum = '410018'"_s),
             u"M1|LX|");
}

void TestPatientProfile::RefusesCodesWithoutRoom()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseProfile SET PH1 = '19', PH2 = '', PH3 = '', PH4 = '' WHERE IDNum = ?"_s,
        Trial::CashBasis);
    const auto page = OpenPage(hospital, Trial::CashBasis);
    Click(*page, u"cmdUpdate"_s);
    for (int box = 0; box < 4; ++box)
        Click(*page, u"chkPH_%1"_s.arg(box));
    const QByteArray before = hospital.Fingerprint();
    ExpectMessage(u"Past History: The record has only 4 places"_s);
    Save(*page);
    QCOMPARE(hospital.Fingerprint(), before);

    Click(*page, u"chkPH_0"_s);
    ExpectMessage(success);
    Save(*page);
    QCOMPARE(
        Codes(hospital, u"PH1, PH2, PH3, PH4"_s, u"STATION..tbNurseProfile"_s, u"IDNum = '%1'"_s.arg(Trial::CashBasis)),
        u"2|3|4|19");
}

void TestPatientProfile::AFailedLoadIsNoEmptyRecord()
{
    Hospital hospital;
    PatientProfilePage page(hospital.Station(), hospital.Patient(Trial::CashBasis), ChartPage::Editable, nullptr);
    page.show();
    Database &database = hospital.Station().database;
    database.watch = [](const QString &statement) {
        if (statement.contains(u"tbMasterAllergies"))
            throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
    };
    QVERIFY_EXCEPTION_THROWN(page.Load(), DatabaseError);
    QVERIFY(!Find(page, u"cmdUpdate"_s)->isEnabled());
    QVERIFY(!Find(page, u"chkAllergy_0"_s)->isVisible());
    QVERIFY(Find(page, u"lblNotLoaded"_s)->isVisible());

    database.watch = nullptr;
    ExpectMessage(u"All previous changes on patient profile will be lost. Continue?"_s);
    Click(page, u"cmdProfileRefresh"_s);
    QVERIFY(Find(page, u"cmdUpdate"_s)->isEnabled());
    QVERIFY(IsTicked(page, u"chkAllergy_3"_s));
}

void TestPatientProfile::SaysWhatWasNotStored()
{
    Hospital hospital;
    hospital.Set(u"NurseUseCourseWardTable"_s, u"1"_s);
    const auto page = OpenPage(hospital, Trial::CashBasis);
    Click(*page, u"cmdUpdate"_s);
    Click(*page, u"chkAllergy_7"_s);
    auto &tabs = Find<QTabWidget>(*page, u"tabPatientProfile"_s);
    tabs.setCurrentIndex(2);
    Type(*page, u"txtCourseWard"_s, u"Afebrile"_s);
    tabs.setCurrentIndex(3);
    Type(*page, u"txtEyes"_s, u"Blurred"_s);
    Database &database = hospital.Station().database;
    database.watch = [](const QString &statement) {
        if (statement.contains(u"UPDATE STATION..tbNurseProfile") || statement.contains(u"Nurse_Save_CourseWard"))
            throw DatabaseError(DatabaseError::Statement, u"Not here."_s);
    };
    ExpectMessage(u"Not here."_s);
    ExpectMessage(u"Not here."_s);
    ExpectMessage(u"Course in the Ward\nEyes\n"_s);
    Save(*page);
    QCOMPARE(Codes(hospital, u"AllergyID2"_s, u"PATIENT_DATA..tbMasterAllergies"_s, u"HospNum = '410018'"_s), u"M1");
    QCOMPARE(TextOf(*page, u"txtEyes"_s), u"Blurred");
    QVERIFY(page->HasUnsavedText());

    database.watch = nullptr;
    ExpectMessage(success);
    Save(*page);
    QCOMPARE(hospital.Value(u"SELECT ACTION FROM STATION..tbCourseWard WHERE IDNum = ?"_s, Trial::CashBasis),
             u"Afebrile");
    QCOMPARE(hospital.Value(u"SELECT PEEyes FROM STATION..tbNurseProfile WHERE IDNum = ?"_s, Trial::CashBasis),
             u"Blurred");

    const auto visit = OpenPage(hospital, u"2400020B"_s);    // an out-patient has no row for the admitting diagnosis
    Click(*visit, u"cmdUpdate"_s);
    Type(*visit, u"txtADMDiagnosis"_s, u"Vertigo"_s);
    Type(*visit, u"txtBriefHistory"_s, u"Two days"_s);
    ExpectMessage(u"\n\nAdmitting Diagnosis:\n\n"_s);
    Save(*visit);
    QCOMPARE(hospital.Value(u"SELECT BriefHistory FROM STATION..tbNurseProfile WHERE IDNum = '2400020B'"_s),
             u"Two days");
}

void TestPatientProfile::KeepsTheCourseFromBeforeItsTable()
{
    Hospital hospital;
    const auto own = [&] {
        return hospital.Value(u"SELECT CourseWard FROM STATION..tbNurseProfile WHERE IDNum = ?"_s, Trial::CashBasis);
    };
    const QString before = own();
    QVERIFY(!before.isEmpty());
    hospital.Set(u"NurseUseCourseWardTable"_s, u"1"_s);
    const auto page = OpenPage(hospital, Trial::CashBasis);
    const auto save = [&](const QString &box, const QString &text) {
        Click(*page, u"cmdUpdate"_s);
        Find<QTabWidget>(*page, u"tabPatientProfile"_s).setCurrentIndex(box == u"txtCourseWard" ? 2 : 0);
        Type(*page, box, text);
        ExpectMessage(success);
        Save(*page);
    };
    save(u"txtBriefHistory"_s, u"Two days"_s);
    QCOMPARE(own(), before);
    save(u"txtCourseWard"_s, u"Afebrile"_s);
    QCOMPARE(own(), u"Afebrile");

    // Past admissions read the profile's own row: it follows what another program has written since
    hospital.Inside().Query(u"UPDATE STATION..tbCourseWard SET ACTION = 'Walks' WHERE IDNum = ?"_s, Trial::CashBasis);
    page->Load();
    save(u"txtBriefHistory"_s, u"Three days"_s);
    QCOMPARE(own(), u"Walks");
    save(u"txtCourseWard"_s, u""_s);
    QCOMPARE(own(), u"");
}

void TestPatientProfile::KeepsTypingUntilAsked()
{
    Hospital hospital;
    const auto page = OpenPage(hospital, Trial::CashBasis);
    const QString stored = TextOf(*page, u"txtBriefHistory"_s);
    QVERIFY(!stored.isEmpty());
    Click(*page, u"cmdUpdate"_s);
    QVERIFY(QTest::qWaitForWindowActive(page.get()));
    Find(*page, u"txtBriefHistory"_s)->setFocus();
    QVERIFY(!page->HasUnsavedText());
    TypeKeys(*page, u"No fever"_s);
    QCOMPARE(TextOf(*page, u"txtBriefHistory"_s), stored + u" No fever"_s);
    Type(*page, u"txtBriefHistory"_s, u"Not saved yet"_s);
    QVERIFY(page->HasUnsavedText());

    ExpectMessage(u"All previous changes on patient profile will be lost. Continue?"_s, Answer::No);
    Click(*page, u"cmdProfileRefresh"_s);
    QCOMPARE(TextOf(*page, u"txtBriefHistory"_s), u"Not saved yet");
    ExpectMessage(u"All previous changes on patient profile will be lost. Continue?"_s);
    Click(*page, u"cmdProfileRefresh"_s);
    QCOMPARE(TextOf(*page, u"txtBriefHistory"_s), stored);
    QVERIFY(Find(*page, u"cmdSaveprofile"_s)->isEnabled());
}

void TestPatientProfile::PrintsWhatIsStored()
{
    Hospital hospital;
    const auto profile = OpenPage(hospital, Trial::CashBasis);
    ExpectReport({u"PHYSICAL EXAMINATION SUMMARY"_s, u"BAGTAS, AMELIA"_s, u"soft, normo active bowel sound"_s});
    Click(*profile, u"cmdPrintPhysicalExam"_s);
    ExpectReport({u"CLINICAL SUMMARY"_s, u"BAGTAS, AMELIA"_s, Trial::CashBasis});
    Click(*profile, u"cmdViewSummary"_s);

    Click(*profile, u"cmdUpdate"_s);
    Type(*profile, u"txtChiefComplaints"_s, u"Vertigo"_s);
    for (const QString &button : {u"cmdPrintPhysicalExam"_s, u"cmdViewSummary"_s}) {
        ExpectMessage(u"Please save them before you print."_s);
        Click(*profile, button);
    }
}

void TestPatientProfile::AChangeCanBeTakenBackAfterHalfASave()
{
    Hospital hospital;
    const auto page = OpenPage(hospital, u"2400020B"_s);
    const auto allergy = [&] {
        return hospital.Value(u"SELECT AllergyID1 FROM PATIENT_DATA..tbMasterAllergies WHERE HospNum = '410020'"_s);
    };
    const QString diagnosis = TextOf(*page, u"txtADMDiagnosis"_s);
    Click(*page, u"cmdUpdate"_s);
    Click(*page, u"chkAllergy_7"_s);
    Type(*page, u"txtADMDiagnosis"_s, u"Vertigo"_s);
    ExpectMessage(u"could not be stored"_s);
    Save(*page);
    QCOMPARE(allergy(), u"M1");

    Click(*page, u"chkAllergy_7"_s);
    Type(*page, u"txtADMDiagnosis"_s, diagnosis);
    QVERIFY(page->HasUnsavedText());
    ExpectMessage(success);
    Save(*page);
    QCOMPARE(allergy(), u"");
}

void TestPatientProfile::OverwritesNoTextThatWasChangedMeanwhile()
{
    Hospital hospital;
    const auto page = OpenPage(hospital, Trial::CashBasis);
    const auto allergies = [&] {
        return Codes(hospital, u"AllergyID2, Others"_s, u"PATIENT_DATA..tbMasterAllergies"_s, u"HospNum = '410018'"_s);
    };
    Click(*page, u"cmdUpdate"_s);
    Click(*page, u"chkAllergy_7"_s);
    Type(*page, u"txtAllergyOthers"_s, u"LATEX GLOVES, IODINE"_s);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMasterAllergies SET Others = 'LATEX GLOVES, SULFA'"_s);
    ExpectMessage(u"Allergies: LATEX GLOVES, SULFA"_s, Answer::No);
    Save(*page);
    QCOMPARE(allergies(), u"LX|LATEX GLOVES, SULFA");
    QCOMPARE(TextOf(*page, u"txtAllergyOthers"_s), u"LATEX GLOVES, IODINE");
    QVERIFY(page->HasUnsavedText());

    Type(*page, u"txtAllergyOthers"_s, u"LATEX GLOVES, SULFA, IODINE"_s);
    ExpectMessage(u"Allergies: LATEX GLOVES, SULFA"_s);
    ExpectMessage(success);
    Save(*page);
    QCOMPARE(allergies(), u"M1|LATEX GLOVES, SULFA, IODINE");
}

// Height and weight, the diagnosis or the discharge order may be the first to need the admission's history
void TestPatientProfile::AHistoryThatBeginsLaterHidesNoText()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s, Trial::Ordinary);
    const auto page = OpenPage(hospital, Trial::Ordinary);
    Click(*page, u"cmdUpdate"_s);
    Type(*page, u"txtBriefHistory"_s, u"Two days of fever"_s);
    Find<QTabWidget>(*page, u"tabPatientProfile"_s).setCurrentIndex(1);
    Type(*page, u"txtOtherPE"_s, u"Scar"_s);
    ExpectMessage(success);
    Save(*page);

    hospital.Station().database.Call(u"STATION..sp_Nurse_Save_Patient_HTWT"_s, Trial::Ordinary, u"160"_s, u"55"_s);
    page->Load();
    QCOMPARE(TextOf(*page, u"txtBriefHistory"_s), u"Two days of fever");
    Find<QTabWidget>(*page, u"tabPatientProfile"_s).setCurrentIndex(0);
    Click(*page, u"cmdUpdate"_s);
    Click(*page, u"chkPH_0"_s);
    ExpectMessage(success);
    Save(*page);
    QCOMPARE(Codes(hospital, u"BriefHistory, PEOthers"_s, u"STATION..tbNurseProfile"_s,
                   u"IDNum = '%1'"_s.arg(Trial::Ordinary)),
             u"Two days of fever|Scar");
}

QTEST_MAIN(TestPatientProfile)
#include "TestPatientProfile.moc"
