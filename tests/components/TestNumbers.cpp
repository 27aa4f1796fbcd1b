#include "FailOn.h"
#include "Hospital.h"
#include "components/Numbers.h"
#include "platform/messages/Refusal.h"

#include <QTest>

namespace {

void SetCounters(Hospital &hospital)
{
    hospital.Inside().Query(u"UPDATE STATION..tbNurseChargeSlip SET ChargeSlip = 80, IChargeSlip = 7, AssessNum = 57; "
                            "UPDATE STATION..tbNurseChargeSlipTerminal SET ChargeSlip = 1234; "
                            "UPDATE BILLING..tbAssessmentNum SET AssessmentNum = 31; "
                            "UPDATE INVENTORY..tbInvCounter SET CreditMemo = 5, AdjustmentSlip = 9"_s);
}

void Bill(Hospital &hospital, const QString &number)
{
    hospital.Inside().Query(u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, Amount, RefNum) "
                            "VALUES ('1', GETDATE(), 'NS', 1, ?)"_s,
                            number);
}

void PutOnStockCard(Hospital &hospital, const QString &slip, const QString &creditMemo = {})
{
    hospital.Inside().Query(
        u"INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, TransDate, Quantity, Amount, "
        "RefNum, CreditMemoNum) VALUES ('1', '1', '20', GETDATE(), 1, 1, ?, ?)"_s,
        slip, creditMemo);
}

void Assess(Hospital &hospital, const QString &number)
{
    hospital.Inside().Query(
        u"INSERT INTO BILLING..tbCashAssessment (IDNum, RevenueID, ItemID, Refnum) VALUES ('1', 'NS', '1', ?)"_s,
        number);
}

QString RefusalOf(Station &station, NumberFor paper)
{
    try {
        return u"Drew "_s + DrawNumber(station, paper);
    } catch (const Refused &refused) {
        return refused.refusal.text;
    }
}

}

class TestNumbers : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void FormsFollowTheSettings_data();
    void FormsFollowTheSettings();
    void UsedNumbersAreSkipped();
    void EmptyCounterIsOneAndMissingOneRefuses();
    void QuickerStationKeepsItsNumber();
    void TheDriversCountIsNotBelieved();
    void NumberTakenMeanwhileIsReplaced();
    void CreditMemoBelongsToItsTransaction();
};

void TestNumbers::FormsFollowTheSettings_data()
{
    QTest::addColumn<bool>("isShared");
    QTest::addColumn<bool>("isFifteen");
    QTest::addColumn<QString>("mask");
    QTest::addColumn<QString>("numbers");    // two slips, then one of each other paper

    QTest::newRow("station") << false << false << ""
                             << "C1234N C1235N C80N NS57 NS58 PH31 AS32";
    QTest::newRow("shared") << true << false << ""
                            << "C80N C81N C82N NS57 NS58 PH31 AS32";
    QTest::newRow("masked") << false << false << "000000"
                            << "C001234N C001235N C000080N NS000057 NS000058 PH000031 AS32";
    QTest::newRow("fifteen, no mask") << false << true << ""
                                      << "C80N C81N C82N NS57 NS58 PH31 AS32";
    QTest::newRow("prefixed") << false << true << "000"
                              << "AB0007 AB0008 C080N AB0009 NS057 PH031 AS32";
}

void TestNumbers::FormsFollowTheSettings()
{
    QFETCH(bool, isShared);
    QFETCH(bool, isFifteen);
    QFETCH(QString, mask);
    Hospital hospital;
    SetCounters(hospital);
    Station &station = hospital.Station();
    station.settings.UsetbNurseChargeSlip = isShared;
    station.settings.FifteenCSlipFormat = isFifteen;
    station.settings.NewCSlipFormat = mask;
    station.settings.CSPrefix = u"AB"_s;
    station.settings.BirCSlipFormat = u"0000"_s;

    using enum NumberFor;
    QStringList drawn;
    for (const NumberFor paper : {ChargeSlip, ChargeSlip, ReceivableSlip, CashAssessment, ClinicalAssessment,
                                  PharmacyAssessment, Transcription})
        drawn.append(DrawNumber(station, paper));
    QTEST(drawn.join(u' '), "numbers");
    QCOMPARE(hospital.Value(u"SELECT ChargeSlip FROM STATION..tbNurseChargeSlipTerminal WHERE StationID = '4E'"_s),
             u"1234"_s);
}

void TestNumbers::UsedNumbersAreSkipped()
{
    Hospital hospital;
    SetCounters(hospital);
    Station &station = hospital.Station();
    Bill(hospital, u"C1234N"_s);
    PutOnStockCard(hospital, u"C1235N"_s);
    Assess(hospital, u"C1236N"_s);    // counts only in the long format
    QCOMPARE(DrawNumber(station, NumberFor::ChargeSlip), u"C1236N"_s);
    Assess(hospital, u"NS57"_s);
    Bill(hospital, u"NS58"_s);
    QCOMPARE(DrawNumber(station, NumberFor::CashAssessment), u"NS59"_s);
    station.settings.FifteenCSlipFormat = true;
    Assess(hospital, u"C80N"_s);
    QCOMPARE(DrawNumber(station, NumberFor::ChargeSlip), u"C81N"_s);

    FailOn(station, u"tbInvStockcard"_s);
    QVERIFY_THROWS_EXCEPTION(DatabaseError, DrawNumber(station, NumberFor::ChargeSlip));
}

void TestNumbers::EmptyCounterIsOneAndMissingOneRefuses()
{
    Hospital hospital;
    Station &station = hospital.Station();
    hospital.Inside().Query(u"UPDATE STATION..tbNurseChargeSlip SET AssessNum = NULL, IChargeSlip = NULL; "
                            "DELETE FROM STATION..tbNurseChargeSlipTerminal WHERE StationID = '3W'; "
                            "DELETE FROM BILLING..tbAssessmentNum"_s);
    const QString noCounter = u"No chargeslip sequence number set for Station 3W."_s;
    QCOMPARE(RefusalOf(station, NumberFor::ChargeSlip), noCounter);
    QCOMPARE(RefusalOf(station, NumberFor::PharmacyAssessment), noCounter);
    QCOMPARE(DrawNumber(station, NumberFor::Transcription), QString());

    station.settings.FifteenCSlipFormat = true;
    station.settings.NewCSlipFormat = u"000"_s;
    station.settings.CSPrefix = u"AB"_s;
    QCOMPARE(DrawNumber(station, NumberFor::CashAssessment), u"NS001"_s);
    QCOMPARE(DrawNumber(station, NumberFor::CashAssessment), u"AB1"_s);
    QCOMPARE(DrawNumber(station, NumberFor::ClinicalAssessment), u"NS002"_s);
}

void TestNumbers::QuickerStationKeepsItsNumber()
{
    Hospital hospital;
    SetCounters(hospital);
    Station &station = hospital.Station();
    Station other{hospital.Inside(), {}, station.settings, station.id};
    QString theirs;
    station.database.watch = [&](const QString &statement) {
        if (statement.startsWith(u"UPDATE") && theirs.isEmpty())
            theirs = DrawNumber(other, NumberFor::ChargeSlip);
    };
    QCOMPARE(DrawNumber(station, NumberFor::ChargeSlip), u"C1235N"_s);
    QCOMPARE(theirs, u"C1234N"_s);
}

// As on a server with NOCOUNT on
void TestNumbers::TheDriversCountIsNotBelieved()
{
    Hospital hospital({u"--answer"_s, u"SET ChargeSlip"_s,
                       uR"({"results": [{"affected": 0}, {"columns": [["Changed", "int"]], "rows": [[1]]}]})"_s});
    SetCounters(hospital);
    QCOMPARE(DrawNumber(hospital.Station(), NumberFor::ChargeSlip), u"C1234N"_s);
}

void TestNumbers::NumberTakenMeanwhileIsReplaced()
{
    Hospital hospital;
    SetCounters(hospital);
    Station &station = hospital.Station();
    QStringList posted;
    PostUnderNumber(station, NumberFor::ChargeSlip, [&](const QString &number) {
        if (posted.isEmpty())
            Bill(hospital, number);
        posted.append(number);
        int drawnInside = 0;
        station.database.watch = [&](const QString &statement) { drawnInside += statement.startsWith(u"UPDATE"); };
        const Transaction transaction(station.database);
        const auto stopWatching = qScopeGuard([&] {
            station.database.watch = nullptr;
            QCOMPARE(drawnInside, 0);    // a counter would stay locked until the end
        });
        SecureNumber(station, NumberFor::ChargeSlip, number);
    });
    QCOMPARE(posted, (QStringList{u"C1234N"_s, u"C1235N"_s}));
}

void TestNumbers::CreditMemoBelongsToItsTransaction()
{
    Hospital hospital;
    SetCounters(hospital);
    Station &station = hospital.Station();
    PutOnStockCard(hospital, u"C1N"_s, u"CM5"_s);
    QCOMPARE(CurrentAdjustmentSlip(station), u"AJ9"_s);
    for (const bool commits : {false, true}) {
        QCOMPARE(CurrentCreditMemo(station), u"CM5"_s);
        Transaction transaction(station.database);
        QCOMPARE(DrawNumber(station, NumberFor::CreditMemo), u"CM6"_s);
        if (commits)
            transaction.Commit();
    }
    QCOMPARE(CurrentCreditMemo(station), u"CM7"_s);

    hospital.Inside().Query(u"DELETE FROM INVENTORY..tbInvCounter"_s);
    const Transaction transaction(station.database);
    QCOMPARE(RefusalOf(station, NumberFor::CreditMemo), u"No credit memo sequence number is set."_s);
}

QTEST_MAIN(TestNumbers)
#include "TestNumbers.moc"
