#include "Hospital.h"
#include "Nurse.h"
#include "census/alerts/frmAntibiotics.h"
#include "census/alerts/frmConfirmedRequests.h"
#include "census/alerts/frmDocOrders.h"
#include "census/alerts/frmNewPatients.h"
#include "census/alerts/frmPanicValues.h"
#include "census/alerts/frmRevokedRequests.h"
#include "charges/assessment/frmClaimBillSLip.h"
#include "discharge/papers/frmDCRInstructionMedicationSheet.h"
#include "discharge/social/frmListMSSReferrals.h"
#include "discharge/transfer/frmProcessNotification.h"
#include "history/frmSearchRecievable.h"
#include "orders/schedules/frmScheduleRequestStatus.h"

#include <QTest>

using Opened = std::function<std::unique_ptr<Window>(Station &)>;

// The lists in which a patient is chosen, in a hospital where all have one surname
class TestNamesakes : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void TheSurnameChoosesNobody_data();
    void TheSurnameChoosesNobody();
};

namespace {

template <typename List>
Opened Open(auto... which)
{
    return [=](Station &station) { return std::make_unique<List>(station, which..., nullptr); };
}

}

void TestNamesakes::TheSurnameChoosesNobody_data()
{
    QTest::addColumn<Opened>("open");
    QTest::newRow("new patients") << Open<frmNewPatients>();
    QTest::newRow("panic values") << Open<frmPanicValues>();
    QTest::newRow("revoked requests") << Open<frmRevokedRequests>();
    QTest::newRow("antibiotics") << Open<frmAntibiotics>();
    QTest::newRow("doctors' orders") << Open<frmDocOrders>();
    QTest::newRow("confirmed operations") << Open<frmConfirmedRequests>(Scheduler::OperatingRoom);
    QTest::newRow("operations") << Open<frmScheduleRequestStatus>();
    QTest::newRow("discharge instructions") << Open<frmDCRInstructionMedicationSheet>();
    QTest::newRow("referrals") << Open<frmListMSSReferrals>();
    QTest::newRow("room transfers") << Open<frmProcessNotification>(TransferSide::FromOtherStations);
    QTest::newRow("claim slips") << Open<frmClaimBillSLip>();
    QTest::newRow("late charges") << Open<frmSearchRecievable>(SearchMode::Receivable);
}

void TestNamesakes::TheSurnameChoosesNobody()
{
    QFETCH(Opened, open);
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET LastName = 'VERGARA'"_s);
    hospital.Inside().Query(u"INSERT INTO BILLING..tbBillClaimSlip (IDNum) VALUES (?)"_s, Trial::Ordinary);
    const auto window = open(hospital.Station());
    window->show();
    if (window->findChild<QWidget *>(u"cmdRefresh"_s))
        Click(*window, u"cmdRefresh"_s);
    auto &list = *window->findChild<ListGrid *>();
    list.setFocus();
    ExpectMessage(u"Several rows match \"vergara\""_s);
    TypeKeys(*window, u"vergara\n"_s);
    QVERIFY(!list.Selected());    // nor does a button act on the first of them
    Press(*window, Qt::Key_Down);
    QVERIFY(list.Selected());
}

QTEST_MAIN(TestNamesakes)
#include "TestNamesakes.moc"
