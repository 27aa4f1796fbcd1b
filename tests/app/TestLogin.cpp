#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "Stored.h"
#include "admin/frmAccessCode.h"
#include "app/SingleInstance.h"
#include "app/StartUp.h"
#include "census/frmPatientList.h"
#include "chart/frmHtWt.h"
#include "startup/AccessCheck.h"
#include "startup/ActingUser.h"
#include "startup/frmLogin.h"
#include "startup/frmNurseMenu.h"
#include "startup/frmStandBy.h"
#include "startup/frmSupervisorAccessCode.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QLabel>
#include <QSettings>
#include <QStandardPaths>
#include <QTemporaryDir>
#include <QTest>
#include <QThread>

// Who may come in, who may act, and what each refusal says.
class TestLogin : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { QStandardPaths::setTestModeEnabled(true); }
    void cleanup() { CheckExpectations(); }

    void LogsInWithTheRightCodeOnly();
    void GuessedCodesWaitForTheirAnswer();
    void StartsAtTheRightStation();
    void WhoHasLeftAStationChoosesAnother();
    void StaysClosedUnderMaintenance();
    void ConfirmsTheActingUser();
    void AsksForTheReasonOfACancellation();
    void OnlyASupervisorApproves();
    void TheLockOpensForColleagues();
    void AnIDThatOnlyBeginsRightIsNobodys();
    void TheAdministrationCodeIsTheDatabases();
    void ASecondCopyClosesNoEntries();
};

void TestLogin::LogsInWithTheRightCodeOnly()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.user = {};
    frmLogin window(station);

    Type(window, u"txtUserID"_s, u"nurse1"_s);
    Type(window, u"txtAccessCode"_s, u"Trial' OR 1=1 --"_s);
    Press(window, Qt::Key_Return);
    QCOMPARE(TextOf(window, u"lblRefusal"_s), u"This user ID and access code do not match."_s);
    QCOMPARE(window.result(), 0);

    Type(window, u"txtAccessCode"_s, u"trial"_s);
    Press(window, Qt::Key_Return);
    QCOMPARE(window.result(), int(QDialog::Accepted));
    QCOMPARE(station.user.EmployeeCode, u"NURSE1"_s);
    QCOMPARE(station.user.employeename, u"Cruz, Maria"_s);
}

void TestLogin::GuessedCodesWaitForTheirAnswer()
{
    Hospital hospital;
    const auto logIn = [](frmLogin &window, const QString &user, const QString &code) {
        Type(window, u"txtUserID"_s, user);
        Type(window, u"txtAccessCode"_s, code);
        Press(window, Qt::Key_Return);
    };
    const auto refusal = [](frmLogin &window) { return TextOf(window, u"lblRefusal"_s); };
    frmLogin window(hospital.Station());
    for (int guess = 0; guess < 5; ++guess) {
        logIn(window, u"HEAD1"_s, QString::number(guess));
        QVERIFY(!refusal(window).isEmpty());
    }
    for (int guess = 0; guess < 5; ++guess)
        logIn(window, u"nurse1trial"_s, u"trial"_s);    // without the Tab
    QCOMPARE(StoredRows(hospital,
                        u"SELECT UserID FROM STATION..tbStationLogs "
                        "WHERE Remarks = 'ACCESS CODE REFUSED 5 TIMES IN A ROW' ORDER BY TransNum"_s),
             (QStringList{u"HEAD1"_s, u""_s}));
    logIn(window, u"HEAD1"_s, u"5"_s);
    QVERIFY(refusal(window).isEmpty());
    QTRY_VERIFY(!refusal(window).isEmpty());

    logIn(window, u"HEAD1"_s, u"trial"_s);
    QCOMPARE(window.result(), 0);
    Type(window, u"txtUserID"_s, u"NURSE1"_s);
    QTest::qWait(1500);    // longer than HEAD1 had to wait
    QCOMPARE(window.result(), 0);
    logIn(window, u"NURSE1"_s, u"trial"_s);
    QCOMPARE(window.result(), int(QDialog::Accepted));
    QCOMPARE(hospital.Station().user.EmployeeCode, u"NURSE1"_s);

    frmLogin next(hospital.Station());
    logIn(next, u"HEAD1"_s, u"trial"_s);
    Press(next, Qt::Key_Return);    // Enter again, with an empty box, takes nothing back
    QTRY_COMPARE(next.result(), int(QDialog::Accepted));
}

void TestLogin::StartsAtTheRightStation()
{
    Hospital hospital;
    StartUp start;
    QSettings().remove(u"MainSettings"_s);

    Station &nurse = hospital.Station({}, u"NURSE1"_s);
    QCOMPARE(start.ChooseStation(nurse), StartUp::Choice::Preset);
    QCOMPARE(nurse.id, u"3W"_s);

    Station &head = hospital.Station({}, u"HEAD1"_s);
    QCOMPARE(start.ChooseStation(head), StartUp::Choice::Chooser);
    QSettings().setValue(u"MainSettings/DefaultStationID"_s, u"icu"_s);
    QCOMPARE(start.ChooseStation(head), StartUp::Choice::Preset);
    QCOMPARE(head.name, u"Intensive Care"_s);

    ExpectMessage(u"You are not assigned to a nurse station."_s);
    QCOMPARE(start.ChooseStation(hospital.Station({}, u"CLERK1"_s)), StartUp::Choice::None);
    QSettings().remove(u"MainSettings"_s);

    Station &two = hospital.Station({}, u"NURSE2"_s);
    frmNurseMenu chooser(two);
    Choose(chooser, u"mshStations"_s, 1);
    QCOMPARE(chooser.result(), int(QDialog::Accepted));
    QCOMPARE(two.id, u"4E"_s);
}

void TestLogin::WhoHasLeftAStationChoosesAnother()
{
    Hospital hospital;
    StartUp start;
    QSettings().remove(u"MainSettings"_s);
    Station &head = hospital.Station({}, u"HEAD1"_s);
    WhenAsked<frmNurseMenu>([](QWidget &menu) { Choose(menu, u"mshStations"_s, 0); });
    WhenAsked<frmNurseMenu>([](QWidget &menu) { menu.close(); });
    QTimer leave;
    connect(&leave, &QTimer::timeout, [&head] {
        for (QWidget *window : QApplication::topLevelWidgets()) {
            if (!qobject_cast<frmPatientList *>(window))
                continue;
            head.isLeft = true;    // as at its lock
            window->close();
        }
    });
    leave.start(50);
    start.Work(head);
}

void TestLogin::StaysClosedUnderMaintenance()
{
    Hospital hospital;
    StartUp start;
    QVERIFY(start.PassMaintenance(hospital.Station()));
    hospital.Inside().Query(
        u"UPDATE STATION..tbNursing_Settings SET IsUnderMaintenance = 1, MaintenanceText = 'Back at noon.'"_s);
    ExpectMessage(u"Back at noon."_s);
    QVERIFY(!start.PassMaintenance(hospital.Station()));
}

void TestLogin::ConfirmsTheActingUser()
{
    Hospital hospital;
    Station &station = hospital.Station();
    SignAs(u"nurse2"_s);
    const auto user = ConfirmActingUser(station, nullptr);
    QVERIFY(user);
    QCOMPARE(user->id, u"NURSE2"_s);
    QCOMPARE(user->name, u"Aguilar, Jose Reyes"_s);

    hospital.Inside().Query(
        u"UPDATE PASSWORD..tbPasswordMain SET AccessCode = PWDENCRYPT('it''s me') WHERE EmployeeID = 'NURSE2'"_s);
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) {
        PressAlt(dialog, Qt::Key_C);    // of CRUZ, with the Alt of Alt+S still down
        QVERIFY(dialog.isVisible());
        TypeKeys(dialog, u"NURSE2\tit's me"_s);
        Click(dialog, u"cmdOK"_s);
    });
    QVERIFY(ConfirmActingUser(station, nullptr));

    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) {    // Enter twice, before a slow program could answer
        TypeKeys(dialog, u"NURSE1\ttrial"_s);
        QWidget *code = dialog.focusWidget();
        for (int press = 0; press < 2; ++press) {
            QKeyEvent enter(QEvent::KeyPress, Qt::Key_Return, Qt::NoModifier);
            QCoreApplication::sendEvent(code, &enter);
        }
    });
    QVERIFY(ConfirmActingUser(station, nullptr));

    ExpectMessage(u"Unauthorized user for this department(3W-3 West Medical)"_s);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    ExpectMessage(u"Nobody has signed for %1."_s.arg(patient.name));    // or she would take it for saved
    SignAs(u"CLERK1"_s);
    QVERIFY(!ConfirmActingUser(station, nullptr, patient));
}

void TestLogin::AsksForTheReasonOfACancellation()
{
    Hospital hospital;
    Station &station = hospital.Station();
    ExpectMessage(u"Please enter more than 5 letters."_s);
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) {
        Type(dialog, u"txtUserID"_s, u"NURSE1"_s);
        Type(dialog, u"txtAccessCode"_s, u"trial"_s);
        Type(dialog, u"txtReason"_s, u"wrong"_s);
        Click(dialog, u"cmdOK"_s);
        Type(dialog, u"txtReason"_s, u"wrong\npatient"_s);
        Click(dialog, u"cmdOK"_s);
    });
    const auto user = ConfirmActingUser(station, nullptr, {}, AskReason::Yes);
    QVERIFY(user);
    QCOMPARE(user->reason, u"wrong patient"_s);

    // Behind a refusal she types both anew, and her access code is no reason
    ExpectMessage(loginRefusedText);
    ExpectMessage(loginRefusedText);
    WhenAsked<frmTransaction_UserValidation>(
        [](QWidget &dialog) { TypeKeys(dialog, u"NURSE1\ntrail\nwrong drug\nNURSE1\ntrial\n"_s); });
    QCOMPARE(ConfirmActingUser(station, nullptr, {}, AskReason::Yes).value().reason, u"wrong drug"_s);

    // Nor is it behind one Enter too many, or a reason that she has typed first
    WhenAsked<frmTransaction_UserValidation>(
        [](QWidget &dialog) { TypeKeys(dialog, u"NURSE1\n\ntrial\nwrong drug\n"_s); });
    QCOMPARE(ConfirmActingUser(station, nullptr, {}, AskReason::Yes).value().reason, u"wrong drug"_s);

    for (const auto &[code, messages, begun, corrected] :
         {std::tuple(u"trial"_s, QStringList{u"The reason for this transaction is too short."_s, loginRefusedText},
                     u"wrong drug\nNURSE1\ntrial\nwrong drug\n"_s, u"trial\n"_s),
          {u"maria1985"_s, QStringList{loginRefusedText, u"Please enter reason for cancellation."_s},
           u"wrong drug\nNURSE1\nmaria1985\n"_s, u"maria1985\nwrong drug\n"_s}}) {
        hospital.Inside().Query(
            u"UPDATE PASSWORD..tbPasswordMain SET AccessCode = PWDENCRYPT(?) WHERE EmployeeID = 'NURSE1'"_s, code);
        for (const QString &message : messages)
            ExpectMessage(message);
        WhenAsked<frmTransaction_UserValidation>([begun, corrected](QWidget &dialog) {
            TypeKeys(dialog, begun);
            Type(dialog, u"txtUserID"_s, u"NURSE1"_s);
            Find(dialog, u"txtAccessCode"_s)->setFocus();
            TypeKeys(dialog, corrected);
        });
        QCOMPARE(ConfirmActingUser(station, nullptr, {}, AskReason::Yes).value().reason, u"wrong drug"_s);
    }
}

void TestLogin::OnlyASupervisorApproves()
{
    Hospital hospital;
    Station &station = hospital.Station();
    ExpectMessage(u"Sorry, you don't have supervisory rights."_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"NURSE1"_s));
    QVERIFY(!AskSupervisor(station, nullptr));

    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s, u"urgent"_s));
    const auto approval = AskSupervisor(station, nullptr);
    QVERIFY(approval);
    QCOMPARE(approval->supervisor, u"HEAD1"_s);
    QCOMPARE(approval->reason, u"Allowed urgent"_s);

    hospital.Inside().Query(
        u"UPDATE PASSWORD..tbPasswordMain SET AccessCode = PWDENCRYPT('it''s me') WHERE EmployeeID = 'HEAD1'"_s);
    for (const auto &[keys, refusals, reason] :
         {std::tuple(u"HEAD1\nit's me\nurgent\n"_s, 0, u"Allowed urgent"_s),
          {u"HEAD1\nit's me\n\n"_s, 0, u"Allowed "_s},
          {u"\nHEAD1\n\nits me\nurgent\nit's me\n"_s, 1, u"Allowed urgent"_s},
          {u"\tHEAD1\t\tit's me\turgent\n"_s, 0, u"Allowed urgent"_s},
          // Behind a refusal she types both anew, and the code comes into the reason
          {u"HEAD1\nits me\n\nHEAD1\nit's me\nit's me\n"_s, 2, u"Allowed "_s}}) {
        for (int refusal = 0; refusal < refusals; ++refusal)
            ExpectMessage(loginRefusedText);
        WhenAsked<frmSupervisorAccessCode>([keys](QWidget &dialog) { TypeKeys(dialog, keys); });
        QCOMPARE(AskSupervisor(station, nullptr).value_or(Approval()).reason, reason);
    }
}

void TestLogin::TheLockOpensForColleagues()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmStandBy lock(station, nullptr);
    const auto unlock = [&](const QString &user) {
        Type(lock, u"txtUserID"_s, user);
        Type(lock, u"txtAccessCode"_s, u"trial"_s);
        Click(lock, u"cmdUnlock"_s);
    };
    Press(lock, Qt::Key_Escape);
    QVERIFY(lock.isVisible());
    ExpectMessage(u"Do you want to leave this station?"_s, Answer::No);
    unlock(u"CLERK1"_s);
    QVERIFY(lock.isVisible());
    unlock(u"NURSE2"_s);
    QCOMPARE(lock.result(), int(frmStandBy::Unlocked));
    QCOMPARE(station.user.EmployeeCode, u"NURSE2"_s);
}

// Longer than the column, which would cut it to NURSE1 or HEAD1
void TestLogin::AnIDThatOnlyBeginsRightIsNobodys()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmLogin login(station);
    Type(login, u"txtUserID"_s, u"NURSE1    HEAD1"_s);
    Type(login, u"txtAccessCode"_s, u"trial"_s);
    Press(login, Qt::Key_Return);
    QCOMPARE(TextOf(login, u"lblRefusal"_s), u"This user ID and access code do not match."_s);

    frmStandBy lock(station, nullptr);
    Type(lock, u"txtUserID"_s, u"NURSE1    HEAD1"_s);
    Type(lock, u"txtAccessCode"_s, u"trial"_s);
    ExpectMessage(u"This user ID and access code do not match."_s);
    Click(lock, u"cmdUnlock"_s);

    ExpectMessage(loginRefusedText);
    ExpectMessage(u"Nobody has signed."_s);
    SignAs(u"NURSE1    HEAD1"_s);
    QVERIFY(!ConfirmActingUser(station, nullptr));
    ExpectMessage(loginRefusedText);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1     X"_s));
    QVERIFY(!AskSupervisor(station, nullptr));

    SignAs(u" nurse1 "_s);
    const auto user = ConfirmActingUser(station, nullptr);
    QVERIFY(user);
    QCOMPARE(user->id, u"NURSE1"_s);
}

void TestLogin::TheAdministrationCodeIsTheDatabases()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbQuorvinAdministration"_s);
    frmAccessCode lock(hospital.Station(), frmAccessCode::UserRights, nullptr);
    ExpectMessage(u"Invalid Password."_s);
    Type(lock, u"txtAccessCode"_s, u""_s);
    Click(lock, u"cmdOK"_s);

    hospital.Inside().Query(u"INSERT INTO STATION..tbQuorvinAdministration (AccessCode) VALUES (PWDENCRYPT('9431'))"_s);
    WhenAsked("frmUserRights", [](QWidget &window) { Click(window, u"cmdClose"_s); });
    Type(lock, u"txtAccessCode"_s, u"9431"_s);
    Click(lock, u"cmdOK"_s);

    frmAccessCode guessed(hospital.Station(), frmAccessCode::UserRights, nullptr);
    for (int guess = 0; guess < 5; ++guess) {
        ExpectMessage(u"Invalid Password."_s);
        Type(guessed, u"txtAccessCode"_s, QString::number(guess));
        Click(guessed, u"cmdOK"_s);
    }
    QCOMPARE(StoredRows(hospital, u"SELECT UserID FROM STATION..tbStationLogs WHERE Remarks LIKE '%REFUSED%'"_s),
             QStringList(u"ADMINISTRA"_s));    // the log has room for ten characters
}

void TestLogin::ASecondCopyClosesNoEntries()
{
    using Other = SingleInstance::Other;
    const QTemporaryDir folder;
    SingleInstance running(folder.path());
    QVERIFY(running.TakeOver() == Other::Gone);
    Hospital hospital;
    frmHtWt weight(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    weight.show();
    std::atomic<Other> other = Other::Gone;
    const auto startSecond = [&] {
        std::unique_ptr<QThread> second(QThread::create([&] { other = SingleInstance(folder.path()).TakeOver(); }));
        second->start();
        return second;
    };
    startSecond()->wait();    // while this one is busy, as with a slow server
    QVERIFY(other == Other::Silent);
    QTest::qWait(100);
    QVERIFY(weight.isVisible());

    Find(weight, u"txtHeight_0"_s)->setFocus();
    TypeKeys(weight, u"7"_s);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &signing) {
        const auto second = startSecond();
        QTRY_VERIFY(second->isFinished());
        QVERIFY(other == Other::Stays && weight.isVisible() && signing.isVisible());
        Press(signing, Qt::Key_Escape);
    });
    QVERIFY(!ConfirmActingUser(hospital.Station(), &weight));
}

QTEST_MAIN(TestLogin)
#include "TestLogin.moc"
