#include "Hospital.h"
#include "Nurse.h"
#include "Tabs.h"
#include "census/frmPatientList.h"
#include "chart/frmFinal.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "window/PatientStrip.h"

#include <QPlainTextEdit>
#include <QScreen>
#include <QScrollArea>
#include <QTabBar>
#include <QTest>

namespace {

[[maybe_unused]] const bool isEnlarged = qputenv("QT_SCALE_FACTOR", "1.5");

bool IsInSight(const QWidget *part)
{
    const QRect place(part->mapTo(part->window(), QPoint()), part->size());
    return part->visibleRegion().boundingRect() == part->rect()
        && QRect(QPoint(), part->screen()->availableSize()).contains(place);
}

}

// The ward's screen at 150%
class TestEnlargedScreen : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { CheckExpectations(); }    // which also applies the theme
    void cleanup() { CheckExpectations(); }

    void TheCensusFits();
    void TheChartKeepsPatientAndMenuInSight();
    void ANoteIsTypedIntoItsBox();
    void ALongHistoryIsTypedInSight();
    void AReadingIsCorrectedInSight();
    void AnOperationIsScheduledInSight();
    void TheDischargeSheetKeepsItsPatientInSight();
};

void TestEnlargedScreen::TheCensusFits()
{
    Hospital hospital;
    frmPatientList census(hospital.Station());
    census.show();
    QTest::qWait(1);
    QCOMPARE_LT(census.screen()->availableSize().width(), 1000);
    QCOMPARE_LE(census.minimumSizeHint().width(), census.screen()->availableSize().width());
    QCOMPARE_LE(census.minimumSizeHint().height(), census.screen()->availableSize().height());
    census.resize(911, 480);
    QTest::qWait(1);
    const auto &patients = Find<ListGrid>(census, u"mshPxList"_s);
    QCOMPARE_GE(patients.viewport()->height(), 5 * patients.rowHeight(0));
}

void TestEnlargedScreen::TheChartKeepsPatientAndMenuInSight()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    auto &tabs = Find<QTabWidget>(chart, u"tabSSTab1"_s);
    for (int tab = 0; tab < tabs.count(); ++tab) {
        tabs.setCurrentIndex(tab);
        QTest::qWait(10);
        for (QScrollArea *area : tabs.findChildren<QScrollArea *>())
            area->ensureVisible(area->widget()->width(), area->widget()->height());
        for (const QString &part : {u"txtPatient"_s, u"txtRoom"_s, u"txtId"_s, u"cmdPrecautions"_s})
            QVERIFY2(IsInSight(Find(chart, part)), qPrintable(part + u" beside "_s + tabs.tabText(tab)));
        QVERIFY(IsInSight(tabs.tabBar()));
    }
    tabs.tabBar()->setFocus();
    Press(chart, Qt::Key_Tab);
    QVERIFY(!tabs.tabBar()->isAncestorOf(chart.focusWidget()));    // nor do its arrows stop the keys
}

void TestEnlargedScreen::ANoteIsTypedIntoItsBox()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Notes"_s);
    TypeKeys(chart, u"2 PM"_s);
    QCOMPARE(TextOf(chart, u"txtNotesEntry"_s), u"2 PM"_s);
}

void TestEnlargedScreen::ALongHistoryIsTypedInSight()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Profile"_s);
    Click(chart, u"cmdUpdate"_s);
    auto &history = Find<QPlainTextEdit>(chart, u"txtPastHistory"_s);
    history.setFocus();
    TypeKeys(chart, u"1\n2\n3\n4\n5\n6"_s);
    QTRY_VERIFY(history.viewport()->visibleRegion().contains(history.cursorRect()));
}

void TestEnlargedScreen::AReadingIsCorrectedInSight()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Vital"_s);
    Choose(chart, u"mshflexProcessed_3"_s, 0);
    for (QScrollArea *area : chart.findChildren<QScrollArea *>())
        area->ensureVisible(area->widget()->width(), area->widget()->height());
    QWidget *systolic = Find(chart, u"txtBloodPressure_0"_s);
    QVERIFY(systolic->visibleRegion().isEmpty());
    Click(chart, u"cmdEditVitalSigns"_s);
    QCOMPARE(chart.focusWidget(), systolic);
    QCOMPARE(systolic->visibleRegion().boundingRect().height(), systolic->height());
}

void TestEnlargedScreen::AnOperationIsScheduledInSight()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    ClickTab(chart, u"tabSSTab1"_s, u"Schedule"_s);
    const QWidget *procedure = Find(chart, u"txtOperation_1"_s);
    QCOMPARE(chart.focusWidget(), procedure);
    QCOMPARE(procedure->visibleRegion().boundingRect(), procedure->rect());
}

void TestEnlargedScreen::TheDischargeSheetKeepsItsPatientInSight()
{
    Hospital hospital;
    frmDCRInstructionMedicationSheet sheet(hospital.Station(), nullptr);
    sheet.show();
    Choose(sheet, u"mshFlexDcrList"_s, 0);
    QTest::qWait(10);
    for (QScrollArea *area : sheet.findChildren<QScrollArea *>())
        area->ensureVisible(area->widget()->width(), area->widget()->height());
    QVERIFY(IsInSight(sheet.findChild<PatientStrip *>()));
}

QTEST_MAIN(TestEnlargedScreen)
#include "TestEnlargedScreen.moc"
