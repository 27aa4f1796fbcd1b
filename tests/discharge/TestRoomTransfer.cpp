#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "dialogs/RoomTransfer.h"
#include "discharge/transfer/frmProcessNotification.h"
#include "platform/database/Database.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QMessageBox>
#include <QTest>

// The trial hospital sends TransferringIn from 404 to 313 and AlsoTransferringIn from 408 to 314, both in 3W, and
// TransferringOut from there to 410
class TestRoomTransfer : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void EveryAnswerLeadsSomewhere_data();
    void EveryAnswerLeadsSomewhere();
    void AsksOnlyWhereNoticesAreUsed();
    void MovesThePatientOnce();
    void ConfirmsThePickedTransfer();
    void RevokesFromEitherStation();
    void MovesWithTheTransfersRate();
    void SaysPlainlyThatAnotherStationWasFaster();
    void AnOrderThatSheTypesOnRevokesNothing();
};

namespace {

void LeaveLogin(QWidget &dialog)
{
    static_cast<QDialog &>(dialog).reject();
}

QString StateOf(Hospital &hospital, const QString &admission)
{
    const Row row = hospital.Row(
        u"SELECT p.RoomID, t.RecordStatus, (SELECT COUNT(*) FROM PATIENT_DATA..tbAdmRoomTransfer a WHERE a.IDNum = "
        "p.IDNum) AS Moves "
        "FROM PATIENT_DATA..tbPatient p INNER JOIN PATIENT_DATA..tbRoom_Transfer_Communication t ON t.IDNum = p.IDNum "
        "WHERE p.IDNum = '%1'"_s.arg(admission));
    return u"%1 %2 %3"_s.arg(row.Trimmed(0), row.Trimmed(1), row.Trimmed(2));
}

}

void TestRoomTransfer::EveryAnswerLeadsSomewhere_data()
{
    QTest::addColumn<bool>("inChart");
    QTest::addColumn<QStringList>("steps");    // messages with their answer; "login" and "leave" at the login
    QTest::addColumn<bool>("mayGoOn");
    QTest::addColumn<QString>("state");
    const QString moved = u"313 C 1"_s, waiting = u"404  0"_s, revoked = u"404 R 0"_s;

    QTest::addRow("census confirms") << false
                                     << QStringList{u"+From"_s, u"login"_s, u"+Are you sure"_s,
                                                    u"+Room transfer successfully"_s}
                                     << true << moved;
    QTest::addRow("census is not sure") << false
                                        << QStringList{u"+confirm the room transfer?"_s, u"login"_s, u"-Are you sure"_s}
                                        << false << waiting;
    QTest::addRow("census leaves the login")
        << false << QStringList{u"+first the transfer"_s, u"leave"_s} << false << waiting;
    QTest::addRow("census revokes") << false
                                    << QStringList{u"-Room:404 To:313\n"_s, u"+revoke the room transfer"_s, u"login"_s,
                                                   u"+revoked"_s}
                                    << false << revoked;
    QTest::addRow("census does neither") << false << QStringList{u"-confirm"_s, u"-revoke"_s} << false << waiting;
    QTest::addRow("chart asks again") << true
                                      << QStringList{u"+the Room Transfer?"_s,  u"leave"_s,
                                                     u"+will not be saved. "_s, u"login"_s,
                                                     u"+Are you sure"_s,        u"+Room Transfer successfully"_s}
                                      << true << moved;
    QTest::addRow("chart closes") << true
                                  << QStringList{u"-the Room Transfer?"_s, u"+revoke the Room Transfer"_s, u"leave"_s,
                                                 u"-will not be save. "_s}
                                  << false << waiting;
}

void TestRoomTransfer::EveryAnswerLeadsSomewhere()
{
    QFETCH(bool, inChart);
    QFETCH(QStringList, steps);
    QFETCH(bool, mayGoOn);
    QFETCH(QString, state);
    Hospital hospital;
    for (QString &step : steps) {
        if (step == u"login" || step == u"leave")
            WhenAsked<frmTransaction_UserValidation>(step == u"login" ? LogInAs(u"NURSE2"_s) : LeaveLogin);
        else
            ExpectMessage(step.mid(1).replace(u"From"_s, u"transfered from Room:404 To:313"_s),
                          step[0] == u'+' ? Answer::Yes : Answer::No);
    }
    const auto ask = inChart ? ConfirmChartRoomTransfer : ConfirmPendingRoomTransfer;
    const TransferOutcome outcome = ask(hospital.Station(), nullptr, hospital.Patient(Trial::TransferringIn));
    QCOMPARE(outcome.mayGoOn, mayGoOn);
    QCOMPARE(outcome.isAnswered, !state.startsWith(u"404  "));
    QCOMPARE(StateOf(hospital, Trial::TransferringIn), state);
}

void TestRoomTransfer::AsksOnlyWhereNoticesAreUsed()
{
    Hospital hospital;
    QVERIFY(ConfirmPendingRoomTransfer(hospital.Station(), nullptr, hospital.Patient(Trial::Ordinary)).mayGoOn);
    Station &station = hospital.Station();
    station.settings.DisableRoomTransferNotice = true;
    QVERIFY(ConfirmPendingRoomTransfer(station, nullptr, hospital.Patient(Trial::TransferringIn)).mayGoOn);
    station.settings.DisableRoomTransferNotice = false;
    hospital.SetSite(Site::QRHC);
    QVERIFY(ConfirmChartRoomTransfer(station, nullptr, hospital.Patient(Trial::TransferringIn)).mayGoOn);
}

void TestRoomTransfer::MovesThePatientOnce()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QWidget census;
    const Patient patient = hospital.Patient(Trial::TransferringIn);
    ProveSave(hospital, census, [&] {
        ExpectMessage(u"Do you want to confirm"_s);
        SignAs();
        ExpectMessage(u"Are you sure"_s);
        ExpectMessage(u"successfully confirmed"_s);
        ConfirmPendingRoomTransfer(station, &census, patient);
    });
    QCOMPARE(hospital.Patient(Trial::TransferringIn).stationId, u"3W"_s);
    QCOMPARE(
        hospital.Value(u"SELECT RoomRate FROM PATIENT_DATA..tbAdmRoomTransfer WHERE IDNum = ? AND UserID = 'NURSE1'"_s,
                       Trial::TransferringIn),
        u"3200"_s);
}

void TestRoomTransfer::ConfirmsThePickedTransfer()
{
    Hospital hospital;
    frmProcessNotification window(hospital.Station(), TransferSide::FromOtherStations, nullptr);
    auto &list = Find<ListGrid>(window, u"mshflexnotification"_s);
    QCOMPARE(list.Count(), 2);
    QVERIFY(!Find(window, u"cmdConfirm"_s)->isEnabled() && !Find(window, u"cmdOption_0"_s)->isEnabled());
    list.SetCurrentRow(0);
    Click(window, u"cmdConfirm"_s);
    QCOMPARE(TextOf(window, u"txtInfo_2"_s), Trial::TransferringIn);
    Click(window, u"cmdSave_1"_s);
    QVERIFY(!Find(window, u"cmdConfirm"_s)->isEnabled());
    list.SetCurrentRow(0);
    Click(window, u"cmdConfirm"_s);
    Press(window, Qt::Key_Escape);
    QVERIFY(window.isVisible() && !Find(window, u"pctDetails"_s)->isVisible());

    list.SetCurrentRow(0);
    Click(window, u"cmdConfirm"_s);
    SignAs();
    ExpectMessage(u"DALISAY, AMELIA"_s, Answer::No);
    Press(window, Qt::Key_Return);
    TypeKeys(window, u"hernando"_s);
    Click(window, u"cmdConfirm"_s);
    QVERIFY(!list.isEnabled());
    ProveSave(hospital, window, [&] {
        SignAs();
        ExpectMessage(u"Are you sure you want to confirm this transfer?"_s);
        ExpectMessage(u"Patient successfully transfered to 314"_s);
        Click(window, u"cmdSave_0"_s);
    });
    QCOMPARE(StateOf(hospital, Trial::AlsoTransferringIn), u"314 C 1"_s);
    QCOMPARE(StateOf(hospital, Trial::TransferringIn), u"404  0"_s);
    QVERIFY(!window.isVisible());
}

void TestRoomTransfer::RevokesFromEitherStation()
{
    Hospital hospital;
    Station &station = hospital.Station();
    for (const auto site : {std::optional<Site>(), std::optional(Site::QRHC)}) {
        hospital.SetSite(site);
        hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbRoom_Transfer_Communication SET RecordStatus = NULL"_s);
        frmProcessNotification window(station, TransferSide::ToOtherStations, nullptr);
        auto &list = Find<ListGrid>(window, u"mshflexnotification"_s);
        QCOMPARE(list.Count(), 1);
        list.SetCurrentRow(0);
        ProveSave(hospital, window, [&] {
            SignAs();
            ExpectMessage(u"revoke this notification?\n\nVALMONTE, PAZ"_s);
            ExpectMessage(u"Successfully revoked the room transfer of VALMONTE, PAZ"_s);
            Click(window, u"cmdOption_0"_s);
        });
        QCOMPARE(StateOf(hospital, Trial::TransferringOut), u"310 R 0"_s);
        QVERIFY(!list.isEnabled());
    }
}

void TestRoomTransfer::MovesWithTheTransfersRate()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.SetSite(Site::QRHC);
    hospital.SetClock(QDateTime(QDate(2026, 12, 26), QTime(5, 0)));
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbRoom_Transfer_Communication SET RoomRate = 3450.5 WHERE IDNum = ?"_s,
        Trial::TransferringIn);
    hospital.Inside().Query(
        u"INSERT INTO PATIENT_DATA..tbAdmRoomTransfer (IDNum, TransferDate) VALUES (?, CONVERT(datetime, "
        "'12/26/2026 05:00:00 AM'))"_s,
        Trial::TransferringIn);
    frmProcessNotification window(station, TransferSide::FromOtherStations, nullptr);
    Find<ListGrid>(window, u"mshflexnotification"_s).SetCurrentRow(0);
    Click(window, u"cmdConfirm"_s);
    const auto save = [&](const QString &message) {
        SignAs();
        ExpectMessage(u"Please verify that the transfer time"_s);
        ExpectMessage(u"Are you sure"_s);
        ExpectMessage(message);
        Click(window, u"cmdSave_0"_s);
    };
    save(u"Invalid transfer time. Records indicate that this patient has previous room transfer at 12/26/2026 "
         "05:00:00 AM"_s);
    QCOMPARE(StateOf(hospital, Trial::TransferringIn), u"404  1"_s);

    hospital.SetClock(QDateTime(QDate(2026, 12, 26), QTime(5, 0, 1)));
    ProveSave(hospital, window, [&] { save(u"Patient successfully transfered to 313"_s); });
    QCOMPARE(StateOf(hospital, Trial::TransferringIn), u"313 C 2"_s);
    QCOMPARE(hospital.Value(u"SELECT RoomRate FROM PATIENT_DATA..tbAdmRoomTransfer WHERE RoomID = '313'"_s),
             u"3450.5"_s);
}

void TestRoomTransfer::SaysPlainlyThatAnotherStationWasFaster()
{
    Hospital hospital;
    const auto answerMeanwhile = [&hospital](const QString &admission) {
        hospital.Station().database.watch = [&hospital, admission, isFirst = false](const QString &statement) mutable {
            if (std::exchange(isFirst, statement == u"BEGIN TRANSACTION"))
                QVERIFY(statement.contains(u"Quorvin_LockAdmission"));
            if (isFirst)    // at the very last moment
                hospital.Inside().Query(
                    u"UPDATE PATIENT_DATA..tbRoom_Transfer_Communication SET RecordStatus = 'R' WHERE IDNum = ?"_s,
                    admission);
        };
        SignAs();
        ExpectMessage(u"Are you sure"_s);
        ExpectMessage(u"was confirmed or revoked by somebody else"_s);
    };
    frmProcessNotification window(hospital.Station(), TransferSide::FromOtherStations, nullptr);
    const auto &list = Find<ListGrid>(window, u"mshflexnotification"_s);
    ClickRow(window, u"mshflexnotification"_s, 0);
    Click(window, u"cmdConfirm"_s);
    answerMeanwhile(Trial::TransferringIn);
    Click(window, u"cmdSave_0"_s);
    QCOMPARE(list.Count(), 1);

    ClickRow(window, u"mshflexnotification"_s, 0);
    answerMeanwhile(Trial::AlsoTransferringIn);
    Click(window, u"cmdOption_0"_s);
    QCOMPARE(list.Count(), 0);
    QVERIFY(
        !Find<QPushButton>(window, u"cmdSave_0"_s).isEnabled());    // Enter could still press it, without a transfer

    ExpectMessage(u"Do you want to confirm"_s);
    answerMeanwhile(Trial::TransferringOut);
    QVERIFY(
        ConfirmPendingRoomTransfer(hospital.Station(), nullptr, hospital.Patient(Trial::TransferringOut)).isAnswered);
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseErrLog"_s), u"0"_s);
}

// The N of "urin" answers the first question
void TestRoomTransfer::AnOrderThatSheTypesOnRevokesNothing()
{
    Hospital hospital;
    UseRealMessages();
    WhenAsked<QMessageBox>([](QWidget &confirm) {
        WhenAsked<QMessageBox>([](QWidget &revoke) {
            TypeKeys(revoke, u"\n\n"_s);
            TakeTimeToRead();
            TypeKeys(revoke, u"\n"_s);
            QVERIFY(revoke.isVisible());
            TypeKeys(revoke, u"n"_s);
        });
        TypeKeys(confirm, u"n"_s);    // of sodium
    });
    QVERIFY(!ConfirmPendingRoomTransfer(hospital.Station(), nullptr, hospital.Patient(Trial::TransferringIn)).mayGoOn);
    QCOMPARE(StateOf(hospital, Trial::TransferringIn), u"404  0"_s);
}

QTEST_MAIN(TestRoomTransfer)
#include "TestRoomTransfer.moc"
