#include "Hospital.h"
#include "Nurse.h"
#include "census/alerts/AlertBar.h"
#include "census/alerts/Notices.h"

#include <QMessageBox>
#include <QPushButton>
#include <QTest>

// With real message boxes, since what matters here is what goes on behind them
class TestAlertBar : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { UseRealMessages(); }
    void cleanup() { CheckExpectations(); }
    void ADeadAlertTellsOnceAndComesBack();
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
    alert.poll = GetPanicValues;
    alert.window = [](Station &, QWidget *parent) { return std::make_unique<QDialog>(parent); };
    return alert;
}

QTimer &Poll(AlertBar &bar)
{
    return *bar.findChild<QTimer *>(u"tmrPoll"_s);
}

bool IsRinging(AlertBar &bar)
{
    return bar.findChild<QTimer *>(u"tmrSound"_s)->isActive();
}

void TimeOutPolls(Station &station, int &polls)
{
    station.database.watch = [&polls](const QString &statement) {
        if (!statement.contains(u"GetLBAbnormalResult"))
            return;
        ++polls;
        throw DatabaseError(DatabaseError::TimedOut, u"Too slow."_s);
    };
}

}

void TestAlertBar::ADeadAlertTellsOnceAndComesBack()
{
    Hospital hospital;
    Station &station = hospital.Station();
    AlertBar bar(station, {Waiting(panic)}, nullptr);
    int polls = 0;
    bool isClosed = false;
    TimeOutPolls(station, polls);
    WhenAsked<QMessageBox>([&](QWidget &box) {
        QVERIFY(box.property("text").toString().startsWith(
            u"The alert \"Panic Value Results\" does not work.\n\nToo slow."));
        QTRY_VERIFY(polls >= 3);
        station.database.watch = nullptr;
        QTRY_VERIFY(Find(bar, panic)->isVisibleTo(&bar));
        QVERIFY(IsRinging(bar));
        isClosed = box.close();
    });
    Poll(bar).start(50);
    QTRY_VERIFY(isClosed);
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
        TimeOutPolls(station, polls);
        bar.PollAll();
        station.database.watch = nullptr;
        QVERIFY(Find(bar, button)->isVisible());
    }
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseErrLog WHERE Description = 'Too slow.'"_s), u"2"_s);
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
