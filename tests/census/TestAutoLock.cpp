#include "Hospital.h"
#include "Nurse.h"
#include "Trial.h"
#include "census/Census.h"
#include "census/alerts/AlertBar.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "startup/ActingUser.h"
#include "startup/frmDebug.h"
#include "startup/frmNurseMenu.h"
#include "startup/frmStandBy.h"

#include <QAbstractButton>
#include <QAction>
#include <QMessageBox>
#include <QSignalSpy>
#include <QTabWidget>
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
    void LocksOverAMessageButNotOverAQuestion();
    void ADeadAlertIsToldOverTheLock();
    void TheLockUncoversNothing();
    void AnotherUserInheritsNoTab();
    void WhoLeavesAtTheLockTakesNoRightsAlong();
    void NothingOpensForWhoHasLeftAtTheLock();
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
    QThread::msleep(1500);    // as the computer's sleep; whoever wakes it finds the station locked
    for (int touch = 0; touch < 10; ++touch) {
        Press(census, Qt::Key_Down);
        QTest::qWait(200);
    }
    QCOMPARE(station.user.EmployeeCode, u"NURSE2"_s);
}

void TestAutoLock::LocksAChartWhoseSignsCannotBeRead()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmPatientList census(station, 1);
    WhenAsked<frmFinal>([&](QWidget &chart) {
        QTRY_VERIFY(!TextOf(chart, u"lblBalance"_s).isEmpty());
        const QString admission = TextOf(chart, u"txtId"_s);
        station.database.watch = [](const QString &statement) {
            if (statement.startsWith(u"SELECT Precautions"))
                throw DatabaseError(DatabaseError::Statement, u"No such column."_s);
        };
        chart.findChild<QTimer *>(u"tmrPrecautions"_s)->start(300);
        WhenAsked<frmStandBy>([&](QWidget &lock) {
            station.settings.NurseAutoLock = false;
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '309'"_s);
            // Whose patient this is she learns before her first key
            WhenAsked<QMessageBox>([&](QWidget &box) {
                QVERIFY(box.property("text").toString().contains(u"chart of "_s + hospital.Patient(admission).name));
                TypeKeys(box, u"\n"_s);
                QVERIFY(box.isVisible());
                box.close();
            });
            Unlock(lock, u"NURSE2"_s);
        });
        station.settings.NurseAutoLock = true;
        QTRY_COMPARE_WITH_TIMEOUT(station.user.EmployeeCode, u"NURSE2"_s, 20'000);
        QVERIFY(TextOf(chart, u"StatusBar1"_s).endsWith(station.user.employeename));
        QCOMPARE(TextOf(chart, u"txtRoom"_s), u"309"_s);    // where he was moved meanwhile
        chart.close();
    });
    Choose(census, u"mshPxList"_s, 0);
    QCOMPARE(hospital.Value(u"SELECT MAX(Description) FROM STATION..tbNurseErrLog"_s), u"No such column."_s);
}

void TestAutoLock::LocksOverAMessageButNotOverAQuestion()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.NurseAutoLock = true;
    frmPatientList census(station, 1);
    census.show();
    WhenAsked<QMessageBox>([](QWidget &box) {
        QTest::qWait(longEnoughToLock);
        box.close();
    });
    Ask(&census, u"Shall it be?"_s);

    WhenAsked<QMessageBox>([&](QWidget &box) {
        WhenAsked<frmStandBy>([&](QWidget &lock) {
            QCOMPARE(lock.parentWidget(), &box);    // and so stands over it
            station.settings.NurseAutoLock = false;
            Unlock(lock, u"NURSE2"_s);
        });
        QTRY_COMPARE_WITH_TIMEOUT(station.user.EmployeeCode, u"NURSE2"_s, 20'000);
        box.close();
    });
    Tell(&census, u"So it is."_s);
}

void TestAutoLock::ADeadAlertIsToldOverTheLock()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmPatientList census(station, 1);
    census.show();
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"GetLBAbnormalResult"))
            throw DatabaseError(DatabaseError::TimedOut, u"Too slow."_s);
    };
    bool isToldAgain = false;
    WhenAsked<QMessageBox>([&](QWidget &under) {
        QVERIFY(under.property("text").toString().contains(u"Panic Value Results"));
        WhenAsked<frmStandBy>([&](QWidget &lock) {
            WhenAsked<QMessageBox>([&](QWidget &over) {
                isToldAgain
                    = over.parentWidget() == &lock && over.property("text").toString().contains(u"Panic Value Results");
                over.close();
            });
            QTRY_VERIFY_WITH_TIMEOUT(isToldAgain, 20'000);
            station.database.watch = nullptr;
            station.settings.NurseAutoLock = false;
            Unlock(lock, u"NURSE2"_s);
        });
        station.settings.NurseAutoLock = true;
        QTRY_COMPARE_WITH_TIMEOUT(station.user.EmployeeCode, u"NURSE2"_s, 20'000);
        under.close();
    });
    Find<AlertBar>(census, u"barAlerts"_s).PollAll();
    QTRY_VERIFY_WITH_TIMEOUT(isToldAgain && !QApplication::activeModalWidget(), 20'000);
}

void TestAutoLock::TheLockUncoversNothing()
{
    Hospital hospital;
    hospital.Set(u"NurseAutoLock"_s, u"0"_s);
    frmPatientList census(hospital.Station());
    census.show();
    const auto colors = [&census] {
        const QImage picture = census.grab().toImage();
        QSet<QRgb> colors;
        for (int y = 0; y < picture.height(); y += 3) {
            for (int x = 0; x < picture.width(); x += 3)
                colors.insert(picture.pixel(x, y));
        }
        return colors.size();
    };
    QVERIFY(colors() > 10);
    WhenAsked<frmStandBy>([&](QWidget &lock) {
        lock.setWindowState(Qt::WindowNoState);    // as the window menu does
        QTRY_VERIFY(lock.isMaximized());
        QCOMPARE(colors(), 1);
        Unlock(lock, u"NURSE1"_s);
    });
    census.findChild<QAction *>(u"mnuLock"_s)->trigger();
    QVERIFY(colors() > 10);
}

void TestAutoLock::AnotherUserInheritsNoTab()
{
    Hospital hospital;
    Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
    frmPatientList census(station, 1);
    WhenAsked<frmFinal>([&](QWidget &chart) {
        QTRY_VERIFY(!TextOf(chart, u"lblBalance"_s).isEmpty());
        auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
        tabs.setCurrentIndex(5);
        QTest::qWait(1);
        Click(chart, u"cmdUpdate"_s);
        Type(chart, u"txtADMDiagnosis"_s, u"HALF WRITTEN"_s);
        bool isRefused = false;
        WhenAsked<frmStandBy>([&](QWidget &lock) {
            station.settings.NurseAutoLock = false;
            WhenAsked<QMessageBox>([&](QWidget &box) {
                isRefused = box.property("text").toString().contains(u"access right for Patient Profile")
                    && tabs.currentIndex() == 0;
                box.close();
            });
            WhenAsked<QMessageBox>([](QWidget &box) { box.close(); });    // that names the patient
            Unlock(lock, u"STUDENT1"_s);
        });
        station.settings.NurseAutoLock = true;
        QTRY_VERIFY_WITH_TIMEOUT(isRefused, 20'000);

        for (const auto answer : {QMessageBox::No, QMessageBox::Yes}) {
            WhenAsked<QMessageBox>([&](QWidget &box) {
                QVERIFY(box.property("text").toString().contains(u"are not saved and will be lost"));
                QCOMPARE(tabs.currentIndex(), 0);
                auto &question = static_cast<QMessageBox &>(box);
                QCOMPARE(question.standardButton(question.defaultButton()), QMessageBox::No);
                question.button(answer)->click();
            });
            chart.close();
            QCOMPARE(chart.isVisible(), answer == QMessageBox::No);
            QCOMPARE(TextOf(chart, u"txtADMDiagnosis"_s), u"HALF WRITTEN"_s);
        }
    });
    Choose(census, u"mshPxList"_s, 0);
}

void TestAutoLock::WhoLeavesAtTheLockTakesNoRightsAlong()
{
    Hospital hospital;
    hospital.Set(u"NurseAutoLock"_s, u"1"_s);
    Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
    frmPatientList census(station, 1);
    const QSignalSpy closed(&census, &frmPatientList::Closed);
    WhenAsked<QMessageBox>([](QWidget &) {});    // the nurse has gone without reading it
    WhenAsked<frmStandBy>([](QWidget &lock) {
        WhenAsked<QMessageBox>([](QWidget &box) {
            TakeTimeToRead();
            Press(box, Qt::Key_Return);    // one Enter too many
        });
        Unlock(lock, u"CLERK1"_s);
        QVERIFY(lock.isVisible());
        WhenAsked<QMessageBox>([](QWidget &box) { static_cast<QMessageBox &>(box).button(QMessageBox::Yes)->click(); });
        Unlock(lock, u"CLERK1"_s);
    });
    census.show();
    Tell(&census, u"The requests were sent."_s);
    QTRY_COMPARE_WITH_TIMEOUT(closed.count(), 1, 20'000);

    QCOMPARE(station.user.EmployeeCode, u"CLERK1"_s);
    frmNurseMenu chooser(station);
    QCOMPARE(Find<ListGrid>(chooser, u"mshStations"_s).Count(), 0);

    frmDebug late(station, nullptr);    // as from an action that had waited behind the message
    QCOMPARE(late.exec(), int(QDialog::Rejected));
    QVERIFY(!ConfirmOrGiveUp(station, nullptr, u"Try again?"_s));    // Yes would only ask again
}

// What she had begun was only waiting for the end of a message
void TestAutoLock::NothingOpensForWhoHasLeftAtTheLock()
{
    const auto yes = [](QWidget &box) { static_cast<QMessageBox &>(box).button(QMessageBox::Yes)->click(); };
    for (const bool isOverChart : {false, true}) {
        Hospital hospital;
        hospital.Set(u"NurseAutoLock"_s, u"1"_s);
        hospital.Set(u"DisableRoomTransferNotice"_s, u"0"_s);
        Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
        frmPatientList census(station, 1);
        const QSignalSpy closed(&census, &frmPatientList::Closed);
        census.show();
        const auto leaveOpen = [&](QWidget &) {
            WhenAsked<frmStandBy>([&](QWidget &lock) {
                WhenAsked<QMessageBox>(yes);
                Unlock(lock, u"CLERK1"_s);
            });
        };
        if (isOverChart) {
            WhenAsked<frmFinal>([&](QWidget &chart) {
                WhenAsked("frmHtWt", [&](QWidget &window) {
                    hospital.Inside().Query(u"DELETE FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s,
                                            TextOf(chart, u"txtId"_s));
                    window.close();
                });
                WhenAsked<QMessageBox>(leaveOpen);    // "The admission was not found"
                Click(chart, u"cmdMenu_7"_s);
                QTRY_VERIFY_WITH_TIMEOUT(!chart.isVisible(), 20'000);
            });
            Choose(census, u"mshPxList"_s, 0);
        } else {
            WhenAsked<QMessageBox>(yes);
            WhenAsked("frmTransaction_UserValidation", LogInAs(u"NURSE2"_s));
            WhenAsked<QMessageBox>(yes);
            WhenAsked<QMessageBox>(leaveOpen);    // "Room transfer successfully confirmed"
            auto &list = Find<ListGrid>(census, u"mshPxList"_s);
            int row = 0;
            while (list.Text(row, CensusColumn::Admission) != Trial::TransferringOut)
                ++row;
            Choose(census, u"mshPxList"_s, row);
        }
        QTRY_COMPARE_WITH_TIMEOUT(closed.count(), 1, 20'000);
    }
}

QTEST_MAIN(TestAutoLock)
#include "TestAutoLock.moc"
