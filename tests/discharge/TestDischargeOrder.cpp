#include "Hospital.h"
#include "discharge/order/DischargeOrder.h"

#include <QTest>

class TestDischargeOrder : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void WaitsUntilAllIsSettled();
};

void TestDischargeOrder::WaitsUntilAllIsSettled()
{
    Hospital hospital;
    EmbeddedDatabase &inside = hospital.Inside();
    inside.Query(u"DELETE FROM STATION..tbNurseCommunicationFile WHERE IDNum = ?"_s, Trial::Ordinary);
    inside.Query(u"DELETE FROM BILLING..tbCashAssessment WHERE IDNum = ?"_s, Trial::Ordinary);
    for (const QString &check :
         {u"ChkUnpaidAssessDOrder"_s, u"NurseDcrOrderPendingResult"_s, u"NurseDcrOrderPendingReturn"_s})
        hospital.Set(check, u"1"_s);
    const auto refusal = [&hospital] {
        const auto refused = CheckDischargeOrder(hospital.Station(), Trial::Ordinary);
        return refused ? refused->text : QString();
    };
    QCOMPARE(refusal(), QString());

    // From the last check to the first: each is told before those after it
    inside.Query(u"INSERT INTO INVENTORY..tbPharmaCommunication (IDNum, ItemID, Quantity) VALUES (?, 'PARA5', 2)"_s,
                 Trial::Ordinary);
    QVERIFY(refusal().contains(u"returned items"_s));
    inside.Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus) VALUES (?, 'LB', "
        "'CBC', 'X'), (?, 'LB', 'FBS', 'X')"_s,
        Trial::Ordinary, Trial::Ordinary);
    QVERIFY(
        refusal().endsWith(u"There are still pending results.\nPlease notify the following departments: Laboratory"_s));
    inside.Query(
        u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, ItemID, Amount) VALUES (?, GETDATE(), "
        "'NS', 'REMOTE', 250)"_s,
        Trial::Ordinary);
    QVERIFY(refusal().contains(u"Remote Control charges"_s));
    inside.Query(u"INSERT INTO BILLING..tbCashAssessment (IDNum, RevenueID, ItemID) VALUES (?, 'LB', 'CBC')"_s,
                 Trial::Ordinary);
    QVERIFY(refusal().contains(u"unpaid assessments"_s));
    inside.Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus) VALUES (?, 'LB', "
        "'CBC', '')"_s,
        Trial::Ordinary);
    QVERIFY(refusal().contains(u"There are still pending requests.\n"_s));
    inside.Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET EnableSaveButtonDischargeOrder = 1, IsCutoffClearance = 1, "
                 "CutoffClearanceTime = CONVERT(datetime, '01/01/1900 23:59:59')"_s);
    QVERIFY(refusal().contains(u"unpaid assessments"_s));    // pending requests are allowed now
    inside.Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET CutoffClearanceTime = NULL"_s);
    QVERIFY(refusal().contains(u"unpaid assessments"_s));
    inside.Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET CutoffClearanceTime = CONVERT(datetime, '01/01/1900')"_s);
    QVERIFY(refusal().startsWith(u"Sending of Discharge Order is up to  12:00:00 AM only.\n"_s));
}

QTEST_MAIN(TestDischargeOrder)
#include "TestDischargeOrder.moc"
