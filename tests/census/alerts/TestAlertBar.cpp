#include "Hospital.h"
#include "Nurse.h"
#include "Tabs.h"
#include "census/alerts/AlertBar.h"
#include "census/alerts/Notices.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "platform/database/Database.h"

#include <QMessageBox>
#include <QPushButton>
#include <QTest>
#include <QThread>

// With real message boxes, since what matters here is what goes on behind them
class TestAlertBar : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { UseRealMessages(); }
    void cleanup() { CheckExpectations(); }
    void AllAreThereAfterTheLogin();
    void ADeadAlertTellsOnceAndComesBack();
    void ASlowAlertLeavesANoteWhole();
    void ASlowServerIsToldOnceAndAskedOnceARound();
    void PanicValuesWaitForNoSlowAlert();
    void OnlySomePollsWaitForTheirWindow_data();
    void OnlySomePollsWaitForTheirWindow();
    void TheDischargeAlertsNeedTheirRightAndFailSilently();
    void OnlyThePanicSoundCannotBeSwitchedOff();
};

namespace {

const QString panic = u"cmdPanicLab"_s;

// One of the program's alerts, with something waiting behind it and an empty window
Alert Waiting(const QString &button)
{
    Alert alert
        = *std::find_if(Alerts().begin(), Alerts().end(), [&](const Alert &each) { return each.button == button; });
    alert.isOn = [](const Settings &) { return true; };
    alert.seconds = 0;
    alert.poll = GetPanicValues;
    alert.window = [](Station &, QWidget *parent) { return std::make_unique<QDialog>(parent); };
    return alert;
}

QTimer &PollTimer(AlertBar &bar)
{
    return *bar.findChild<QTimer *>(u"tmrPoll"_s);
}

// Its time has come
void PollNext(AlertBar &bar)
{
    PollTimer(bar).start(0);
    QTest::qWait(1);
}

bool IsRinging(AlertBar &bar)
{
    return bar.findChild<QTimer *>(u"tmrSound"_s)->isActive();
}

const DatabaseError tooSlow(DatabaseError::TimedOut, u"Too slow."_s);
constexpr int pauseInTyping = 1300;    // after which a failure is told

void FailPolls(Station &station, int &polls, const DatabaseError &error)
{
    station.database.watch = [&polls, error](const QString &statement) {
        if (!statement.contains(u"GetLBAbnormalResult"))
            return;
        ++polls;
        QThread::msleep(100);
        throw error;
    };
}

}

void TestAlertBar::AllAreThereAfterTheLogin()
{
    Hospital hospital;
    const QStringList buttons{panic, u"cmdRevokedRequests"_s, u"CmdORNotification"_s};
    QList<Alert> alerts;
    for (const QString &button : buttons) {
        alerts.append(Waiting(button));
        alerts.last().seconds = 30;
    }
    Station &station = hospital.Station();
    station.database.watch = [](const QString &) { QThread::msleep(150); };    // as from a busy server
    AlertBar bar(station, alerts, nullptr);
    for (const QString &button : buttons)
        QTRY_VERIFY_WITH_TIMEOUT(Find(bar, button)->isVisibleTo(&bar), 1000);
}

void TestAlertBar::ADeadAlertTellsOnceAndComesBack()
{
    Hospital hospital;
    Station &station = hospital.Station();
    AlertBar bar(station, {Waiting(panic)}, nullptr);
    int polls = 0;
    bool isClosed = false;
    FailPolls(station, polls, {DatabaseError::Statement, u"No such table."_s});
    WhenAsked<QMessageBox>([&](QWidget &box) {
        QVERIFY(box.property("text").toString().startsWith(
            u"The alert \"Panic Value Results\" does not work.\n\nNo such table."));
        while (polls < 3)
            PollNext(bar);
        QTest::qWait(pauseInTyping);
        Press(box, Qt::Key_Return);    // with which she leaves an amount behind the box
        QVERIFY(box.isVisible());
        station.database.watch = nullptr;
        PollNext(bar);
        QVERIFY(Find(bar, panic)->isVisibleTo(&bar));
        QVERIFY(IsRinging(bar));
        isClosed = box.close();
    });
    QTRY_VERIFY(isClosed);
}

// She looks at her paper, not at the screen: her keys go wherever the program lets them
void TestAlertBar::ASlowAlertLeavesANoteWhole()
{
    const QString note = u"Resting, no complaint of pain. Dressing dry and intact, IV patent."_s;
    Hospital hospital;
    Station &station = hospital.Station();
    frmPatientList census(station);
    auto &bar = Find<AlertBar>(census, u"barAlerts"_s);
    int polls = 0;
    bool isTold = false;
    WhenAsked<frmFinal>([&](QWidget &chart) {
        QTRY_VERIFY(!TextOf(chart, u"lblBalance"_s).isEmpty());
        ClickTab(chart, u"tabSSTab1"_s, u"Nurses Notes"_s);
        QTest::qWait(100);    // all is read
        Find(chart, u"txtNotesEntry"_s)->setFocus();
        station.database.watch = [&polls](const QString &) {
            ++polls;
            QThread::msleep(100);
            throw tooSlow;
        };
        WhenAsked<QMessageBox>([&](QWidget &box) {
            QCOMPARE(TextOf(chart, u"txtNotesEntry"_s), note);
            QTest::qWait(300);    // it tells of the later failures too
            isTold = box.close();
        });
        QTimer hand;
        qsizetype typed = 0;
        connect(&hand, &QTimer::timeout, [&] {
            if (typed % 20 == 5)
                bar.PollAll();
            if (typed < note.size())
                QTest::keyClick(QApplication::focusWidget(), note[typed++].toLatin1());
        });
        hand.start(40);
        QTRY_VERIFY_WITH_TIMEOUT(isTold, 20'000);
        QVERIFY(polls > 1);
        station.database.watch = nullptr;
        Type(chart, u"txtNotesEntry"_s, {});
        chart.close();
    });
    Choose(census, u"mshPxList"_s, 0);
    QVERIFY(isTold);
}

void TestAlertBar::ASlowServerIsToldOnceAndAskedOnceARound()
{
    Hospital hospital;
    Station &station = hospital.Station();
    AlertBar bar(station, {Waiting(panic), Waiting(u"cmdRevokedRequests"_s), Waiting(u"CmdORNotification"_s)}, nullptr);
    int polls = 0;
    bool isClosed = false;
    FailPolls(station, polls, tooSlow);
    WhenAsked<QMessageBox>([&](QWidget &box) {
        PollNext(bar);
        QTest::qWait(pauseInTyping);    // no second box
        QCOMPARE(polls, 2);
        QVERIFY(PollTimer(bar).remainingTime() > 20'000);

        station.database.watch = nullptr;
        PollNext(bar);
        QVERIFY(Find(bar, u"CmdORNotification"_s)->isVisibleTo(&bar));    // the turn of the third has come
        QVERIFY(!Find(bar, panic)->isVisibleTo(&bar));
        QVERIFY(PollTimer(bar).remainingTime() < 3000);
        isClosed = box.close();
    });
    QTRY_VERIFY(isClosed);
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseErrLog"_s), u"0"_s);
}

void TestAlertBar::PanicValuesWaitForNoSlowAlert()
{
    Hospital hospital;
    int polls = 0;
    QList<Alert> alerts{Waiting(u"cmdRevokedRequests"_s), Waiting(u"CmdORNotification"_s), Waiting(panic)};
    for (Alert &alert : alerts) {
        alert.failsSilently = true;
        if (!alert.isUrgent)
            alert.poll = [](Station &) -> Result { throw tooSlow; };
    }
    alerts.last().poll = [&polls](Station &station) {
        ++polls;
        return GetPanicValues(station);
    };
    AlertBar bar(hospital.Station(), alerts, nullptr);
    QTest::qWait(1);
    QVERIFY(Find(bar, panic)->isVisibleTo(&bar));
    for (int round = 0; round < 3; ++round)
        PollNext(bar);
    QVERIFY(polls >= 4);

    // Unless it is the slow one itself
    bool isOtherAsked = false;
    alerts.first().poll = [&](Station &) {
        isOtherAsked = true;
        return Result();
    };
    alerts.last().poll = alerts[1].poll;
    AlertBar other(hospital.Station(), alerts, nullptr);
    QTest::qWait(1);
    PollNext(other);
    QVERIFY(isOtherAsked);
}

void TestAlertBar::OnlySomePollsWaitForTheirWindow_data()
{
    QTest::addColumn<QString>("button");
    QTest::addColumn<bool>("runsOn");
    QTest::addRow("panic values") << panic << true;
    QTest::addRow("revoked requests") << u"cmdRevokedRequests"_s << true;
    QTest::addRow("schedules") << u"CmdORNotification"_s << true;
    QTest::addRow("new patients") << u"cmdNewPatients"_s << false;
}

void TestAlertBar::OnlySomePollsWaitForTheirWindow()
{
    QFETCH(QString, button);
    Hospital hospital;
    AlertBar bar(hospital.Station(), {Waiting(button)}, nullptr);
    bar.PollAll();
    WhenAsked<QDialog>([&](QWidget &window) {
        hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabResult"_s);
        bar.PollAll();
        QTEST(Find(bar, button)->isHidden(), "runsOn");
        window.close();
    });
    Click(bar, button);
    QVERIFY(Find(bar, button)->isHidden());
}

void TestAlertBar::TheDischargeAlertsNeedTheirRightAndFailSilently()
{
    Hospital hospital;
    for (const QString &button : {u"cmdDischarge"_s, u"cmdOverStay"_s}) {
        Station &station = hospital.Station(u"3W"_s, u"NURSE2"_s);
        AlertBar bar(station, {Waiting(button)}, nullptr);
        bar.PollAll();
        WhenAsked<QMessageBox>([](QWidget &box) {
            QCOMPARE(box.property("text").toString(), u"Sorry, you have no user rights to discharge patients."_s);
            box.close();
        });
        Click(bar, button);
        station.user = hospital.Station().user;
        WhenAsked<QDialog>([](QWidget &window) { window.close(); });
        Click(bar, button);

        int polls = 0;
        FailPolls(station, polls, {DatabaseError::Statement, u"No such table."_s});
        bar.PollAll();
        station.database.watch = nullptr;
        QVERIFY(Find(bar, button)->isVisible());
    }
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseErrLog WHERE Description = 'No such table.'"_s),
             u"2"_s);
}

void TestAlertBar::OnlyThePanicSoundCannotBeSwitchedOff()
{
    Hospital hospital;
    const auto rings = [&hospital](const QString &button, bool isAllowed) {
        Station &station = hospital.Station();
        station.settings.isAllowSoundAlarmNurse = isAllowed;
        AlertBar bar(station, {Waiting(button)}, nullptr);
        bar.PollAll();
        return IsRinging(bar);
    };
    QVERIFY(rings(u"cmdCommunication"_s, true));
    QVERIFY(!rings(u"cmdCommunication"_s, false));
    QVERIFY(rings(panic, false));
}

QTEST_MAIN(TestAlertBar)
#include "TestAlertBar.moc"
