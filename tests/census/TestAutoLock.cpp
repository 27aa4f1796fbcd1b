#include "Hospital.h"
#include "Nurse.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "startup/frmDebug.h"
#include "startup/frmNurseMenu.h"
#include "startup/frmStandBy.h"

#include <QAbstractButton>
#include <QAction>
#include <QMessageBox>
#include <QSignalSpy>
#include <QTest>

// The real census, which here locks after a second of stillness, and real message boxes, which may stand in its way
class TestAutoLock : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { UseRealMessages(); }
    void cleanup() { CheckExpectations(); }
    void LocksOnlyWhereItIsSetAndNoWindowIsOpen();
    void LocksAChartWhoseSignsCannotBeRead();
    void WhoLeavesAtTheLockTakesNoRightsAlong();
};

namespace {

constexpr int longEnoughToLock = 2500;

void Unlock(QWidget &lock, const QString &user)
{
    Type(lock, u"txtUserID"_s, user);
    Type(lock, u"txtAccessCode"_s, u"trial"_s);
    Click(lock, u"cmdUnlock"_s);
}

}

void TestAutoLock::LocksOnlyWhereItIsSetAndNoWindowIsOpen()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmPatientList census(station, 1);
    census.show();
    QTest::qWait(longEnoughToLock);

    WhenAsked<frmDebug>([&](QWidget &window) {
        station.settings.NurseAutoLock = true;
        QTest::qWait(longEnoughToLock);
        Click(window, u"cmdClose"_s);
    });
    census.findChild<QAction *>(u"mnuDebug"_s)->trigger();

    WhenAsked<frmStandBy>([&](QWidget &lock) {
        station.settings.NurseAutoLock = false;
        Unlock(lock, u"NURSE2"_s);
    });
    QTRY_COMPARE_WITH_TIMEOUT(station.user.EmployeeCode, u"NURSE2"_s, 20'000);
}

void TestAutoLock::LocksAChartWhoseSignsCannotBeRead()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmPatientList census(station, 1);
    WhenAsked<frmFinal>([&](QWidget &chart) {
        QTRY_VERIFY(!TextOf(chart, u"lblBalance"_s).isEmpty());
        station.database.watch = [](const QString &statement) {
            if (statement.startsWith(u"SELECT Precautions"))
                throw DatabaseError(DatabaseError::TimedOut, u"Too slow."_s);
        };
        chart.findChild<QTimer *>(u"tmrPrecautions"_s)->start(300);
        WhenAsked<frmStandBy>([&](QWidget &lock) {
            station.settings.NurseAutoLock = false;
            Unlock(lock, u"NURSE2"_s);
        });
        station.settings.NurseAutoLock = true;
        QTRY_COMPARE_WITH_TIMEOUT(station.user.EmployeeCode, u"NURSE2"_s, 20'000);
        QVERIFY(TextOf(chart, u"StatusBar1"_s).endsWith(station.user.employeename));
        chart.close();
    });
    Choose(census, u"mshPxList"_s, 0);
    QCOMPARE(hospital.Value(u"SELECT MAX(Description) FROM STATION..tbNurseErrLog"_s), u"Too slow."_s);
}

void TestAutoLock::WhoLeavesAtTheLockTakesNoRightsAlong()
{
    Hospital hospital;
    hospital.Set(u"NurseAutoLock"_s, u"1"_s);
    Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
    frmPatientList census(station, 1);
    const QSignalSpy closed(&census, &frmPatientList::Closed);
    WhenAsked<frmStandBy>([](QWidget &lock) { Unlock(lock, u"CLERK1"_s); });
    WhenAsked<QMessageBox>([](QWidget &box) { static_cast<QMessageBox &>(box).button(QMessageBox::Yes)->click(); });
    census.show();
    QTRY_COMPARE_WITH_TIMEOUT(closed.count(), 1, 20'000);

    QCOMPARE(station.user.EmployeeCode, u"CLERK1"_s);
    frmNurseMenu chooser(station);
    QCOMPARE(Find<ListGrid>(chooser, u"mshStations"_s).Count(), 0);
}

QTEST_MAIN(TestAutoLock)
#include "TestAutoLock.moc"
