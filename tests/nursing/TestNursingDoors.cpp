#include "Hospital.h"
#include "Nurse.h"
#include "census/Census.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "nursing/protocol/frmNurseMonitorProtocol.h"
#include "nursing/sop/frmSOP.h"
#include "nursing/sop/frmSOPDetails.h"

#include <QMenu>
#include <QTest>

namespace {

void ExpectWindow(const char *className, const QString &admission = {}, Where where = Where::current())
{
    WhenAsked(
        className,
        [admission](QWidget &window) {
            QVERIFY(NamedPatient(window).contains(admission));
            Press(window, Qt::Key_Escape);
        },
        where);
}

}

// The ways to the nursing forms, and the two lists that only show
class TestNursingDoors : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void OpensFromTheCensus();
    void OpensFromTheChart();
    void FindsAProcedure();
    void PicksAMonitoredPatient();
};

void TestNursingDoors::OpensFromTheCensus()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    const auto open = [&](const QString &entry, const char *className) {
        ExpectWindow(className, Find<ListGrid>(census, u"mshPxList"_s).Record(2).Trimmed(CensusColumn::Admission));
        RightClick(census, u"mshPxList"_s, 2, [&](QMenu &menu) { Pick(menu, entry); });
    };
    open(u"mnuFluidIO"_s, "frmFluid");
    hospital.SetSite(Site::XJ);
    open(u"mnuAuthorization"_s, "frmSurgicalTreatment");
    open(u"mnuFluid"_s, "frmFluid");
    open(u"mnuPreOP"_s, "frmNursePreopChecklist");
    open(u"mnuPreAnesthetic"_s, "frmPreAnesthetic");

    auto &reports = Find<QMenu>(census, u"mnuMainReports"_s);
    reports.popup({});
    ExpectWindow("frmDailyMonitoring");
    Pick(reports, u"mnuSupervisorMonitoring"_s);
}

void TestNursingDoors::OpensFromTheChart()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    ExpectWindow("frmLevelCare", Trial::Ordinary);
    Click(chart, u"cmdMenu_16"_s);
    ExpectWindow("frmCodeBlue", Trial::Ordinary);
    Click(chart, u"cmdMenu_17"_s);
    ExpectWindow("frmSOP");
    Click(chart, u"cmdViewSOP"_s);
    PressAlt(chart, Qt::Key_L);
    ExpectWindow("frmFluid", Trial::Ordinary);
    Click(chart, u"cmdFluid"_s);
}

void TestNursingDoors::FindsAProcedure()
{
    Hospital hospital;
    frmSOP list(hospital.Station(), nullptr);
    const auto expectDetails = [](const QString &code, const QString &number, const QString &words) {
        WhenAsked<frmSOPDetails>([=](QWidget &details) {
            QCOMPARE(TextOf(details, u"txtSOPCode"_s), code);
            QCOMPARE(TextOf(details, u"txtSOPNo"_s), number);
            QVERIFY(TextOf(details, u"txtDescription"_s).contains(words));
            Click(details, u"cmdBack"_s);
        });
    };
    TypeKeys(list, u"hand"_s);
    expectDetails(u"NS-02"_s, u"QP-102"_s, u"bed to bed"_s);
    Click(list, u"cmdSelect"_s);
    Type(list, u"txtSearch"_s, u"ns-"_s);
    Press(list, Qt::Key_Down);
    expectDetails(u"NS-03"_s, u"QP-103"_s, u"injuries"_s);
    Press(list, Qt::Key_Return);
    Type(list, u"txtSearch"_s, u"nobody's"_s);
    QCOMPARE(Find<ListGrid>(list, u"grid1"_s).Count(), 0);
    Click(list, u"cmdSelect"_s);
}

void TestNursingDoors::PicksAMonitoredPatient()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE STATION..tbNurseVitalSigns SET Protocol = '' WHERE IDNUM <> ?"_s, Trial::Ordinary);
    WhenAsked<frmNurseMonitorProtocol>([](QWidget &list) {
        QCOMPARE(TextOf(list, u"lblNote"_s), u"Rec. No. 1"_s);
        Press(list, Qt::Key_Escape);
        QVERIFY(list.isVisible());
        Choose(list, u"grdList"_s, 0);
    });
    QCOMPARE(PickProtocolPatient(hospital.Station(), nullptr), Trial::Ordinary);
    WhenAsked<frmNurseMonitorProtocol>([](QWidget &list) { Click(list, u"cmdOk"_s); });
    QCOMPARE(PickProtocolPatient(hospital.Station(u"4E"_s, u"NURSE2"_s), nullptr), QString());
}

QTEST_MAIN(TestNursingDoors)
#include "TestNursingDoors.moc"
