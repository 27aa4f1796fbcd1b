#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "Tabs.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"

#include <QAction>
#include <QTabBar>
#include <QTest>

// Each right on the real census and chart: all others together do not open its door, and it alone does
class TestRights : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void OpensItsDoor_data();
    void OpensItsDoor();
};

namespace {

struct Door {
    NurseRight right;
    QString refusal;
    std::function<void(QWidget &window, bool opens)> knock;
    bool isInCensus = false;
};

void Close(QWidget &window)
{
    window.close();
}

auto Tab(int tab)
{
    return [tab](QWidget &chart, bool opens) {
        ClickTab(chart, u"tabSSTab1"_s, tab);
        QCOMPARE(Find<QTabWidget>(chart, u"tabSSTab1"_s).currentIndex(), opens ? tab : 0);
    };
}

auto Opens(const char *className, std::function<void(QWidget &)> action)
{
    return [=](QWidget &window, bool opens) {
        if (opens)
            WhenAsked(className, Close);
        action(window);
    };
}

auto Menu(const QString &entry)
{
    return [entry](QWidget &census) { census.findChild<QAction *>(entry)->trigger(); };
}

void EnterDiagnosis(QWidget &chart, bool opens)
{
    SignAs();
    if (opens)
        WhenAsked("frmCheckData", Close);
    Click(chart, u"cmdMenu_8"_s);
}

void CancelRequest(QWidget &chart, bool opens)
{
    ClickTab(chart, u"tabSSTab1"_s, 1);
    if (opens)
        ExpectMessage(u"Are you sure you want to cancel"_s, Answer::No);
    Choose(chart, u"mshflexProcessed_1"_s, 0);
}

}

void TestRights::OpensItsDoor_data()
{
    using enum NurseRight;
    QTest::addColumn<Door>("door");
    QTest::addRow("results") << Door{ViewResults, u"to View Results."_s, Tab(2)};
    QTest::addRow("profile") << Door{PatientProfile, u"for Patient Profile."_s, Tab(5)};
    QTest::addRow("operation") << Door{ScheduleOperation, u"to Schedule Operation."_s, Tab(7)};
    QTest::addRow("cancellation") << Door{CancelRequest, u"to cancel requested exams."_s, ::CancelRequest};
    QTest::addRow("diagnosis") << Door{EnterAdmittingDiagnosis, u"to enter Admitting Diagnosis."_s, EnterDiagnosis};
    QTest::addRow("diet") << Door{PostDiet, u"to Post New Diet."_s,
                                  Opens("frmPostDiet", [](QWidget &chart) { Click(chart, u"cmdMenu_11"_s); })};
    QTest::addRow("statement") << Door{ViewStatement, u"to View Statement Of Account."_s,
                                       Opens("frmReportViewer", [](QWidget &chart) { Press(chart, Qt::Key_F11); })};
    QTest::addRow("rooms") << Door{RoomStatus, u"to this function."_s, Opens("frmRoomStatus", Menu(u"mnuRoomStatus"_s)),
                                   true};
    QTest::addRow("logs") << Door{UserLogs, u"to this function."_s, Opens("frmUserLogs", Menu(u"mnuLogs"_s)), true};
    QTest::addRow("late charges") << Door{ReceivableEntry, u"for Receivable Entry."_s,
                                          Opens("frmSearchRecievable", Menu(u"mnuReceivable"_s)), true};
    QTest::addRow("past admissions") << Door{
        ViewDischargedPatients, u"to view exam results and history of discharged patients."_s,
        Opens("frmSearchRecievable", Menu(u"mnuDischargedResultsHistory"_s)), true};
}

void TestRights::OpensItsDoor()
{
    QFETCH(Door, door);
    Hospital hospital;
    const auto grant = [&hospital](const QString &rights) {
        hospital.Inside().Query(
            u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = ? WHERE EmployeeID = 'NURSE1'"_s, rights);
    };
    std::unique_ptr<QWidget> window;
    if (door.isInCensus)
        window = std::make_unique<frmPatientList>(hospital.Station());
    else
        window = std::make_unique<frmFinal>(hospital.Station(), hospital.Patient(Trial::WithPendingRequests), nullptr);
    window->show();
    QTest::qWait(1);

    QString others;
    for (int right = 1; right <= 40; ++right)
        others += right == int(door.right) ? QString() : u"|%1"_s.arg(right);
    grant(others);
    ExpectMessage(u"Sorry, you don't have access right "_s + door.refusal);
    door.knock(*window, false);
    CheckExpectations();

    grant(u"|%1"_s.arg(int(door.right)));
    door.knock(*window, true);
}

QTEST_MAIN(TestRights)
#include "TestRights.moc"
