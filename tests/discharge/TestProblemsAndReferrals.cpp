#include "AtCommit.h"
#include "BesideAnotherStation.h"
#include "FailOn.h"
#include "Hospital.h"
#include "ListRows.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "census/Census.h"
#include "census/alerts/AlertBar.h"
#include "census/frmPatientList.h"
#include "discharge/frmHAMA.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/papers/frmHCPTemplate.h"
#include "discharge/problems/PatientProblems.h"
#include "discharge/problems/frmListOfCharges.h"
#include "discharge/problems/frmPatientProblem.h"
#include "discharge/problems/frmPatientProblemMultiple.h"
#include "discharge/social/Referrals.h"
#include "discharge/social/frmListMSSReferrals.h"
#include "discharge/social/frmMSSReferral.h"
#include "startup/frmTransaction_UserValidation.h"
#include "window/ReportPatient.h"

#include <QAction>
#include <QCheckBox>
#include <QComboBox>
#include <QTest>

class TestProblemsAndReferrals : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void OpensFromTheCensus();
    void RecordsAndDeletesAProblem();
    void GivesChargesToAProblem();
    void KeepsWhatIsMarkedBeforeTheProblemIsChosen();
    void GivesOnlyHerOwnCharges();
    void MovesNoChargesAfterAFailedLoad();
    void RefersAServicePatient();
    void PrintsAnApprovedReferral();
    void RevokesOnlyWhatIsStillPending();
    void RecordsLeavingAgainstAdvice();
    void SavesTheMomentShownForALeavingWithoutOne();
    void DeletesNoOtherLeavingThanSheSaw();
};

namespace {

const QString servicePatient = Trial::AlsoWithPendingRequests;

void ChooseProblem(QWidget &window, const QString &start)
{
    window.show();
    QTest::keyClicks(Find(window, u"cboPatientProblem"_s), start);
}

QString ProblemOfSlip(Hospital &hospital, const QString &letter)
{
    return hospital.Value(u"SELECT PPCode FROM BILLING..tbBillDailyBill WHERE RefNum = ?"_s,
                          letter + Trial::MultiDiagnosis);
}

}

void TestProblemsAndReferrals::OpensFromTheCensus()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    const auto pick = [&](const QString &admission, const QString &entry) {
        const int row = RowWith(census, u"mshPxList"_s, CensusColumn::Admission, admission);
        RightClick(census, u"mshPxList"_s, row, [&](QMenu &menu) { Pick(menu, entry); });
    };
    const auto closeFor = [](const QString &admission) {
        return [admission](QWidget &window) {
            QVERIFY(NamedPatient(window).contains(admission));
            Press(window, Qt::Key_Escape);
        };
    };
    WhenAsked<frmPatientProblemMultiple>(closeFor(Trial::MultiDiagnosis));
    pick(Trial::MultiDiagnosis, u"mnuPatientProblem"_s);
    ExpectMessage(u"Patient ABESAMIS, MILAGROS GARCIA is not a SERVICE patient."_s);
    pick(Trial::Ordinary, u"mnuMSSReferral"_s);
    WhenAsked<frmMSSReferral>(closeFor(servicePatient));
    pick(servicePatient, u"mnuMSSReferral"_s);
    hospital.SetSite(Site::XJ);
    WhenAsked<frmHAMA>(closeFor(Trial::CashBasis));
    pick(Trial::CashBasis, u"mnuHAMA"_s);

    census.findChild<AlertBar *>()->PollAll();
    WhenAsked<frmDCRInstructionMedicationSheet>([](QWidget &sheet) { Click(sheet, u"cmdClose"_s); });
    Click(census, u"cmdDcrInstructions"_s);
    WhenAsked<frmListMSSReferrals>([](QWidget &list) { Click(list, u"cmdClose"_s); });
    census.findChild<QAction *>(u"mnuListMSSReferrals"_s)->trigger();
    ExpectMessage(u"you don't have access right"_s);
    census.findChild<QAction *>(u"mnuHCPTemplates"_s)->trigger();
}

void TestProblemsAndReferrals::RecordsAndDeletesAProblem()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::MultiDiagnosis);
    const auto recorded = [&] {
        QStringList problems;
        for (const Row &row : hospital.Inside().Query(
                 u"SELECT PPCode, HospNum, UserID FROM STATION..tbPatientProblem WHERE IDNum = ? ORDER BY PPCode"_s,
                 patient.admission))
            problems.append(row.Text(0) + row.Text(1) + row.Text(2));
        return problems.join(u' ');
    };
    frmPatientProblem single(hospital.Station(), patient, frmPatientProblem::Opener::DischargeOrder, nullptr);
    QCOMPARE(Find<QComboBox>(single, u"cboPatientProblem"_s).currentText(), u"Diabetes mellitus"_s);
    ChooseProblem(single, u"Hyp"_s);
    ProveSave(hospital, single, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Successfully updated patient's problem."_s);
        Click(single, u"cmdClick_2"_s);
    });
    QCOMPARE(recorded(), u"P01 P02 P03410023NURSE2"_s);

    frmPatientProblemMultiple list(hospital.Station(), patient, nullptr);
    WhenAsked<frmPatientProblem>([](QWidget &add) {
        ExpectMessage(u"Invalid selection for Patient Problem."_s);
        Click(add, u"cmdClick_2"_s);
        ChooseProblem(add, u"Dial"_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Successfully updated"_s);
        Click(add, u"cmdClick_2"_s);
    });
    Click(list, u"cmdButton_2"_s);
    QCOMPARE(list.Count(), 4);
    ExpectMessage(u"delete this patient problem?\n\nDialysis"_s, Answer::No);    // the new one
    Click(list, u"cmdButton_0"_s);
    ClickRow(list, u"grdList"_s, RowWith(list, u"grdList"_s, 0, u"Diabetes"_s));
    ExpectMessage(u"Do you really want to delete this patient problem?"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Successfully Deleted"_s);
    Click(list, u"cmdButton_0"_s);
    QVERIFY(!Find(list, u"cmdButton_0"_s)->isEnabled());    // a second press deletes no other one
    QCOMPARE(recorded(), u"P01 P03410023NURSE2 P04410023NURSE2"_s);
    QVERIFY(hospital.Inside().Exists(u"SELECT 1 FROM STATION..tbPatientProblem WHERE PPCode = 'P02'"_s));

    ClickRow(list, u"grdList"_s, 0);
    ExpectMessage(u"Do you really want to delete this patient problem?"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Successfully Deleted"_s);
    ExpectMessage(u"The problem was deleted."_s);
    FailOn(hospital.Station(), u"SELECT b.Description, a.PPCode"_s);
    Click(list, u"cmdButton_0"_s);
    hospital.Station().database.watch = nullptr;

    // With nothing to delete, nothing is reported as deleted
    hospital.Inside().Query(u"DELETE FROM STATION..tbPatientProblem"_s);
    Click(list, u"cmdRefresh"_s);
    QVERIFY(!Find(list, u"cmdButton_0"_s)->isEnabled());

    const Row visit = hospital.Row(u"SELECT TOP 1 IDNum, HospNum FROM PATIENT_DATA..tbOutPatient"_s);
    QCOMPARE(GetAdmissionHospitalNumber(hospital.Station(), visit.Text(0)), visit.Text(1));
    QCOMPARE(GetAdmissionHospitalNumber(hospital.Station(), visit.Text(0).toLower()), visit.Text(1));
}

void TestProblemsAndReferrals::GivesChargesToAProblem()
{
    Hospital hospital;
    frmListOfCharges charges(hospital.Station(), hospital.Patient(Trial::MultiDiagnosis), nullptr);
    const auto &ofProblem = Find<ListGrid>(charges, u"mshChargesForPP"_s);
    ExpectMessage(u"Invalid selection for Patient Problem."_s);
    Click(charges, u"cmdSave_0"_s);

    ChooseProblem(charges, u"Pneu"_s);
    QCOMPARE(ofProblem.Text(0, 2), u"INTRAVENOUS SET, MACRODRIP"_s);
    Find(charges, u"mshChargesForPP"_s)->setFocus();
    TypeKeys(charges, u"\n"_s);    // one Enter too many asks to remove nothing
    ExpectMessage(u"Are you sure you want to remove this item?"_s);
    SignAs(u"NURSE2"_s);
    Choose(charges, u"mshChargesForPP"_s, 0);
    QCOMPARE(ProblemOfSlip(hospital, u"C"_s), QString());

    for (const int count : {1, 0, 1}) {
        Choose(charges, u"mshCharges"_s, RowWith(charges, u"mshCharges"_s, 3, u'D' + Trial::MultiDiagnosis));
        QCOMPARE(ofProblem.Count(), count);
    }
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Successffuly Saved"_s);
    Click(charges, u"cmdSave_0"_s);
    QCOMPARE(ProblemOfSlip(hospital, u"D"_s) + ProblemOfSlip(hospital, u"R"_s), u"P01"_s);
}

void TestProblemsAndReferrals::KeepsWhatIsMarkedBeforeTheProblemIsChosen()
{
    Hospital hospital;
    hospital.Inside().Call(u"STATION..SavePatientProblem"_s, Trial::MultiDiagnosis, u"", u"P04", u"NURSE1");
    hospital.Inside().Query(    // the same item again on the slip
        u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum) "
        "SELECT IDNum, TransDate, RevenueID, ItemID, Description, 7, Amount, RefNum FROM BILLING..tbBillDailyBill WHERE RefNum = ?"_s,
        u'D' + Trial::MultiDiagnosis);
    frmListOfCharges charges(hospital.Station(), hospital.Patient(Trial::MultiDiagnosis), nullptr);
    const auto &ofProblem = Find<ListGrid>(charges, u"mshChargesForPP"_s);
    charges.show();
    Choose(charges, u"mshCharges"_s, RowWith(charges, u"mshCharges"_s, 4, u"7"_s));
    ChooseProblem(charges, u"Pneu"_s);
    QCOMPARE(ofProblem.Count(), 2);

    Find(charges, u"cboPatientProblem"_s)->setFocus();
    TypeKeys(charges, u"\nroom\n"_s);    // for the pneumonia
    const QString chosen = Find<QComboBox>(charges, u"cboPatientProblem"_s).currentText();
    ExpectMessage(u"Your entries are not saved and will be lost."_s, Answer::No);
    const bool isLast = Find<QComboBox>(charges, u"cboPatientProblem"_s).currentIndex() > 0;
    QTest::keyClick(Find(charges, u"cboPatientProblem"_s), isLast ? Qt::Key_Up : Qt::Key_Down);
    QCOMPARE(Find<QComboBox>(charges, u"cboPatientProblem"_s).currentText(), chosen);
    QCOMPARE(ofProblem.Count(), 3);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Successffuly Saved"_s);
    Click(charges, u"cmdSave_0"_s);
    QCOMPARE(hospital.Value(u"SELECT SUM(Quantity) FROM BILLING..tbBillDailyBill WHERE RefNum = ? AND PPCode = 'P01'"_s,
                            u'D' + Trial::MultiDiagnosis),
             u"7"_s);
}

// Those that the problem had when she opened the window are not given to it again
void TestProblemsAndReferrals::GivesOnlyHerOwnCharges()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        const auto give = [&](const QString &letter, const QString &problem) {
            hospital.Inside().Query(u"UPDATE BILLING..tbBillDailyBill SET PPCode = ? WHERE RefNum = ?"_s, problem,
                                    letter + Trial::MultiDiagnosis);
        };
        const auto save = [](QWidget &charges, const QString &message) {
            SignAs(u"NURSE2"_s);
            ExpectMessage(message);
            Click(charges, u"cmdSave_0"_s);
        };
        const auto problems = [&] { return ProblemOfSlip(hospital, u"C"_s) + u'|' + ProblemOfSlip(hospital, u"D"_s); };
        frmListOfCharges charges(hospital.Station(), hospital.Patient(Trial::MultiDiagnosis), nullptr);
        ChooseProblem(charges, u"Pneu"_s);
        QCOMPARE(problems(), u"P01|"_s);
        Choose(charges, u"mshCharges"_s, RowWith(charges, u"mshCharges"_s, 3, u'D' + Trial::MultiDiagnosis));
        meanwhile([&] {
            give(u"C"_s, u"P02"_s);
            give(u"D"_s, u"P02"_s);
        });
        save(charges, u"was given to another problem"_s);
        QCOMPARE(problems(), u"P02|P02"_s);
        give(u"D"_s, {});
        save(charges, u"Successffuly Saved"_s);
        QCOMPARE(problems(), u"P02|P01"_s);
    });
}

void TestProblemsAndReferrals::MovesNoChargesAfterAFailedLoad()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Call(u"STATION..SavePatientProblem"_s, Trial::MultiDiagnosis, u"", u"P04", u"NURSE1");
    frmListOfCharges charges(station, hospital.Patient(Trial::MultiDiagnosis), nullptr);
    ChooseProblem(charges, u"P"_s);
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"ChargesPosted"))
            throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
    };
    ExpectMessage(u"No answer."_s);
    QTest::keyClick(Find(charges, u"cboPatientProblem"_s), Qt::Key_Down);
    station.database.watch = nullptr;

    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Successffuly Saved"_s);
    Click(charges, u"cmdSave_0"_s);
    QCOMPARE(ProblemOfSlip(hospital, u"C"_s), u"P01"_s);
}

void TestProblemsAndReferrals::RefersAServicePatient()
{
    Hospital hospital;
    frmMSSReferral referral(hospital.Station(), hospital.Patient(servicePatient), std::nullopt, nullptr);
    Click(referral, u"chk2"_s);
    Click(referral, u"chk5"_s);
    ExpectMessage(u"Please specify other reasons."_s);
    Click(referral, u"cmdSave"_s);
    TypeKeys(referral, u"Can't pay"_s);
    Click(referral, u"chk5"_s);
    Click(referral, u"chk5"_s);
    TypeKeys(referral, u" the fare"_s);
    const QString setClass = u"UPDATE PATIENT_DATA..tbPatient2 SET PatientClass = '%1' WHERE IDNum = '%2'"_s;
    ChangeAtCommit(hospital, setClass.arg(u"P"_s, servicePatient));
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"is not a SERVICE patient"_s);
    Click(referral, u"cmdSave"_s);
    hospital.Inside().Query(setClass.arg(u"S"_s, servicePatient));
    ProveSave(hospital, referral, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"You have successfully saved referral request to MSS."_s);
        Click(referral, u"cmdSave"_s);
    });
    QCOMPARE(
        hospital.Value(
            u"SELECT TOP 1 Idnum + HospNum + Diagnosis + Tick1 + Tick2 + Tick3 + Tick4 + Tick5 + UserID + StationID "
            "FROM STATION..tbNurseMSSReferral ORDER BY ReferralNo DESC"_s),
        u"2600025410025TYPE 2 DIABETES, POORLY CONTROLLEDNYNNYNURSE23W"_s);
    QCOMPARE(CurrentDiagnosis(hospital.Patient(Trial::WithoutPapers)), u"BRONCHIAL ASTHMA, CONTROLLED"_s);

    frmListMSSReferrals list(hospital.Station(), nullptr);
    WhenAsked<frmMSSReferral>([](QWidget &view) {
        QCOMPARE(TextOf(view, u"txtOthers"_s), u"Can't pay the fare"_s);
        QVERIFY(Find<QCheckBox>(view, u"chk2"_s).isChecked() && !Find<QCheckBox>(view, u"chk1"_s).isChecked());
        QVERIFY(!Find(view, u"cmdSave"_s)->isVisible() && !Find(view, u"chk1"_s)->isEnabled());
        Click(view, u"cmdClose"_s);
    });
    Choose(list, u"grdList"_s, 0);
}

void TestProblemsAndReferrals::PrintsAnApprovedReferral()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseMSSReferral SET DateApproved = '03/04/2031', ScheduleDate = '03/06/2031'"_s);
    frmListMSSReferrals list(hospital.Station(), nullptr);
    const auto offered = [&] {
        return std::pair(Find(list, u"cmdPending_0"_s)->isEnabled(), Find(list, u"cmdPending_1"_s)->isEnabled());
    };
    const auto click = [&](const QString &status) {
        ClickRow(list, u"grdList"_s, RowWith(list, u"grdList"_s, ReferralColumn::Status, status));
        return offered();
    };
    QCOMPARE(offered(), std::pair(false, false));
    QCOMPARE(click(u"PENDING"_s), std::pair(false, true));
    QCOMPARE(click(u"REVOKED"_s), std::pair(false, false));
    QCOMPARE(click(u"CASH-BASIS"_s), std::pair(true, false));
    QCOMPARE(click(u"DISAPPROVED"_s), std::pair(false, false));
    click(u"INCLUDE TO BILL"_s);
    const QString admission = Find<ListGrid>(list, u"grdList"_s).Selected()->Trimmed(ReferralColumn::Admission);
    ExpectReport({u"Date: 03/04/2031 Re: Request for medical assistance"_s, u"O'BRIEN"_s,
                  u"Admission no. "_s + admission,
                  u"Class D Other reasons No relative in town Scheduled for 03/06/2031 VALDEZ, LORNA"_s});
    Click(list, u"cmdPending_0"_s);
    const Row referral = *Find<ListGrid>(list, u"grdList"_s).Selected();
    QCOMPARE(SubjectLine(ReferralReport(hospital.Station(), referral)),
             u"ÑÁÑEZ-O'BRIEN, MARÍA JOSÉ MUÑOZ  ·  Hosp. no. 410020  ·  Adm. no. "_s + admission);
}

void TestProblemsAndReferrals::RevokesOnlyWhatIsStillPending()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmListMSSReferrals list(station, nullptr);
    const auto status = [&] { return Find<ListGrid>(list, u"grdList"_s).Text(0, ReferralColumn::Status); };
    ClickRow(list, u"grdList"_s, 0);
    hospital.SetClock(station.database.Now().addSecs(180));
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    SignAs(u"NURSE2"_s, u"Entered twice"_s);
    ExpectMessage(u"no longer pending"_s);
    Click(list, u"cmdPending_1"_s);
    QCOMPARE(status(), u"CASH-BASIS"_s);

    SaveReferral(station, hospital.Patient(Trial::Vip), {}, u"NURSE1"_s);
    Click(list, u"cmdRefresh"_s);
    ClickRow(list, u"grdList"_s, 0);
    const QString decide = u"UPDATE STATION..tbNurseMSSReferral SET Status = '%1' WHERE Idnum = '%2'"_s;
    ChangeBefore(hospital, u"UPDATE STATION..tbNurseMSSReferral"_s, decide.arg(u"I"_s, Trial::Vip));
    SignAs(u"NURSE2"_s, u"Entered twice"_s);
    ExpectMessage(u"no longer pending"_s);
    Click(list, u"cmdPending_1"_s);
    QCOMPARE(status(), u"INCLUDE TO BILL"_s);

    station.database.watch = nullptr;
    hospital.Inside().Query(decide.arg(u"P"_s, Trial::Vip));
    Click(list, u"cmdRefresh"_s);
    ClickRow(list, u"grdList"_s, 0);
    SignAs(u"NURSE2"_s, u"Entered twice"_s);
    Click(list, u"cmdPending_1"_s);
    QCOMPARE(status(), u"REVOKED"_s);
    QCOMPARE(Find<ListGrid>(list, u"grdList"_s).Text(1, ReferralColumn::Status), u"CASH-BASIS"_s);
    QVERIFY(!Find(list, u"cmdPending_1"_s)->isEnabled());
    QCOMPARE(
        hospital.Value(u"SELECT Idnum + UserID FROM STATION..tbStationLogs WHERE Remarks = 'Revoke MSS Referral'"_s),
        Trial::Vip + u"NURSE2"_s);
}

void TestProblemsAndReferrals::RecordsLeavingAgainstAdvice()
{
    Hospital hospital;
    hospital.SetClock({QDate(2031, 3, 4), QTime(21, 5)});
    const Patient patient = hospital.Patient(Trial::Ordinary);
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseHAMA (IDNum) VALUES (?)"_s, Trial::CashBasis);
    frmHAMA first(hospital.Station(), patient, nullptr);
    TypeKeys(first, u"ana\tdaughter\tben"_s);
    ExpectMessage(u"Please provide reason for HAMA."_s);
    Click(first, u"cmdButton_0"_s);
    Type(first, u"txtReasonHAMA"_s, u"Can't pay"_s);
    hospital.SetClock({QDate(2031, 3, 4), QTime(21, 40)});    // he was gone before
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"HAMA details successfully recorded."_s);
    Press(first, Qt::Key_Return);    // what she types on is her User ID

    hospital.SetClock({QDate(2031, 5, 6), QTime(7, 0)});
    hospital.SetSite(Site::XJ);
    frmHAMA again(hospital.Station(), patient, nullptr);
    Type(again, u"txtReasonCantSign"_s, u"Weak hand"_s);
    ProveSave(hospital, again, [&] {
        SignAs(u"NURSE2"_s);
        ExpectReport(
            {patient.name, u"03/04/2031 09:05:00 PM"_s, u"Weak hand"_s, u"ANA Relative (DAUGHTER) BEN Witness"_s},
            {u"Can't pay"_s});
        Click(again, u"cmdButton_0"_s);
    });
    QCOMPARE(hospital.Value(u"SELECT Reason + ReasonHAMA + UserID FROM STATION..tbNurseHAMA WHERE IDNum = ?"_s,
                            patient.admission),
             u"Weak handCan't payNURSE2"_s);

    ProveSave(hospital, again, [&] {
        ExpectMessage(u"Are you sure you want to delete"_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"record deleted."_s);
        Click(again, u"cmdButton_2"_s);
    });
    QCOMPARE(hospital.Value(u"SELECT MIN(IDNum) + MAX(IDNum) FROM STATION..tbNurseHAMA WHERE IDNum IN (?, ?)"_s,
                            patient.admission, Trial::CashBasis),
             Trial::CashBasis + Trial::CashBasis);
    QCOMPARE(
        hospital.Value(
            u"SELECT UserID + Remarks FROM STATION..tbStationLogs WHERE Remarks LIKE 'DELETE HAMA%' AND Idnum = ?"_s,
            patient.admission),
        u"NURSE2DELETE HAMA: Can't pay:Weak hand:ANA:DAUGHTER:BEN:03/04/2031:09:05:00 PM"_s);
}

void TestProblemsAndReferrals::SavesTheMomentShownForALeavingWithoutOne()
{
    Hospital hospital;
    hospital.SetClock({QDate(2031, 3, 4), QTime(21, 5)});
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseHAMA (IDNum, ReasonHAMA) VALUES (?, 'No money')"_s,
                            Trial::Ordinary);
    frmHAMA window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Type(window, u"txtWitness"_s, u"Ben"_s);
    SignAs();
    ExpectMessage(u"HAMA details successfully recorded."_s);
    Click(window, u"cmdButton_0"_s);
    const Hama stored = ReadHama(hospital.Station(), Trial::Ordinary);
    QCOMPARE(QDateTime(stored.date, stored.time), QDateTime(QDate(2031, 3, 4), QTime(21, 5)));
}

void TestProblemsAndReferrals::DeletesNoOtherLeavingThanSheSaw()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseHAMA (IDNum, Witness, ReasonHAMA) VALUES (?, 'BEN', 'No money')"_s,
            Trial::Ordinary);
        frmHAMA window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
        meanwhile([&] { hospital.Inside().Query(u"UPDATE STATION..tbNurseHAMA SET Witness = 'CARL'"_s); });
        ExpectMessage(u"Are you sure you want to delete"_s);
        SignAs();
        ExpectMessage(u"Witness: CARL\n\nDelete it all the same?"_s, Answer::No);
        Click(window, u"cmdButton_2"_s);
        QCOMPARE(hospital.Value(u"SELECT Witness FROM STATION..tbNurseHAMA WHERE IDNum = ?"_s, Trial::Ordinary),
                 u"CARL"_s);
    });
}

QTEST_MAIN(TestProblemsAndReferrals)
#include "TestProblemsAndReferrals.moc"
