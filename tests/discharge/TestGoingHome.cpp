#include "BesideAnotherStation.h"
#include "FailOn.h"
#include "GoingHome.h"
#include "Requests.h"
#include "census/alerts/AlertBar.h"
#include "chart/frmFinal.h"
#include "data/Account.h"
#include "dialogs/frmMessage.h"
#include "dialogs/frmSearch.h"
#include "discharge/caserates/StoredCoding.h"
#include "discharge/caserates/frmEditDiagnosis.h"
#include "discharge/order/Leaving.h"
#include "discharge/order/frmBillingChecklist.h"
#include "discharge/order/frmDischargeComm.h"
#include "discharge/order/frmDischargeMenu.h"
#include "discharge/order/frmHBPS.h"
#include "discharge/problems/frmListOfCharges.h"
#include "discharge/problems/frmPatientProblem.h"
#include "discharge/transfer/Transfer.h"
#include "discharge/transfer/frmNotificationOfRoomTransfer.h"

#include <QAbstractButton>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QTabWidget>
#include <QTest>

namespace {

const QString sendQuestion = u"Are you sure you want to Send Final Discharge Order"_s;

// The order that was sent, as it stood before
void Unsend(Hospital &hospital)
{
    Settle(hospital, Trial::ForDischarge);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseDischargeNotice SET RecordStatus = 'S', CovidOnly = '1' WHERE IDNum = ?"_s,
        Trial::ForDischarge);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isForDischarge = 0 WHERE IDNum = ?"_s,
                            Trial::ForDischarge);
}

void SignsWhile(const std::function<void()> &meanwhile)
{
    WhenAsked<frmTransaction_UserValidation>([meanwhile](QWidget &dialog) {
        meanwhile();
        LogInAs(u"NURSE1"_s)(dialog);
    });
}

struct OpenedMenu : frmDischargeMenu {
    OpenedMenu(Hospital &hospital, const QString &admission, bool sendsOrders = true)
        : frmDischargeMenu(hospital.Station(), hospital.Patient(admission),
                           {[sendsOrders] { return sendsOrders; }, [] { return true; }}, nullptr)
    {
        show();
    }
};

QString LastLog(Hospital &hospital, const QString &admission)
{
    return StoredLines(
        hospital, u"SELECT TOP 1 Remarks, UserID FROM STATION..tbStationLogs WHERE Idnum = ? ORDER BY TransNum DESC"_s,
        admission);
}

int RowOf(QWidget &list, const QString &column, const QString &value)
{
    const ListGrid &grid = Find<ListGrid>(list, u"grdList"_s);
    for (int row = 0; row < grid.Count(); ++row) {
        if (grid.Record(row).Trimmed(column) == value)
            return row;
    }
    return -1;
}

}

class TestGoingHome : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void FromTheOrderToTheEmptyBed();
    void SendingIsRefused_data();
    void SendingIsRefused();
    void SendsOnceAndWhole();
    void AsksAboutProblems();
    void AnotherStationIsQuicker();
    void KeepsWhatAnotherStationHasSaved();
    void SendsOnlyWhatSheHasRead();
    void SendsNothingOverAnothersEntriesUnasked();
    void HerFirstRemarkIsHersAgain();
    void ProposesNoFeeToAFormerDoctor();
    void AsksWhereBothHaveChangedTheOrder();
    void TheEditorAsksBeforeReplacingAnOrdersSave();
    void TheCovidMarkFollowsTheOrderAtBilling();
    void TheDischargeTabFollowsTheAccount();
    void RevokesUntilBillingHasIt();
    void ShowsTheStoredOrderWhenAnotherHasRevoked();
    void ThePlainOrderAsksOnlyWithoutAnAnswer();
    void ADoctorMayChangeForADay();
    void TransfersByThreeRoads_data();
    void TransfersByThreeRoads();
    void OrdersGoOnAfterHerOwnMove();
    void TransferIsRefused();
    void RevokesASentTransfer();
    void DischargesFromTheChart();
    void AYesIsNotForWhatIsSavedDuringTheQuestion();
    void TheEditorAsksAgainAboutASaveDuringTheQuestion();
    void OrdersThatStayAreNotSaidToBeSent();
};

void TestGoingHome::FromTheOrderToTheEmptyBed()
{
    Hospital hospital;
    const QString admission = Trial::Vip;    // alone in 317
    Settle(hospital, admission);
    Station &station = hospital.Station();
    frmFinal chart(station, hospital.Patient(admission), nullptr);
    WhenAsked<frmHBPSCaseRate>([](QWidget &order) {
        TypeKeys(order, u"I50.0\n"_s);
        FromMenu(order, 0, u"mnuCase1"_s);
        Enter(order, u"flxCaseRate1Dr"_s, 0, 2, u"4710\n"_s);
        ExpectMessage(u"No patient problem tagged for this patient."_s);
        ExpectMessage(sendQuestion);
        SignAs();
        ExpectMessage(u"Final discharge order sent."_s);
        Click(order, u"Command1_1"_s);
    });
    Press(chart, Qt::Key_F9);
    chart.hide();
    QCOMPARE(StoredState(hospital, admission), u"F|NURSE1|1"_s);

    const auto progress = [&] {
        frmBillingChecklist checklist(station, hospital.Patient(admission), nullptr);
        const ListGrid &list = Find<ListGrid>(checklist, u"grdList"_s);
        QString steps;
        for (const int row : {0, 1, 2, list.Count() - 2, list.Count() - 1})
            steps += list.Text(row, u"Done").left(1);
        frmDischargeComm ready(station, nullptr);
        frmDischargePaidPx paid(station, nullptr);
        return steps + (RowOf(ready, u"IDNum"_s, admission) < 0 ? u""_s : u" ready"_s)
            + (RowOf(paid, u"IDNum"_s, admission) < 0 ? u""_s : u" paid"_s);
    };
    QCOMPARE(progress(), u"YNNNN"_s);
    for (const QString &expected : {u"YYYNN"_s, u"YYYYN ready"_s, u"YYYYY ready paid"_s}) {
        Later(hospital, 2);
        QCOMPARE(progress(), expected);
    }
    hospital.Inside().Query(u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, Amount) "
                            "VALUES (?, GETDATE(), 'PH', 0.005)"_s,
                            admission);    // as a surcharge leaves it; nobody can pay that
    QCOMPARE(progress(), u"YYYYY ready paid"_s);

    QVERIFY(FindFreeRooms(station, u"317"_s).IsEmpty());
    AlertBar alerts(station, Alerts(), nullptr);
    alerts.PollAll();
    WhenAsked<frmDischargeComm>([&](QWidget &list) {
        ClickRow(list, u"grdList"_s, RowOf(list, u"IDNum"_s, admission));
        ExpectMessage(u"Are you sure you want to discharge NATIVIDAD, ISIDRO SANTOS?"_s);
        SignAs();
        ExpectMessage(u"Patient successfully discharged."_s);
        Click(list, u"cmdDischarge"_s);
        QCOMPARE(RowOf(list, u"IDNum"_s, admission), -1);
        QVERIFY(RowOf(list, u"IDNum"_s, Trial::Billed) >= 0);
        QVERIFY(!Find(list, u"cmdDischarge"_s)->isEnabled());    // nobody else is chosen in his place
        Press(list, Qt::Key_Return);
        QCOMPARE(list.focusWidget()->objectName(), u"grdList"_s);    // for the next name
        list.close();
    });
    Click(alerts, u"Agent1"_s);
    QVERIFY(!FindFreeRooms(station, u"317"_s).IsEmpty());
    QCOMPARE(
        StoredLines(
            hospital,
            u"SELECT Remarks, UserID FROM STATION..tbStationLogs WHERE Idnum = ? AND Remarks LIKE '%DISCHARGE%' ORDER BY TransNum"_s,
            admission),
        u"DISCHARGE ORDER SENT|NURSE1\nPATIENT DISCHARGED|NURSE1"_s);
}

void TestGoingHome::SendingIsRefused_data()
{
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("refusal");

    QTest::newRow("closed") << "UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE() WHERE IDNum = ?"
                            << "account has already been closed";
    QTest::newRow("pending")
        << "INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus) VALUES (?, 'LB', 'CBC', '')"
        << "There are still pending requests.";
    QTest::newRow("no diagnosis") << "DELETE FROM PATIENT_DATA..TBPATIENTDIAGNOSIS WHERE IDNum = ?"
                                  << "final diagnosis must be entered";
    QTest::newRow("first fee") << "UPDATE STATION..tbNurseProfFees SET Amount = 2699 WHERE CaseType = '1' AND IDNum = ?"
                               << "'Case Rate 1 Doctor' must not be less than 2,700.";
    QTest::newRow("second fee") << "DELETE FROM STATION..tbNurseProfFees WHERE CaseType = '2' AND IDNum = ?"
                                << "'Case Rate 2 Doctor' must not be less than 1,500.";
    QTest::newRow("tank")
        << "INSERT INTO STATION..tbOpenCloseTank (IDNum, ItemID, Status, OpeningTime) VALUES (?, '203', 1, GETDATE())"
        << "There is still an open oxygen tank.";
    QTest::newRow("instructions")
        << "INSERT INTO STATION..tbNurseDischargeInstructions (IDNum, Instructions, Medications) VALUES (?, '', 'X')"
        << "Please complete discharge instructions";
}

void TestGoingHome::SendingIsRefused()
{
    QFETCH(QString, change);
    QFETCH(QString, refusal);
    Hospital hospital;
    Unsend(hospital);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET EnableSaveButtonDischargeOrder = 1"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET RequireDcrInstructionsBeforeClearance = 1"_s);
    hospital.Inside().Query(change, Trial::ForDischarge);
    const QByteArray before = hospital.Fingerprint();

    OpenedOrder order(hospital, Trial::ForDischarge);
    if (refusal.contains(u"diagnosis"))
        ExpectMessage(u"Fees that were entered for another one were removed."_s);
    ExpectMessage(refusal);
    Click(order, u"Command1_1"_s);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestGoingHome::SendsOnceAndWhole()
{
    Hospital hospital;
    Unsend(hospital);
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET RequireDcrInstructionsBeforeClearance = 1"_s);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseDischargeInstructions (IDNum, Instructions, Medications) VALUES (?, 'REST', '')"_s,
        Trial::ForDischarge);
    const QString problems
        = u"SELECT a.AllowSeparateClaim AS Own, b.AllowSeparateClaim FROM STATION..tbPatientProblem a "
          "INNER JOIN BUILD_FILE..tbPatientProblem b ON b.PPCode = a.PPCode WHERE a.PPCode = 'P01' AND a.IDNum = ?"_s;
    hospital.Inside().Query(u"INSERT INTO STATION..tbPatientProblem (IDNum, PPCode) VALUES (?, 'P01')"_s,
                            Trial::ForDischarge);

    OpenedOrder order(hospital, Trial::ForDischarge);
    ProveSave(hospital, order, [&] {
        ExpectMessage(sendQuestion);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Final discharge order sent."_s);
        Click(order, u"Command1_1"_s);
    });
    QCOMPARE(StoredState(hospital, Trial::ForDischarge), u"F|NURSE2|1"_s);
    QCOMPARE(StoredLines(hospital, problems, Trial::ForDischarge), u"0|1"_s);
    QCOMPARE(StoredLines(hospital, problems, Trial::MultiDiagnosis), u"|1"_s);
}

void TestGoingHome::AsksAboutProblems()
{
    Hospital hospital;
    Unsend(hospital);
    OpenedOrder order(hospital, Trial::ForDischarge);
    Click(order, u"optCovid_1"_s);
    ExpectMessage(u"No patient problem tagged for this patient."_s, Answer::No);
    WhenAsked<frmPatientProblem>([&](QWidget &problem) {
        hospital.Inside().Query(u"INSERT INTO STATION..tbPatientProblem (IDNum, PPCode) VALUES (?, 'P01')"_s,
                                Trial::ForDischarge);
        problem.close();
    });
    WhenAsked<frmListOfCharges>([](QWidget &charges) { charges.close(); });
    ExpectMessage(sendQuestion, Answer::No);
    Click(order, u"Command1_1"_s);
    QCOMPARE(StoredState(hospital, Trial::ForDischarge), u"S|NURSE1|0"_s);
}

void TestGoingHome::AnotherStationIsQuicker()
{
    Hospital hospital;
    Unsend(hospital);
    Station &station = hospital.Station();
    {
        OpenedOrder order(hospital, Trial::ForDischarge);
        ExpectMessage(sendQuestion);
        SignsWhile([&] { Request(hospital, Trial::ForDischarge); });
        ExpectMessage(u"There are still pending requests."_s);
        Click(order, u"Command1_1"_s);

        Settle(hospital, Trial::ForDischarge);
        ExpectMessage(sendQuestion);
        SignsWhile([&] { WriteDischargeOrder(station, Trial::ForDischarge, {}, OrderStep::Send, u"NURSE2"_s); });
        ExpectMessage(u"has already been sent to Billing"_s);
        Click(order, u"Command1_1"_s);
        QVERIFY_THROWS_EXCEPTION(DatabaseError,
                                 WriteDischargeOrder(station, Trial::ForDischarge, {}, OrderStep::Save, u"NURSE1"_s));
        QCOMPARE(StoredState(hospital, Trial::ForDischarge), u"F|NURSE2|1"_s);
    }
    {
        Settle(hospital, Trial::Ordinary);
        OpenedMenu menu(hospital, Trial::Ordinary);
        hospital.Inside().Query(
            u"INSERT INTO BUILD_FILE..tbCoRoom (RoomID, StationID, Capacity) VALUES ('399', '3W', 1)"_s);
        ChooseRoom(menu, u"399"_s);
        ExpectMessage(u"Are you sure you want to transfer"_s);
        SignsWhile([&] {
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '399' WHERE IDNum = ?"_s, Trial::Vip);
        });
        ExpectMessage(u"The room has no free bed any more."_s);
        Click(menu, u"cmdOptions_0"_s);
        QCOMPARE(hospital.Patient(Trial::Ordinary).room, u"301"_s);
        const Transaction change(station.database);
        QVERIFY_THROWS_EXCEPTION(Refused,
                                 TransferRoom(station, hospital.Patient(Trial::Ordinary), u"399"_s, u"HEAD1"_s));
    }
    Settle(hospital, Trial::Billed);
    frmDischargeComm list(station, nullptr);
    ClickRow(list, u"grdList"_s, RowOf(list, u"IDNum"_s, Trial::Billed));
    ExpectMessage(u"Are you sure you want to discharge"_s);
    SignsWhile([&] { DischargePatient(station, Trial::Billed, u"HEAD1"_s); });
    ExpectMessage(u"The patient has already been discharged."_s);
    Click(list, u"cmdDischarge"_s);
    for (const QString &goneOrOpen : {Trial::Billed, Trial::Ordinary})
        QVERIFY_THROWS_EXCEPTION(
            DatabaseError,
            station.database.Call(u"STATION..Quorvin_DischargePatient"_s, goneOrOpen, station.id, u"NURSE1"_s));
}

// Each field stands by itself, and neither the editor nor a doctor at billing leaves a signature
void TestGoingHome::KeepsWhatAnotherStationHasSaved()
{
    const QString admission = Trial::ForDischarge;
    const QString notice = u"SELECT Remarks, CovidOnly FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s;
    BesideAnotherStation([&](Hospital &hospital, const Meanwhile &meanwhile) {
        const auto remark = [&](const QString &text) {
            hospital.Inside().Query(u"UPDATE STATION..tbNurseDischargeNotice SET Remarks = ? WHERE IDNum = ?"_s, text,
                                    admission);
        };
        Unsend(hospital);
        OpenedOrder order(hospital, admission);
        Click(order, u"optCovid_1"_s);
        meanwhile([&] {
            remark(u"WAIT FOR THE X-RAY"_s);
            Coding corrected = ReadSavedCoding(hospital.Station(), admission);
            QVERIFY(TagRow(corrected, 1, CaseTag::None));    // in the editor; not even the text changes
            SaveFinalDiagnosis(hospital.Station(), admission, corrected);
        });
        SaveOrder(order);
        QCOMPARE(StoredLines(hospital, notice, admission), u"WAIT FOR THE X-RAY|0"_s);
        QCOMPARE(TextOf(order, u"txtRemarks"_s), u"WAIT FOR THE X-RAY"_s);
        QVERIFY(StoredFees(hospital, admission)
                    .startsWith(u"1|D022|Valdez, Sofia Aquino|3500|\n2|D001|Alvarado, Renato Reyes||\n"));
        QVERIFY(StoredCoding(hospital, admission).startsWith(u"1|J45.9|"));
        QVERIFY(StoredCoding(hospital, admission).contains(u"\n|D50.9|"));
        QVERIFY(!Find(order, u"flxCaseRate2Dr"_s)->isEnabled());
    });
}

void TestGoingHome::SendsOnlyWhatSheHasRead()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        Unsend(hospital);
        OpenedOrder order(hospital, Trial::ForDischarge);
        Enter(order, u"mshflxPF"_s, 1, 0, u"D002\n700\n"_s);
        meanwhile([&] {
            hospital.Inside().Query(
                u"UPDATE STATION..tbNurseDischargeNotice SET Remarks = 'WAIT FOR THE X-RAY' WHERE IDNum = ?"_s,
                Trial::ForDischarge);
        });
        const auto send = [&](const QString &outcome) {
            ExpectMessage(sendQuestion);
            SignAs();
            ExpectMessage(outcome);
            Click(order, u"Command1_1"_s);
        };
        send(u"\nRemarks: WAIT FOR THE X-RAY\n"_s);
        QCOMPARE(StoredState(hospital, Trial::ForDischarge), u"S|NURSE1|0"_s);
        QCOMPARE(TextOf(order, u"txtRemarks"_s), u"WAIT FOR THE X-RAY"_s);
        send(u"Final discharge order sent."_s);
        QVERIFY(StoredFees(hospital, Trial::ForDischarge).endsWith(u"\n|D002|Basilio, Carmina Santos|700|"));
    });
}

// The second time too, when hers would replace what others have entered into the same list
void TestGoingHome::SendsNothingOverAnothersEntriesUnasked()
{
    Hospital hospital;
    Unsend(hospital);
    OpenedOrder order(hospital, Trial::ForDischarge);
    Enter(order, u"mshflxPF"_s, 1, 0, u"D002\n700\n"_s);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseDischargeNotice SET Remarks = 'WAIT FOR THE X-RAY' WHERE IDNum = ?"_s,
        Trial::ForDischarge);
    hospital.Inside().Query(u"UPDATE STATION..tbNurseProfFees SET Amount = 9000 WHERE CaseType = '1' AND IDNum = ?"_s,
                            Trial::ForDischarge);
    const auto send = [&](const QString &message, Answer answer) {
        ExpectMessage(sendQuestion);
        SignAs();
        ExpectMessage(message, answer);
        if (answer == Answer::Yes)
            ExpectMessage(u"Final discharge order sent."_s);
        Click(order, u"Command1_1"_s);
    };
    send(u"\nRemarks: WAIT FOR THE X-RAY\n"_s, Answer::No);
    send(u"\nDoctors' fees: Valdez, Sofia Aquino 9,000; "_s, Answer::No);
    QCOMPARE(StoredState(hospital, Trial::ForDischarge), u"S|NURSE1|0"_s);
    send(u"\nDoctors' fees: Valdez, Sofia Aquino 9,000; "_s, Answer::Yes);
    QVERIFY(StoredFees(hospital, Trial::ForDischarge).endsWith(u"\n|D002|Basilio, Carmina Santos|700|"));
}

void TestGoingHome::HerFirstRemarkIsHersAgain()
{
    Hospital hospital;
    Unsend(hospital);
    const QString remarks = u"SELECT Remarks FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s;
    OpenedOrder order(hospital, Trial::ForDischarge);
    const QString first = TextOf(order, u"txtRemarks"_s);
    Type(order, u"txtRemarks"_s, u"AT NOON"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbNurseDischargeNotice SET Remarks = 'BY AMBULANCE' WHERE IDNum = ?"_s,
                            Trial::ForDischarge);
    hospital.Inside().Query(u"UPDATE STATION..tbNurseProfFees SET Amount = 9000 WHERE CaseType = '1' AND IDNum = ?"_s,
                            Trial::ForDischarge);
    const auto send = [&](const QString &remark, const QString &message) {
        Type(order, u"txtRemarks"_s, remark);
        ExpectMessage(sendQuestion);
        SignAs();
        ExpectMessage(message, Answer::No);
        Click(order, u"Command1_1"_s);
    };
    send(u"AT NOON"_s, u"The order was not sent."_s);
    send(first, u"\nRemarks: BY AMBULANCE\n"_s);    // and not what others have stored, unasked
    QCOMPARE(StoredLines(hospital, remarks, Trial::ForDischarge), u"BY AMBULANCE"_s);
    send(u"BY AMBULANCE"_s, u"Final discharge order sent."_s);
    QCOMPARE(StoredLines(hospital, remarks, Trial::ForDischarge), u"BY AMBULANCE"_s);
}

void TestGoingHome::ProposesNoFeeToAFormerDoctor()
{
    BesideAnotherStation([](Hospital &hospital, const Meanwhile &meanwhile) {
        Unsend(hospital);
        hospital.Inside().Query(u"DELETE FROM STATION..tbNurseProfFees WHERE IDNum = ?"_s, Trial::ForDischarge);
        OpenedOrder order(hospital, Trial::ForDischarge);
        Type(order, u"txtRemarks"_s, u"BY AMBULANCE"_s);
        meanwhile([&] {
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr1 = 'D012' WHERE IDNum = ?"_s,
                                    Trial::ForDischarge);
        });
        SaveOrder(order);
        QCOMPARE(Shown(order, u"flxCaseRate1Dr"_s, 0), u"D012|Ledesma, Cristina Rivera|"_s);
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET AttendingDr1 = 'D014' WHERE IDNum = ?"_s,
                                Trial::ForDischarge);
        OpenedOrder later(hospital, Trial::ForDischarge);
        Enter(later, u"flxCaseRate1Dr"_s, 0, 2, u"5000\n"_s);
        SaveOrder(later);
        QCOMPARE(StoredFees(hospital, Trial::ForDischarge), u"1|D014|Nieto, Rosario Santos|5000|"_s);
    });
}

void TestGoingHome::AsksWhereBothHaveChangedTheOrder()
{
    Hospital hospital;
    const QString admission = Trial::ForDischarge;
    OpenedOrder order(hospital, admission, u"DOCTOR1"_s);
    const auto declines = [&](const QString &question) {
        const QString before = StoredCoding(hospital, admission) + StoredFees(hospital, admission);
        SignAs(u"DOCTOR1"_s);
        ExpectMessage(question, Answer::No);
        Click(order, u"Command1_0"_s);
        QCOMPARE(StoredCoding(hospital, admission) + StoredFees(hospital, admission), before);
    };
    Enter(order, icdGrid, 2, 0, u"I10\n"_s);
    Coding corrected = ReadSavedCoding(hospital.Station(), admission);
    QVERIFY(TagRow(corrected, 1, CaseTag::None));
    SaveFinalDiagnosis(hospital.Station(), admission, corrected);
    declines(u"\nFinal diagnosis: BRONCHIAL ASTHMA IN ACUTE EXACERBATION (case rate 1); IRON DEFICIENCY ANEMIA\n"_s);
    ExpectMessage(u"\nFinal diagnosis: "_s);
    SaveOrder(order, u"DOCTOR1"_s);
    QVERIFY(StoredCoding(hospital, admission).contains(u"\n2|D50.9|"));
    QVERIFY(StoredFees(hospital, admission).contains(u"\n2|D001|Alvarado, Renato Reyes|1500|"));

    Enter(order, u"flxCaseRate1Dr"_s, 0, 2, u"4000\n"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbNurseProfFees SET Amount = 9000 WHERE CaseType = '1' AND IDNum = ?"_s,
                            admission);
    declines(u"\nDoctors' fees: Valdez, Sofia Aquino 9,000; "_s);
}

void TestGoingHome::TheEditorAsksBeforeReplacingAnOrdersSave()
{
    Hospital hospital;
    Unsend(hospital);
    frmEditDiagnosis editor(hospital.Station(), hospital.Patient(Trial::ForDischarge), nullptr);
    TypeKeys(editor, u"A09\n"_s);
    {
        OpenedOrder order(hospital, Trial::ForDischarge);
        TypeKeys(order, u"I10\n"_s);
        SaveOrder(order);
    }
    editor.show();
    for (const Answer answer : {Answer::No, Answer::Yes}) {
        ExpectMessage(u"You are about to save the final diagnosis"_s);
        SignAs();
        ExpectMessage(u"Somebody else has changed this"_s, answer);
        Click(editor, u"Command1_0"_s);
        QCOMPARE(StoredCoding(hospital, Trial::ForDischarge).contains(u"I10"_s), answer == Answer::No);
    }
}

void TestGoingHome::TheCovidMarkFollowsTheOrderAtBilling()
{
    Hospital hospital;
    Unsend(hospital);
    Station &station = hospital.Station();
    const QString admission = Trial::ForDischarge;
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbPatientProblem SET AllowSeparateClaim = '0' WHERE PPCode = 'P02'"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbPatientProblem SET AllowSeparateClaim = '0'"_s);
    hospital.Inside().Query(u"DELETE FROM STATION..tbPatientProblem WHERE IDNum = ?"_s, admission);
    hospital.Inside().Query(u"INSERT INTO STATION..tbPatientProblem (IDNum, PPCode) VALUES (?, 'P01'), (?, 'P02')"_s,
                            admission, admission);
    const auto marks = [&](const QString &of) {
        return StoredLines(
                   hospital,
                   u"SELECT AllowSeparateClaim FROM STATION..tbPatientProblem WHERE IDNum = ? ORDER BY PPCode"_s, of)
            .replace(u'\n', u'|');
    };
    const auto write = [&](OrderStep step, bool isCovidOnly) {
        WriteDischargeOrder(station, admission, {.isCovidOnly = isCovidOnly}, step, u"DOCTOR1"_s);
        return marks(admission);
    };
    const auto revoke = [&] {
        station.database.Call(u"STATION..Quorvin_RevokeDischargeOrder"_s, admission, u"NURSE2"_s, u"FEVER"_s);
        return marks(admission);
    };
    QCOMPARE(write(OrderStep::Save, true), u"|"_s);
    QCOMPARE(write(OrderStep::Send, true), u"0|0"_s);
    QCOMPARE(revoke(), u"1|0"_s);
    QCOMPARE(write(OrderStep::Send, false), u"1|0"_s);
    QCOMPARE(write(OrderStep::Save, true), u"0|0"_s);    // the doctor, at billing
    QCOMPARE(write(OrderStep::Save, false), u"1|0"_s);
    QVERIFY(!marks(Trial::MultiDiagnosis).contains(u'1'));

    // A mark that is not the order's
    hospital.Inside().Query(u"UPDATE STATION..tbPatientProblem SET AllowSeparateClaim = '0'"_s);
    QCOMPARE(revoke(), u"0|0"_s);
    QCOMPARE(write(OrderStep::Send, false), u"0|0"_s);
}

void TestGoingHome::TheDischargeTabFollowsTheAccount()
{
    Hospital hospital;
    OpenedMenu menu(hospital, Trial::ForDischarge);
    Find<QTabWidget>(menu, u"SSTab1"_s).setCurrentIndex(1);
    QVERIFY(TextOf(menu, u"lblAccount"_s).contains(u"has not been closed"_s));
    Later(hospital, 2);
    Later(hospital, 2);
    QTimer *poll = menu.findChild<QTimer *>(u"tmrAccount"_s);
    QVERIFY(poll->isActive());
    poll->start(1);
    QTRY_VERIFY(TextOf(menu, u"lblAccount"_s).startsWith(u"Billing closed the account on"_s));
}

void TestGoingHome::ShowsTheStoredOrderWhenAnotherHasRevoked()
{
    Hospital hospital;
    const QString admission = Trial::ForDischarge;
    const QString before = StoredCoding(hospital, admission) + StoredFees(hospital, admission);
    OpenedOrder order(hospital, admission);
    FromMenu(order, 1, u"mnuUntag"_s);
    hospital.Inside().Call(u"STATION..Quorvin_RevokeDischargeOrder"_s, admission, u"NURSE2"_s, u"FEVER"_s);
    ExpectMessage(u"revoked by somebody else"_s);
    Click(order, u"cmdRevoke"_s);
    SaveOrder(order);
    QCOMPARE(StoredCoding(hospital, admission) + StoredFees(hospital, admission), before);
}

void TestGoingHome::ThePlainOrderAsksOnlyWithoutAnAnswer()
{
    Hospital hospital;
    Unsend(hospital);
    frmHBPS order(hospital.Station(), hospital.Patient(Trial::ForDischarge), nullptr);
    order.show();
    Click(order, u"optCovid_2"_s);
    ExpectMessage(u"No patient problem for separate claims tagged"_s);
    ExpectMessage(sendQuestion, Answer::No);
    Click(order, u"Command1_1"_s);
    Click(order, u"optCovid_1"_s);
    ExpectMessage(sendQuestion);
    SignAs();
    ExpectMessage(u"Final discharge order sent."_s);
    Click(order, u"Command1_1"_s);
    QCOMPARE(StoredLines(hospital,
                         u"SELECT RecordStatus, CovidOnly FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s,
                         Trial::ForDischarge),
             u"F|0"_s);
}

void TestGoingHome::RevokesUntilBillingHasIt()
{
    Hospital hospital;
    const QString admission = Trial::ForDischarge, fees = StoredFees(hospital, admission);
    OpenedOrder order(hospital, admission);
    QVERIFY(!Find(order, u"Command1_0"_s)->isEnabled() && !Find(order, u"Command1_1"_s)->isEnabled());
    QVERIFY(Find<QPlainTextEdit>(order, u"txtRemarks"_s).isReadOnly());
    ExpectMessage(u"no longer allowed to alter this information"_s);
    Enter(order, icdGrid, 0, 0, u"X"_s);
    Enter(order, u"flxCaseRate1Dr"_s, 0, 2, u"1"_s);
    QCOMPARE(Shown(order, u"flxCaseRate1Dr"_s, 0), u"D022|Valdez, Sofia Aquino|3,500"_s);
    FromMenu(order, 1, u"mnuUntag"_s);    // on the screen alone

    const QDateTime revoked = hospital.Inside().Now().addSecs(30);
    hospital.SetClock(revoked);
    ExpectMessage(u"Are you sure you want to revoke the discharge order?"_s);
    SignAs(u"NURSE2"_s, u"FEVER AGAIN"_s);
    Click(order, u"cmdRevoke"_s);
    QCOMPARE(StoredState(hospital, admission), u"R|NURSE2|0"_s);
    QCOMPARE(static_cast<QWidget &>(order).focusWidget()->objectName(), icdGrid);    // and Enter does not save
    QCOMPARE(
        StoredLines(hospital, u"SELECT RevokeReason FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s, admission),
        u"FEVER AGAIN"_s);
    QCOMPARE(LastLog(hospital, admission), u"DISCHARGE ORDER REVOKED: FEVER AGAIN|NURSE2"_s);
    QVERIFY(ReadDischargeOrder(hospital.Station(), admission, u"NURSE1"_s).since >= revoked.addSecs(-1));
    QVERIFY(!HasDischargeNotice(hospital.Station(), admission));
    SaveOrder(order);
    QCOMPARE(StoredFees(hospital, admission), fees);

    WriteDischargeOrder(hospital.Station(), admission, {}, OrderStep::Send, u"NURSE1"_s);
    OpenedOrder sent(hospital, admission);
    Later(hospital, 2);
    ExpectMessage(u"Billing has already received the discharge order."_s);
    Click(sent, u"cmdRevoke"_s);
    QCOMPARE(StoredState(hospital, admission), u"P|NURSE1|1"_s);
}

void TestGoingHome::ADoctorMayChangeForADay()
{
    Hospital hospital;
    const QString admission = Trial::ForDischarge;
    const auto sentHoursAgo = [&](int hours) {
        hospital.Inside().Query(u"UPDATE STATION..tbNurseDischargeNotice SET TransDate = ? WHERE IDNum = ?"_s,
                                hospital.Inside().Now().addSecs(-hours * 3600), admission);
    };
    Settle(hospital, admission);
    sentHoursAgo(23);
    hospital.Set(u"HBPSDoctorAccess"_s, u"1"_s);
    frmFinal chart(hospital.Station(u"3W"_s, u"DOCTOR1"_s), hospital.Patient(admission), nullptr);
    QVERIFY(TextOf(chart, u"cmdMenu_6"_s).contains(u"ICD/RVS"_s));
    SignAs(u"DOCTOR1"_s);
    WhenAsked<frmHBPSCaseRate>([&](QWidget &order) {
        TypeKeys(order, u"I10\n"_s);
        SignAs(u"NURSE1"_s);
        ExpectMessage(u"has already been sent to Billing"_s);
        Click(order, u"Command1_0"_s);
        const auto setFee = [&](const QString &amount) {
            ClickCell(order, u"flxCaseRate1Dr"_s, 0, 2);
            Press(order, Qt::Key_A, Qt::ControlModifier);
            TypeKeys(order, amount + u'\n');
        };
        setFee(u"100"_s);
        SignAs(u"DOCTOR1"_s);
        ExpectMessage(u"must not be less than 2,700."_s);
        Click(order, u"Command1_0"_s);
        setFee(u"2700"_s);
        SaveOrder(order, u"DOCTOR1"_s);
        order.close();
    });
    Click(chart, u"cmdMenu_6"_s);
    QVERIFY(StoredCoding(hospital, admission).contains(u"I10"_s));
    QCOMPARE(StoredState(hospital, admission), u"F|NURSE1|1"_s);

    sentHoursAgo(25);
    QVERIFY(!ReadDischargeOrder(hospital.Station(), admission, u"DOCTOR1"_s).mayChange);
    QVERIFY(!ReadDischargeOrder(hospital.Station(), Trial::Billed, u"DOCTOR1"_s).mayChange);
}

void TestGoingHome::TransfersByThreeRoads_data()
{
    QTest::addColumn<bool>("throughAdmitting");
    QTest::addColumn<QString>("room");
    QTest::addColumn<QString>("message");
    QTest::addColumn<QString>("logged");
    QTest::addColumn<QString>("rooms");    // at once, and when the departments have worked

    QTest::newRow("own station") << false << "314"
                                 << "Patient successfully transfered to 314"
                                 << "ROOM TRANSFER FROM 301 TO 314"
                                 << "314 314";
    QTest::newRow("other station") << false << "410"
                                   << "Notification of room transfer sent."
                                   << "NOTIFICATION SENT OF ROOM TRANSFER FROM 301 TO 410"
                                   << "301 301";
    QTest::newRow("admitting") << true << "410"
                               << "Room transfer request sent."
                               << "REQUEST SENT FOR ROOM TRANSFER FROM 301 TO 410"
                               << "301 410";
}

void TestGoingHome::TransfersByThreeRoads()
{
    QFETCH(bool, throughAdmitting);
    QFETCH(QString, room);
    QFETCH(QString, message);
    QFETCH(QString, logged);
    Hospital hospital;
    Settle(hospital, Trial::Ordinary);
    hospital.Set(u"DisableRoomTransferNotice"_s, QString::number(throughAdmitting));
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    WhenAsked<frmDischargeMenu>([&](QWidget &menu) {
        ChooseRoom(menu, u"319"_s);
        ExpectMessage(u"to room 319?"_s, Answer::No);
        Press(menu, Qt::Key_Return);
        WhenAsked<frmSearch>([&](QWidget &search) { TypeKeys(search, room + u'\n'); });
        Press(menu, Qt::Key_Return);
        ExpectMessage(u"Are you sure you want to transfer ABESAMIS, MILAGROS GARCIA to room %1?"_s.arg(room));
        SignAs(u"NURSE2"_s);
        ExpectMessage(message);
        Click(menu, u"cmdOptions_0"_s);
    });
    Click(chart, u"cmdMenu_9"_s);

    const QString atOnce = hospital.Patient(Trial::Ordinary).room;
    QCOMPARE(chart.isVisible(), atOnce == room);
    QCOMPARE(CheckTransfer(hospital.Station(), Trial::Ordinary).has_value(), atOnce != room);
    QCOMPARE(LastLog(hospital, Trial::Ordinary), logged + u"|NURSE2"_s);
    QCOMPARE(StoredLines(hospital,
                         throughAdmitting
                             ? u"SELECT NewRoomID, UserID FROM STATION..tbRoomTransferRequest WHERE IDNum = ?"_s
                             : u"SELECT t.RoomID, t.UserID FROM PATIENT_DATA..tbAdmRoomTransfer t INNER JOIN "
                               "BUILD_FILE..tbCoRoom r ON r.RoomID = t.RoomID AND r.RoomRate = t.RoomRate "
                               "WHERE t.IDNum = ? AND t.RoomID <> '301'"_s,
                         Trial::Ordinary),
             message.startsWith(u"Notification") ? QString() : room + u"|NURSE2"_s);
    Later(hospital, 1);
    QTEST(atOnce + u' ' + hospital.Patient(Trial::Ordinary).room, "rooms");
    QCOMPARE(StoredLines(hospital,
                         u"SELECT HospNum, OriginalRoomID, DestinationRoomID, CONVERT(int, RoomRate) AS Rate FROM "
                         "PATIENT_DATA..tbRoom_Transfer_Communication WHERE IDNum = ?"_s,
                         Trial::Ordinary),
             message.startsWith(u"Notification") ? u"410017|301|410|900"_s : QString());
}

// At the new room's prices; but another station's move ends them
void TestGoingHome::OrdersGoOnAfterHerOwnMove()
{
    Hospital hospital;
    Settle(hospital, Trial::Ordinary);
    Station &station = hospital.Station();
    station.settings.IsAllowRoomTransferWithPendingRequest = true;
    frmFinal chart(station, hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    QTRY_VERIFY(chart.findChild<QWidget *>(u"lstListXray"_s) && Find(chart, u"lstListXray"_s)->isVisible());
    const auto order = [&chart] {
        ExpectRemarks();
        ClickRow(chart, u"lstListXray"_s, 0);
    };
    const auto &orders = Find<ListGrid>(chart, u"mshflexOrders"_s);
    const auto send = [&chart] {
        AcceptProposedDoctor();
        SignAs(u"NURSE2"_s);
        Click(chart, u"cmdSave"_s);
        QTest::qWait(1);
    };
    order();
    const QString before = orders.Text(0, 4);
    WhenAsked<frmDischargeMenu>([&](QWidget &menu) {
        const auto cancelOrders
            = [] { WhenAsked<frmMessage>([](QWidget &question) { Click(question, u"cmdOption_1"_s); }); };
        ChooseRoom(menu, u"314"_s);
        cancelOrders();
        ExpectMessage(u"Are you sure you want to transfer"_s, Answer::No);
        Click(menu, u"cmdOptions_0"_s);
        QCOMPARE(orders.Count(), 1);
        cancelOrders();
        ExpectMessage(u"Are you sure you want to transfer"_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Patient successfully transfered to 314"_s);
        Click(menu, u"cmdOptions_0"_s);
    });
    Click(chart, u"cmdMenu_9"_s);
    QCOMPARE(orders.Count(), 0);
    QTRY_VERIFY(TextOf(chart, u"txtRoom"_s).contains(u"314"_s));
    order();
    const QString now = orders.Text(0, 4);
    QVERIFY(now != before);
    send();
    QCOMPARE(orders.Count(), 0);
    QCOMPARE(Money::FromText(hospital.Value(u"SELECT Amount FROM STATION..tbNurseCommunicationFile WHERE IDNum = ? "
                                            "ORDER BY RequestNum DESC"_s,
                                            Trial::Ordinary)),
             Money::FromText(now));

    Settle(hospital, Trial::Ordinary);
    order();
    WhenAsked<frmDischargeMenu>([&](QWidget &menu) {
        ChooseRoom(menu, u"301"_s);
        WhenAsked<frmMessage>([](QWidget &question) { Click(question, u"cmdOption_0"_s); });
        AcceptProposedDoctor();
        SignAs(u"NURSE2"_s);
        station.database.watch = [&orders](const QString &) {
            if (orders.Count() == 0)
                throw DatabaseError(DatabaseError::Statement, u"The server is busy."_s);
        };
        ExpectMessage(
            u"The requests were sent. Do not enter them again. The patient was not transferred.\n\nThe server is busy."_s);
        Click(menu, u"cmdOptions_0"_s);
        station.database.watch = nullptr;
        ExpectMessage(u"will be lost"_s);    // the room that she has chosen
        menu.close();
    });
    Click(chart, u"cmdMenu_9"_s);

    Settle(hospital, Trial::Ordinary);
    order();
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '401' WHERE IDNum = ?"_s, Trial::Ordinary);
    ExpectMessage(u"Patient was transferred to room 401  -4E."_s);
    Click(chart, u"cmdSave"_s);
}

void TestGoingHome::TransferIsRefused()
{
    Hospital hospital;
    Settle(hospital, Trial::TransferringOut);
    const QByteArray before = hospital.Fingerprint();
    const std::pair<QString, QString> cases[] = {{Trial::Billed, u"already been closed"_s},
                                                 {Trial::WithPendingRequests, u"There are still pending requests."_s},
                                                 {Trial::TransferringOut, u"still waiting"_s}};
    for (const auto &[admission, refusal] : cases) {
        OpenedMenu menu(hospital, admission);
        ChooseRoom(menu, u"314"_s);
        ExpectMessage(refusal);
        Click(menu, u"cmdOptions_0"_s);
        const Transaction change(hospital.Station().database);    // also where it came while she signed
        QVERIFY_THROWS_EXCEPTION(Refused,
                                 TransferRoom(hospital.Station(), hospital.Patient(admission), u"314"_s, u"HEAD1"_s));
    }
    QCOMPARE(hospital.Fingerprint(), before);
    for (const QString &promisedClosedOrDefective : {u"313"_s, u"315"_s, u"316"_s})
        QVERIFY(FindFreeRooms(hospital.Station(), promisedClosedOrDefective).IsEmpty());
    // Another program discharged the patient for whom 313 was kept, whichever way that was noted
    hospital.Inside().Query(u"INSERT INTO STATION..tbRoomTransferRequest (IDNum, RecordStatus, NewRoomID, RequestDate) "
                            "VALUES (?, 'P', '313', GETDATE())"_s,
                            Trial::TransferringIn);
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET DcrDate = GETDATE() WHERE IDNum = ?"_s,
                            Trial::TransferringIn);
    QVERIFY(!FindFreeRooms(hospital.Station(), u"313"_s).IsEmpty());
    // But it is kept for somebody who is not admitted yet, where the admitting section is asked
    hospital.Inside().Query(u"UPDATE STATION..tbRoomTransferRequest SET IDNum = '2500185B' WHERE NewRoomID = '313'"_s);
    for (const bool throughAdmitting : {false, true}) {
        hospital.Set(u"DisableRoomTransferNotice"_s, QString::number(throughAdmitting));
        QCOMPARE(FindFreeRooms(hospital.Station(), u"313"_s).IsEmpty(), throughAdmitting);
    }
}

void TestGoingHome::RevokesASentTransfer()
{
    Hospital hospital;
    hospital.SetSite(Site::QRHC);
    OpenedMenu menu(hospital, Trial::Ordinary);
    const QString setStatus = u"UPDATE PATIENT_DATA..tbRoom_Transfer_Communication SET RecordStatus = ?"_s;
    WhenAsked<frmNotificationOfRoomTransfer>([&](QWidget &list) {
        ClickRow(list, u"grdList"_s, RowOf(list, u"IDNum"_s, Trial::TransferringOut));
        ExpectMessage(u"Are you sure"_s);
        SignsWhile([&] { hospital.Inside().Query(setStatus, u"C"_s); });
        ExpectMessage(u"was confirmed or revoked by somebody else"_s);
        Click(list, u"cmdOption_0"_s);
        QCOMPARE(RowOf(list, u"IDNum"_s, Trial::TransferringOut), -1);
        list.close();
    });
    Click(menu, u"cmdRoomRequest"_s);

    hospital.Inside().Query(setStatus, u""_s);
    WhenAsked<frmNotificationOfRoomTransfer>([](QWidget &list) {
        QVERIFY(!Find(list, u"cmdOption_0"_s)->isEnabled());
        ClickRow(list, u"grdList"_s, RowOf(list, u"IDNum"_s, Trial::TransferringOut));
        ExpectMessage(u"Are you sure you want to revoke this notification?\n\nVALMONTE, PAZ"_s);
        SignAs(u"NURSE2"_s);
        Click(list, u"cmdOption_0"_s);
        QCOMPARE(RowOf(list, u"IDNum"_s, Trial::TransferringOut), -1);
        list.close();
    });
    Click(menu, u"cmdRoomRequest"_s);
    QCOMPARE(StoredLines(
                 hospital,
                 u"SELECT RecordStatus, ProcessBy FROM PATIENT_DATA..tbRoom_Transfer_Communication WHERE IDNum = ?"_s,
                 Trial::TransferringOut),
             u"R|NURSE2"_s);
}

void TestGoingHome::DischargesFromTheChart()
{
    Hospital hospital;
    const QString admission = Trial::TransferringOut;
    QVERIFY(CheckDischarge(hospital.Station(u"3W"_s, u"NURSE2"_s), admission)->text.contains(u"no user rights"_s));
    Request(hospital, admission);
    OpenedMenu menu(hospital, admission, false);
    Find<QTabWidget>(menu, u"SSTab1"_s).setCurrentIndex(1);
    ExpectMessage(u"You can't discharge the patient at this time. There are still pending requests."_s);
    Click(menu, u"cmdOptions_1"_s);
    Settle(hospital, admission);
    ExpectMessage(u"has not been closed by Billing yet"_s);
    Click(menu, u"cmdOptions_1"_s);

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE() WHERE IDNum = ?"_s, admission);
    hospital.Inside().Query(u"INSERT INTO STATION..tbRoomTransferRequest (IDNum, RecordStatus) VALUES (?, 'P')"_s,
                            admission);
    const QDateTime leaving = hospital.Inside().Now().addSecs(3600);
    hospital.SetClock(leaving);
    ProveSave(hospital, menu, [&] {
        ExpectMessage(u"The unsent orders could not be sent."_s);
        ExpectMessage(u"Are you sure you want to discharge VALMONTE"_s);
        SignAs(u"HEAD1"_s);
        ExpectMessage(u"Patient successfully discharged."_s);
        Click(menu, u"cmdOptions_1"_s);
    });
    QCOMPARE(menu.result(), int(QDialog::Accepted));
    QVERIFY(qAbs(leaving.secsTo(hospital.Patient(admission).discharged)) < 600);
    QVERIFY(hospital.Patient(admission).discharged.isValid());
    QCOMPARE(
        StoredLines(hospital, u"SELECT RecordStatus FROM STATION..tbRoomTransferRequest WHERE IDNum = ?"_s, admission),
        u"R"_s);
    QCOMPARE(StoredLines(
                 hospital,
                 u"SELECT RecordStatus, ProcessBy FROM PATIENT_DATA..tbRoom_Transfer_Communication WHERE IDNum = ?"_s,
                 admission),
             u"R|HEAD1"_s);
}

// The last tests: the messages stay real
void TestGoingHome::AYesIsNotForWhatIsSavedDuringTheQuestion()
{
    Hospital hospital;
    Unsend(hospital);
    const QString remarks = u"SELECT Remarks FROM STATION..tbNurseDischargeNotice WHERE IDNum = ?"_s;
    OpenedOrder order(hospital, Trial::ForDischarge);
    const auto savesElsewhere = [&](const QString &text) {
        WriteDischargeOrder(hospital.Station(), Trial::ForDischarge, {.remarks = text}, OrderStep::Save, u"NURSE2"_s);
    };
    Type(order, u"txtRemarks"_s, u"AT NOON"_s);
    savesElsewhere(u"FIRST"_s);
    UseRealMessages();
    SignAs();
    WhenAsked<QMessageBox>([&](QWidget &question) {
        savesElsewhere(u"SECOND"_s);
        WhenAsked<QMessageBox>([](QWidget &again) {
            const QString text = static_cast<QMessageBox &>(again).text();
            again.close();
            QVERIFY(text.contains(u"\nRemarks: SECOND\n"_s));
        });
        static_cast<QMessageBox &>(question).button(QMessageBox::Yes)->click();
    });
    Click(order, u"Command1_0"_s);
    QCOMPARE(StoredLines(hospital, remarks, Trial::ForDischarge), u"SECOND"_s);
}

void TestGoingHome::TheEditorAsksAgainAboutASaveDuringTheQuestion()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const QString admission = Trial::ForDischarge;
    frmEditDiagnosis editor(station, hospital.Patient(admission), nullptr);
    TypeKeys(editor, u"A09\n"_s);
    Coding untagged = ReadSavedCoding(station, admission);
    QVERIFY(TagRow(untagged, 1, CaseTag::None));
    SaveFinalDiagnosis(station, admission, {});

    const auto answer = [](QWidget &question, QMessageBox::StandardButton button) {
        static_cast<QMessageBox &>(question).button(button)->click();
    };
    QString savedMeanwhile;
    UseRealMessages();
    WhenAsked<QMessageBox>([&](QWidget &continueSaving) { answer(continueSaving, QMessageBox::Yes); });
    SignAs();
    WhenAsked<QMessageBox>([&](QWidget &replace) {
        SaveFinalDiagnosis(station, admission, untagged);
        savedMeanwhile = StoredCoding(hospital, admission);
        WhenAsked<QMessageBox>([&](QWidget &again) { answer(again, QMessageBox::No); });
        answer(replace, QMessageBox::Yes);
    });
    Click(editor, u"Command1_0"_s);
    QCOMPARE(StoredCoding(hospital, admission), savedMeanwhile);
}

void TestGoingHome::OrdersThatStayAreNotSaidToBeSent()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto yes = [] { return true; };
    frmDischargeMenu menu(station, hospital.Patient(Trial::Ordinary),
                          {.sendOrders = yes, .dropText = yes, .hasOrders = yes}, nullptr);
    ChooseRoom(menu, u"314"_s);
    FailOn(station, {});
    QString told;
    WhenAsked<QMessageBox>([&told](QWidget &box) {
        told = static_cast<QMessageBox &>(box).text();
        box.close();
    });
    Click(menu, u"cmdOptions_0"_s);
    QVERIFY(told.startsWith(u"The server is busy."_s));
    station.database.watch = nullptr;
    menu.hide();
}

QTEST_MAIN(TestGoingHome)
#include "TestGoingHome.moc"
