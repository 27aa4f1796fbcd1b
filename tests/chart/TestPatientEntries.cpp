#include "AtCommit.h"
#include "FailOn.h"
#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/frmCheckData.h"
#include "chart/frmHtWt.h"
#include "chart/frmPostDiet.h"
#include "chart/frmStopMeds.h"
#include "components/DoctorEdit.h"
#include "dialogs/frmSearch.h"
#include "nursing/frmDoctors.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>
#include <QToolButton>

// The small windows over the chart, in which the nurse enters one thing about the patient
class TestPatientEntries : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void StoresTheDiagnosisAndLeavesTheDietAlone();
    void StoresTheDiagnosisWhileTheLogRefusesRows();
    void WhatSheTypesRunsIntoNoStoredWord_data();
    void WhatSheTypesRunsIntoNoStoredWord();
    void AsksBeforeItDropsADiagnosis();
    void StoresHeightAndWeight();
    void PostsADiet();
    void PostsNoDietThatWasNotChosen();
    void TabFindsADietAsEnterDoes();
    void ADietThatIsGivenUpTakesItsRemarksAlong();
    void PostsWithoutCounsellingWhereThereIsNone();
    void PostsNoDietOnAnAccountClosedMeanwhile();
    void StopsMedicinesOfThisPatient();
    void LeavesAMedicineThatNobodyDecided();
    void KeepsStoppedWhatWasStoppedBefore();
    void StoresAllDoctors();
    void LooksUpADoctorBeforeItSaves();
    void StoresNoDoctorsAfterAFailedLoad();
    void KeepsToWhatAnOlderHospitalCanStore();
    void ShowsWhenADoctorWasCalledIn();
    void ShowsADoctorWhomTheHospitalGivesNoName();
    void LeavesAnUntouchedDiagnosisAsItIs();
    void LogsThroughTheHospitalsProcedure();

private:
    Hospital m_hospital;    // of the tests that leave it as others can use it
};

namespace {

const QString admission = Trial::Ordinary;

DoctorEdit &DoctorAt(QWidget &window, int place)
{
    return Find<DoctorEdit>(window, u"txtDoctor_%1"_s.arg(place));
}

void GiveMedicines(Hospital &hospital)
{
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseUnitDose"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseUnitDose (IDNum, ItemID, Medicine, RecordStatus) VALUES (?, 'A', 'A', ''), "
        "(?, 'B', 'B', 'R'), (?, 'C', 'C', ''), (?, 'A', 'A', '')"_s,
        Trial::Ordinary, Trial::Ordinary, Trial::Ordinary, Trial::CashBasis);
}

QString StatesOfMedicines(Hospital &hospital)
{
    QString all;
    for (const Row &medicine : hospital.Inside().Query(
             u"SELECT RecordStatus, UpdateBy FROM STATION..tbNurseUnitDose ORDER BY IDNum, Medicine"_s))
        all += medicine.Trimmed(0) + u':' + medicine.Trimmed(1) + u' ';
    return all;
}

}

void TestPatientEntries::StoresTheDiagnosisAndLeavesTheDietAlone()
{
    frmCheckData window(m_hospital.Station(), m_hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    m_hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET DietID = 'NPO' WHERE IDNum = ?"_s, Trial::Ordinary);
    Type(window, u"txtEntry_0"_s, u"DENGUE\nSHOCK"_s);
    Type(window, u"txtEntry_1"_s, u"O'Hara fever"_s);
    ProveSave(m_hospital, window, [&] { Click(window, u"cmdOption_0"_s); });
    QCOMPARE(window.result(), int(QDialog::Accepted));
    QCOMPARE(m_hospital.Patient(admission).admittingDiagnosis, u"DENGUE\r\nSHOCK"_s);
    QCOMPARE(m_hospital.Patient(admission).chiefComplaint, u"O'Hara fever"_s);
    QCOMPARE(m_hospital.Patient(admission).dietId, u"NPO"_s);
    QCOMPARE(m_hospital.Value(
                 u"SELECT UserID + ' ' + Remarks FROM STATION..tbStationLogs WHERE Remarks LIKE 'frmCheckData%'"_s),
             u"NURSE2 frmCheckData: NPO|DENGUE\r\nSHOCK|O'Hara fever"_s);
}

void TestPatientEntries::StoresTheDiagnosisWhileTheLogRefusesRows()
{
    frmCheckData window(m_hospital.Station(), m_hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    Type(window, u"txtEntry_0"_s, u"MEASLES"_s);
    FailOn(m_hospital.Station(), u"WriteStationLog"_s);
    Click(window, u"cmdOption_0"_s);
    m_hospital.Station().database.watch = {};
    QCOMPARE(window.result(), int(QDialog::Accepted));
    QCOMPARE(m_hospital.Patient(admission).admittingDiagnosis, u"MEASLES"_s);
}

void TestPatientEntries::WhatSheTypesRunsIntoNoStoredWord_data()
{
    QTest::addColumn<QList<Qt::Key>>("before");
    QTest::addColumn<QString>("typed");
    QTest::addColumn<QString>("shown");
    const QList<Qt::Key> none;
    QTest::newRow("nothing") << none << QString() << u"CHOLECYSTITI"_s;
    QTest::newRow("a word") << none << u"ACUTE"_s << u"CHOLECYSTITI ACUTE"_s;
    QTest::newRow("a capital") << QList{Qt::Key_Shift} << u"ACUTE"_s << u"CHOLECYSTITI ACUTE"_s;
    QTest::newRow("a blank") << none << u" ACUTE"_s << u"CHOLECYSTITI ACUTE"_s;
    QTest::newRow("a comma") << none << u", ACUTE"_s << u"CHOLECYSTITI, ACUTE"_s;
    QTest::newRow("a line") << none << u"\nACUTE"_s << u"CHOLECYSTITI\nACUTE"_s;
    QTest::newRow("a correction") << QList{Qt::Key_End} << u"S"_s << u"CHOLECYSTITIS"_s;
    QTest::newRow("another") << QList{Qt::Key_Backspace} << u"IS"_s << u"CHOLECYSTITIS"_s;
    QTest::newRow("at the start") << QList{Qt::Key_Home} << u"ACUTE "_s << u"ACUTE CHOLECYSTITI"_s;
    QTest::newRow("back from the next box")
        << QList{Qt::Key_Tab, Qt::Key_Backtab} << u"ACUTE"_s << u"CHOLECYSTITI ACUTE"_s;
}

void TestPatientEntries::WhatSheTypesRunsIntoNoStoredWord()
{
    QFETCH(QList<Qt::Key>, before);
    QFETCH(QString, typed);
    m_hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = 'CHOLECYSTITI' WHERE IDNum = ?"_s, admission);
    frmCheckData window(m_hospital.Station(), m_hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    for (const Qt::Key key : std::as_const(before))
        Press(window, key);
    TypeKeys(window, typed);
    QTEST(TextOf(window, u"txtEntry_0"_s), "shown");
}

void TestPatientEntries::AsksBeforeItDropsADiagnosis()
{
    frmCheckData window(m_hospital.Station(), m_hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    Type(window, u"txtEntry_0"_s, u"MEASLES"_s);
    ExpectMessage(u"Your entries are not saved and will be lost. Continue?"_s, Answer::No);
    Click(window, u"cmdOption_1"_s);
    QVERIFY(window.isVisible());
    ExpectMessage(u"Your entries are not saved and will be lost. Continue?"_s, Answer::Yes);
    Click(window, u"cmdOption_1"_s);
    QVERIFY(!window.isVisible());
}

void TestPatientEntries::StoresHeightAndWeight()
{
    const Patient patient = m_hospital.Patient(admission);
    m_hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET Weight = '58.5' WHERE IDNum = ?"_s,
                              Trial::Ordinary);    // after the chart was opened
    frmHtWt window(m_hospital.Station(), patient, nullptr);
    Type(window, u"txtHeight_1"_s, u"165"_s);
    ProveSave(m_hospital, window, [&] {
        SignAs();
        ExpectMessage(u"Height and Weight was succesfully updated."_s);
        Click(window, u"cmdOption_0"_s);
    });
    QCOMPARE(m_hospital.Patient(admission).height, u"165"_s);
    QCOMPARE(m_hospital.Patient(admission).weight, u"58.5"_s);
    QCOMPARE(m_hospital.Value(u"SELECT Remarks FROM STATION..tbStationLogs WHERE Remarks LIKE 'OLDH%'"_s),
             u"OLDH:%1 OLDW:58.5 NEWH:165 NEWW:58.5"_s.arg(patient.height));

    frmHtWt exchanged(m_hospital.Station(), patient, nullptr);
    Type(exchanged, u"txtHeight_1"_s, u"68"_s);
    Type(exchanged, u"txtHeight_0"_s, u"171"_s);
    ExpectMessage(u"The height is 68 cm, and the weight 171 kg. Is that correct?"_s, Answer::No);
    Click(exchanged, u"cmdOption_0"_s);
    Type(exchanged, u"txtHeight_1"_s, u"60"_s);    // today's weight, over that of the last time
    Type(exchanged, u"txtHeight_0"_s, u"58.5"_s);
    ExpectMessage(u"The height is 60 cm, and the weight 58.5 kg. Is that correct?"_s, Answer::No);
    Click(exchanged, u"cmdOption_0"_s);
    Type(exchanged, u"txtHeight_1"_s, u"165"_s);
    TypeKeys(exchanged, u"\t\t5.85"_s);    // one Tab too many leads to the button
    ExpectMessage(u"The height is 165 cm, and the weight 5.85 kg. Is that correct?"_s, Answer::No);
    Click(exchanged, u"cmdOption_0"_s);
    Type(exchanged, u"txtHeight_1"_s, u"52"_s);    // only weighed
    Type(exchanged, u"txtHeight_0"_s, {});
    ExpectMessage(u"The height is 52 cm, and the weight 0 kg. Is that correct?"_s, Answer::No);
    Click(exchanged, u"cmdOption_0"_s);
    QCOMPARE(m_hospital.Patient(admission).weight, u"58.5"_s);

    Hospital nursery;
    nursery.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET BirthDate = GETDATE()"_s);
    frmHtWt newborn(nursery.Station(), nursery.Patient(admission), nullptr);
    Type(newborn, u"txtHeight_1"_s, u"3.4"_s);    // no feet
    Type(newborn, u"txtHeight_0"_s, u"51"_s);
    ExpectMessage(u"The height is 3.4 cm, and the weight 51 kg. Is that correct?"_s, Answer::No);
    Click(newborn, u"cmdOption_0"_s);
}

void TestPatientEntries::PostsADiet()
{
    m_hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET DietID = 'RENL', DietRemarks = 'NO SALT'"_s);
    const QString old = m_hospital.Patient(admission).diet;
    frmPostDiet window(m_hospital.Station(), m_hospital.Patient(admission), nullptr);
    Find(window, u"txtRemarks"_s)->setFocus();
    TypeKeys(window, u", no"_s);
    Click(window, u"chkExtraMeal"_s);
    TypeKeys(window, u" eggs"_s);    // behind the tick she types on, and does not take it back
    QVERIFY(Find<QAbstractButton>(window, u"chkExtraMeal"_s).isChecked());
    Click(window, u"chkExtraMeal"_s);
    for (const Answer replaces : {Answer::No, Answer::Yes}) {
        WhenAsked<frmSearch>([](QWidget &search) {
            Type(search, u"txtSearch"_s, u"Soft"_s);
            Choose(search, u"mshResult"_s, 0);
        });
        ExpectMessage(u"replace your remarks"_s, replaces);
        Click(window, u"cmdSearchDiet"_s);
        QCOMPARE(TextOf(window, u"txtNewDiet"_s), u"Soft diet"_s);
        QCOMPARE(TextOf(window, u"txtRemarks"_s), replaces == Answer::Yes ? u"Easy to chew "_s : u"NO SALT, no eggs"_s);
    }
    WhenAsked<frmSearch>([](QWidget &search) {
        Type(search, u"txtSearch"_s, u"no b"_s);
        Choose(search, u"mshResult"_s, 0);
    });
    Click(window, u"cmdAddRemarks"_s);
    QCOMPARE(TextOf(window, u"txtRemarks"_s), u"Easy to chew; NO BEEF "_s);    // where she types on
    Click(window, u"chkExtraMeal"_s);
    Click(window, u"chkCounsel"_s);

    ProveSave(m_hospital, window, [&] {
        SignAs();
        ExpectMessage(u"Successfully updated patient's diet."_s);
        Click(window, u"Command1_0"_s);
    });
    QCOMPARE(m_hospital.Patient(admission).diet, u"Soft diet"_s);
    const Row posted
        = m_hospital.Row(u"SELECT DietID, Remarks, PostedBy, ExtraMeal, Counseling FROM STATION..tbNurseDiet"_s);
    QCOMPARE(posted.Text(0) + u'|' + posted.Text(1) + u'|' + posted.Text(3) + posted.Text(4),
             u"SOFT|Easy to chew; NO BEEF|Y1"_s);
    QVERIFY(posted.Text(2).startsWith(u"CRUZ, MARIA"_s, Qt::CaseInsensitive));
    QCOMPARE(
        m_hospital.Value(u"SELECT Remarks FROM STATION..tbStationLogs WHERE Idnum = ? AND Remarks LIKE 'OLDDIET%'"_s,
                         admission),
        u"OLDDIET:%1 OLDREMARKS:NO SALT NEWDIET:Soft diet NEWREMARKS:Easy to chew; NO BEEF"_s.arg(old));
}

void TestPatientEntries::PostsNoDietThatWasNotChosen()
{
    Hospital hospital;
    frmPostDiet window(hospital.Station(), hospital.Patient(admission), nullptr);
    TypeKeys(window, u"low"_s);
    ExpectMessage(u"low was not chosen from the list of diets."_s);
    Click(window, u"Command1_0"_s);
    WhenAsked<frmSearch>([](QWidget &search) { TypeKeys(search, u" salt\n"_s); });
    TypeKeys(window, u"low\n\tno eggs"_s);    // behind one Tab too many
    SignAs();
    ExpectMessage(u"Successfully updated patient's diet."_s);
    Click(window, u"Command1_0"_s);
    QCOMPARE(hospital.Value(u"SELECT DietID + DietRemarks FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission),
             u"LSLFNo added salt no eggs"_s);
}

void TestPatientEntries::TabFindsADietAsEnterDoes()
{
    Hospital hospital;
    frmPostDiet window(hospital.Station(), hospital.Patient(admission), nullptr);
    TypeKeys(window, u"npo\tfor OR"_s);
    SignAs();
    ExpectMessage(u"Successfully updated patient's diet."_s);
    Click(window, u"Command1_0"_s);
    QCOMPARE(hospital.Value(u"SELECT DietID + DietRemarks FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s, admission),
             u"NPOUntil further order for OR"_s);

    // A list that she closes is not opened again on the way on, and an emptied box opens none
    for (const QString &keys : {u"low\n"_s, u"low\t"_s}) {
        frmPostDiet undecided(hospital.Station(), hospital.Patient(admission), nullptr);
        WhenAsked<frmSearch>([](QWidget &search) { Press(search, Qt::Key_Escape); });
        TypeKeys(undecided, keys);
        QCOMPARE(undecided.focusWidget()->objectName(), u"txtRemarks"_s);
        Find(undecided, u"txtNewDiet"_s)->setFocus();
        Press(undecided, Qt::Key_Delete);
        TypeKeys(undecided, u"\t"_s);
        QCOMPARE(undecided.focusWidget()->objectName(), u"txtRemarks"_s);
    }
}

void TestPatientEntries::ADietThatIsGivenUpTakesItsRemarksAlong()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET DietID = 'RENL', DietRemarks = 'NO SALT'"_s);
    frmPostDiet window(hospital.Station(), hospital.Patient(admission), nullptr);
    TypeKeys(window, u"soft\n"_s);
    QCOMPARE(TextOf(window, u"txtRemarks"_s), u"Easy to chew "_s);
    Type(window, u"txtNewDiet"_s, {});
    QCOMPARE(TextOf(window, u"txtRemarks"_s), u"NO SALT"_s);
}

void TestPatientEntries::PostsWithoutCounsellingWhereThereIsNone()
{
    Station &station = m_hospital.Station();
    station.settings.showDietCounsel = false;
    station.database.watch = [](const QString &statement) { QVERIFY(!statement.contains(u"isDietCounseling")); };
    m_hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient2 SET DietID = 'RENL', DietRemarks = ?, isDietCounseling = 1 WHERE IDNum = ?"_s,
        u"NO O'BRIEN'S\r\nNO SALT"_s, Trial::Ordinary);
    frmPostDiet window(station, m_hospital.Patient(admission), nullptr);
    SignAs();
    ExpectMessage(u"Successfully updated patient's diet."_s);
    Click(window, u"Command1_0"_s);
    const Row stored = m_hospital.Row(
        u"SELECT DietID, DietRemarks, isDietCounseling FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s,
        Trial::Ordinary);
    QCOMPARE(stored.Text(0), u"RENL"_s);
    QCOMPARE(stored.Text(1), u"NO O`BRIEN`S\r\nNO SALT"_s);
    QVERIFY(stored.Flag(2));
    QVERIFY(Find(window, u"chkCounsel"_s)->isHidden());
    const Row posted
        = m_hospital.Row(u"SELECT Counseling, ExtraMeal FROM STATION..tbNurseDiet WHERE DietID = 'RENL'"_s);
    QVERIFY(posted.IsNull(0));
    QCOMPARE(posted.Trimmed(1), QString());
}

void TestPatientEntries::PostsNoDietOnAnAccountClosedMeanwhile()
{
    Hospital hospital;
    frmPostDiet window(hospital.Station(), hospital.Patient(admission), nullptr);
    Type(window, u"txtRemarks"_s, u"No salt"_s);
    ChangeAtCommit(hospital, closeAccounts);
    SignAs();
    ExpectMessage(u"account has already been closed"_s);
    Click(window, u"Command1_0"_s);
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseDiet WHERE Remarks = 'No salt'"_s), u"0"_s);
}

void TestPatientEntries::StopsMedicinesOfThisPatient()
{
    GiveMedicines(m_hospital);
    frmStopMeds window(m_hospital.Station(), m_hospital.Patient(admission), nullptr);
    TypeKeys(window, u"a\t"_s);    // as with Enter
    TypeKeys(window, u"\tc"_s);    // from the button back into the list
    ExpectMessage(u"C was not continued or discontinued yet."_s);
    Click(window, u"cmdOption_0"_s);
    ExpectMessage(u"continue what was discontinued?\n\nB"_s);
    Choose(window, u"mshflexMeds"_s, 1);
    ClickRow(window, u"mshflexMeds"_s, 2);    // only to read it
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { static_cast<QDialog &>(dialog).reject(); });
    ExpectMessage(u"Transaction data will not be saved. \nAre you sure you want to save this transaction?"_s,
                  Answer::No);
    Click(window, u"cmdOption_0"_s);
    ProveSave(m_hospital, window, [&] {
        SignAs(u"NURSE2"_s);
        Click(window, u"cmdOption_0"_s);
    });
    QCOMPARE(StatesOfMedicines(m_hospital), u"R:NURSE2 :NURSE2 :NURSE2 : "_s);

    frmStopMeds empty(m_hospital.Station(), m_hospital.Patient(Trial::ForDischarge), nullptr);
    QVERIFY(!Find(empty, u"cmdOption_0"_s)->isEnabled());
}

void TestPatientEntries::LeavesAMedicineThatNobodyDecided()
{
    Hospital hospital;
    GiveMedicines(hospital);
    hospital.Inside().Define(
        u"CREATE PROCEDURE Nurse_GetUnitDose @IDNum varchar(10) AS SELECT Medicine, TransNum, '' AS X, '' AS Y, '' "
        "AS Z, "
        "CASE WHEN Medicine = 'C' THEN '' ELSE 'NO' END AS Flag FROM STATION..tbNurseUnitDose WHERE IDNum = @IDNum"_s,
        u"STATION"_s);
    frmStopMeds window(hospital.Station(), hospital.Patient(admission), nullptr);
    ExpectMessage(u"No medicine was continued or discontinued yet."_s);
    TypeKeys(window, u"\n\n"_s);    // one Enter too many neither stops the first nor continues all
    QCOMPARE(window.focusWidget(), Find(window, u"mshflexMeds"_s));    // where she names the one that stops
    ClickRow(window, u"mshflexMeds"_s, 0);
    ExpectMessage(u"If all go on, press \"Continue All\"."_s);
    Click(window, u"cmdOption_0"_s);    // the row is only marked
    ExpectMessage(u"continue what was discontinued?\n\nA"_s);
    Choose(window, u"mshflexMeds"_s, 0);
    SignAs();
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(StatesOfMedicines(hospital), u":NURSE1 R:NURSE1 : : "_s);

    frmStopMeds exception(hospital.Station(), hospital.Patient(admission), nullptr);
    exception.show();
    ExpectMessage(u"continue what was discontinued?\n\nA\nB"_s);
    Click(exception, u"optOption_0"_s);    // all go on, but for the one that she names behind it
    ExpectMessage(u"continue what was discontinued?\n\nB"_s, Answer::No);
    TypeKeys(exception, u"b\n\n"_s);    // one Enter too many does not give it again
    SignAs(u"NURSE2"_s);
    Click(exception, u"cmdOption_0"_s);
    QCOMPARE(StatesOfMedicines(hospital), u":NURSE2 R:NURSE2 :NURSE2 : "_s);

    frmStopMeds opposite(hospital.Station(), hospital.Patient(admission), nullptr);
    opposite.show();
    Click(opposite, u"optOption_1"_s);    // all stop, but for the one that she takes back again
    ExpectMessage(u"discontinue what was continued?\n\nC"_s);
    TypeKeys(opposite, u"c\n\n"_s);
    SignAs(u"NURSE1"_s);
    Click(opposite, u"cmdOption_0"_s);
    QCOMPARE(StatesOfMedicines(hospital), u"R:NURSE1 R:NURSE1 R:NURSE1 : "_s);
}

void TestPatientEntries::KeepsStoppedWhatWasStoppedBefore()
{
    Hospital hospital;
    GiveMedicines(hospital);
    frmStopMeds window(hospital.Station(), hospital.Patient(admission), nullptr);
    Click(window, u"optOption_1"_s);
    ExpectMessage(u"Do you want to continue what was discontinued?\n\nB"_s, Answer::No);
    Click(window, u"optOption_0"_s);    // the wrong button, taken back
    SignAs();
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(StatesOfMedicines(hospital), u":NURSE1 R:NURSE1 :NURSE1 : "_s);
}

void TestPatientEntries::StoresAllDoctors()
{
    QStringList codes;
    {
        frmDoctors window(m_hospital.Station(), m_hospital.Patient(admission), nullptr);
        QCOMPARE(DoctorAt(window, 0).Value().CompleteName, m_hospital.Patient(admission).attendingDoctor1.CompleteName);
        DoctorAt(window, 0).setFocus();
        TypeKeys(window, u"d001\n"_s);
        QCOMPARE(DoctorAt(window, 0).Value().CompleteName, u"Alvarado, Renato Reyes"_s);
        for (int place = 0; place < 17; ++place) {
            codes.append(u"D%1"_s.arg(24 - place, 3, 10, QChar(u'0')));
            QVERIFY(DoctorAt(window, place).Propose(codes.last()));
        }
        ProveSave(m_hospital, window, [&] {
            SignAs();
            ExpectMessage(u"Successfully updated patient's doctors."_s);
            Click(window, u"cmdOption_0"_s);
        });
    }
    QCOMPARE(m_hospital.Value(u"SELECT Remarks FROM STATION..tbStationLogs WHERE Remarks LIKE '%DOCTORS'"_s),
             codes.join(u',') + u" - DOCTORS"_s);
    QCOMPARE(m_hospital.Value(
                 u"SELECT AdmittingDr + ReferringDr + AttendingDr6 FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s,
                 Trial::Ordinary),
             u"D019D018D017"_s);

    frmDoctors again(m_hospital.Station(), m_hospital.Patient(admission), nullptr);
    for (int place = 0; place < 17; ++place) {
        QCOMPARE(DoctorAt(again, place).Value().Code, codes[place]);
        QVERIFY(!DoctorAt(again, place).Value().CompleteName.isEmpty());
    }
}

void TestPatientEntries::LooksUpADoctorBeforeItSaves()
{
    Hospital hospital;
    frmDoctors window(hospital.Station(), hospital.Patient(admission), nullptr);
    const QString inCharge = hospital.Patient(admission).attendingDoctor1.Code;
    QVERIFY(!inCharge.isEmpty() && DoctorAt(window, 1).Value().Code.isEmpty());
    TypeKeys(window, u"d002"_s);    // without Enter
    SignAs();
    ExpectMessage(u"Successfully updated patient's doctors."_s);
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(hospital.Patient(admission).attendingDoctor1.Code, inCharge);
    QCOMPARE(hospital.Patient(admission).attendingDoctor2.Code, u"D002"_s);

    frmDoctors again(hospital.Station(), hospital.Patient(admission), nullptr);
    DoctorAt(again, 0).setFocus();
    TypeKeys(again, u"xyz"_s);
    WhenAsked<frmSearch>([](QWidget &search) { Press(search, Qt::Key_Escape); });
    Click(again, u"cmdOption_0"_s);
    QCOMPARE(DoctorAt(again, 0).Value().Code, u"xyz"_s);
    QCOMPARE(hospital.Patient(admission).attendingDoctor1.Code, inCharge);

    // Where one has left, two are added, and nobody is replaced
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr2 = '', AttendingDr3 = 'D005' WHERE IDNum = ?"_s, admission);
    frmDoctors gap(hospital.Station(), hospital.Patient(admission), nullptr);
    TypeKeys(gap, u"D006\nD007\t"_s);
    QCOMPARE(DoctorAt(gap, 1).Value().Code, u"D006"_s);
    QCOMPARE(DoctorAt(gap, 2).Value().Code, u"D005"_s);
    QCOMPARE(DoctorAt(gap, 3).Value().Code, u"D007"_s);

    // Behind another doctor in charge, too, one who joins replaces nobody, and the former one takes the new one's place
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr2 = 'D006', AttendingDr3 = 'D005' WHERE IDNum = ?"_s,
        admission);
    for (const auto &[typed, second, third] :
         {std::tuple(u"D007\n"_s, u"D006"_s, u"D005"_s), std::tuple(u"D005\n"_s, u"D006"_s, u"D008"_s)}) {
        frmDoctors handover(hospital.Station(), hospital.Patient(admission), nullptr);
        handover.show();
        QVERIFY(QTest::qWaitForWindowActive(&handover));
        DoctorAt(handover, 0).setFocus(Qt::TabFocusReason);
        TypeKeys(handover, typed + u"D008\n"_s);
        QCOMPARE(DoctorAt(handover, 1).Value().Code, second);
        QCOMPARE(DoctorAt(handover, 2).Value().Code, third);
    }

    // Where those who refer have lines of their own, the second of them does not become an attending doctor
    hospital.SetSite(Site::KOBRAV);
    frmDoctors referring(hospital.Station(), hospital.Patient(admission), nullptr);
    DoctorAt(referring, 12).setFocus();
    TypeKeys(referring, u"D006\nD007\n"_s);
    QCOMPARE(DoctorAt(referring, 12).Value().Code, u"D006"_s);
    QCOMPARE(DoctorAt(referring, 13).Value().Code, u"D007"_s);
}

void TestPatientEntries::StoresNoDoctorsAfterAFailedLoad()
{
    const Patient patient = m_hospital.Patient(admission);
    Station &station = m_hospital.Station();
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"OBJECT_ID"_s))
            throw DatabaseError(DatabaseError::TimedOut, u"Too late."_s);
    };
    QVERIFY_THROWS_EXCEPTION(DatabaseError, frmDoctors(station, patient, nullptr));
    station.database.watch = nullptr;
}

void TestPatientEntries::KeepsToWhatAnOlderHospitalCanStore()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM [sys..Routines] WHERE Name = 'STATION..Nurse_LoadPxDoctors'"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_Update_Patient_Doctors @IDNum varchar(10), @D0 varchar(6), @D1 varchar(6), @D2 "
        "varchar(6), "
        "@D3 varchar(6), @D4 varchar(6), @D5 varchar(6), @D6 varchar(6), @D7 varchar(6), @D8 varchar(6), @D9 "
        "varchar(6) AS "
        "UPDATE PATIENT_DATA..tbPatient SET AttendingDr5 = @D2, AttendingDr6 = @D3, AttendingDr7 = @D4 WHERE IDNum "
        "= @IDNum"_s,
        u"STATION"_s);
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr5 = 'D001', AttendingDr7 = 'D003' WHERE IDNum = ?"_s,
        Trial::Ordinary);

    frmDoctors window(hospital.Station(), hospital.Patient(admission), nullptr);
    QCOMPARE(DoctorAt(window, 2).Value().CompleteName, u"Alvarado, Renato Reyes"_s);
    QCOMPARE(DoctorAt(window, 4).Value().Code, u"D003"_s);
    QVERIFY(!Find<QToolButton>(DoctorAt(window, 10), u"cmdSearch"_s).isEnabled());
    DoctorAt(window, 3).SetValue({u"D002"_s, {}});
    SignAs();
    ExpectMessage(u"Successfully updated patient's doctors."_s);
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(hospital.Value(
                 u"SELECT AttendingDr5 + AttendingDr6 + AttendingDr7 FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s,
                 Trial::Ordinary),
             u"D001D002D003"_s);
}

void TestPatientEntries::ShowsWhenADoctorWasCalledIn()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'KOBRAV'"_s);
    hospital.SetClock(QDateTime(QDate(2026, 12, 26), QTime(5, 0)));
    {
        frmDoctors window(hospital.Station(), hospital.Patient(admission), nullptr);
        DoctorAt(window, 12).SetValue({u"D002"_s, {}});
        SignAs();
        ExpectMessage(u"Successfully updated patient's doctors."_s);
        Click(window, u"cmdOption_0"_s);
    }
    hospital.SetClock(QDateTime(QDate(2026, 12, 28), QTime(5, 0)));
    frmDoctors window(hospital.Station(), hospital.Patient(admission), nullptr);
    QStringList texts;
    for (const QLabel *label : window.findChildren<QLabel *>())
        texts.append(label->text());
    QVERIFY(texts.contains(u"Referring Dr1"_s));
    QCOMPARE(texts.filter(u"12/26/2026"_s).size(), 1);
    QVERIFY(DoctorAt(window, 6).isHidden());
}

void TestPatientEntries::ShowsADoctorWhomTheHospitalGivesNoName()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'QRHC'"_s);
    hospital.Inside().Define(u"CREATE PROCEDURE Nurse_LoadPxDoctors @IDNum varchar(10) AS SELECT 'D002' AS ADr6Code"_s,
                             u"STATION"_s);
    frmDoctors window(hospital.Station(), hospital.Patient(admission), nullptr);
    window.show();
    QCOMPARE(DoctorAt(window, 7).Value().Code, u"D002"_s);
    QCOMPARE(DoctorAt(window, 8).Value().Code, QString());
}

void TestPatientEntries::LeavesAnUntouchedDiagnosisAsItIs()
{
    Hospital hospital;
    const QString diagnosis = u" DENGUE\r\nSHOCK\u00A0\nSEPSIS "_s;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatientHistory SET ADMDiagnosis = ?"_s, diagnosis);
    frmCheckData window(hospital.Station(), hospital.Patient(admission), {u"NURSE2"_s, {}, {}}, nullptr);
    Type(window, u"txtEntry_1"_s, u"FEVER"_s);
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(Stored(hospital,
                    u"SELECT ADMDiagnosis, ChiefComplaint FROM PATIENT_DATA..tbPatientHistory WHERE IDNum = ?"_s,
                    admission),
             diagnosis + u"|FEVER"_s);
}

void TestPatientEntries::LogsThroughTheHospitalsProcedure()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Save_Station_Logs @Idnum varchar(10), @Remarks varchar(4000), @UserID varchar(10), "
        "@StationID varchar(6) AS INSERT INTO STATION..tbStationLogs (Idnum, UserID, StationID, Hostname) "
        "VALUES (@Idnum, @UserID, @StationID, 'ITS OWN')"_s,
        u"STATION"_s);
    const auto save = [](QWidget &&window, const QString &button) {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"updated"_s);
        Click(window, button);
    };
    save(frmHtWt(hospital.Station(), hospital.Patient(admission), nullptr), u"cmdOption_0"_s);
    save(frmDoctors(hospital.Station(), hospital.Patient(admission), nullptr), u"cmdOption_0"_s);
    save(frmPostDiet(hospital.Station(), hospital.Patient(admission), nullptr), u"Command1_0"_s);
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbStationLogs WHERE Hostname = 'ITS OWN' AND Idnum = ? "
                            "AND UserID = 'NURSE2' AND StationID = '3W'"_s,
                            admission),
             u"3"_s);
}

QTEST_MAIN(TestPatientEntries)
#include "TestPatientEntries.moc"
