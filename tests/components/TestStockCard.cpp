#include "Hospital.h"
#include "TrialItems.h"
#include "components/Drugs.h"
#include "components/StockCard.h"
#include "data/DepartmentCodes.h"

#include <QTest>

namespace {

// No trial data give him anything from the stock
const QString admission = u"77001B"_s;
const QString firstSlip = u"AB0000000000007"_s;
const QString secondSlip = u"C2N"_s;

StockCardLine Medicine(StockCardLine::Kind kind, const QString &slip, double quantity)
{
    return {.kind = kind,
            .hospitalNumber = u"410017"_s,
            .admission = admission,
            .room = kind == StockCardLine::Issue ? u"402"_s : u"301"_s,    // in another station by then
            .item = Trial::Item::Medicine,
            .location = Location::Pharmacy,
            .revenueCode = kind == StockCardLine::Return ? Dept::PharmacyCredit : Dept::Pharmacy,
            .moment = QDateTime({2026, 3, 4}, {17, 5, 6}),
            .slip = slip,
            .creditMemo = kind == StockCardLine::Return ? u"CM9"_s : QString(),
            .quantity = quantity,
            .amount = Money::FromDouble(8.5) * quantity,
            .user = u"NURSE1"_s};
}

qint64 Post(Station &station, const StockCardLine &line)
{
    Transaction transaction(station.database);
    const qint64 number = AppendStockCard(station, line);
    transaction.Commit();
    return number;
}

// Five issued and two of them returned; three issued and revoked; one supply
void PostAStay(Station &station)
{
    Post(station, Medicine(StockCardLine::Issue, firstSlip, 5));
    Post(station, Medicine(StockCardLine::Issue, secondSlip, 3));
    Post(station, Medicine(StockCardLine::Return, firstSlip, 2));
    Post(station, Medicine(StockCardLine::Revocation, secondSlip, -3));
    StockCardLine supply = Medicine(StockCardLine::Issue, firstSlip, 1);
    supply.item = Trial::Item::Supply;
    supply.location = Location::EmergencySupplies;
    supply.revenueCode = Dept::CentralSupply;
    Post(station, supply);
}

// Each row as its values with "|" between them; all columns unless some are named
QStringList Lines(const Result &result, const QList<int> &columns = {})
{
    QStringList lines;
    for (const Row &row : result) {
        QStringList values;
        for (int column = 0; column < result.Columns().size(); ++column) {
            if (columns.isEmpty() || columns.contains(column))
                values.append(row.Trimmed(column));
        }
        lines.append(values.join(u'|'));
    }
    return lines;
}

}

class TestStockCard : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void EveryValueIsStored();
    void StockBillAndLogBookAgree();
    void ListsShowIssuesAndReturns();
    void ItemOfAnotherLocationIsRefused();
};

void TestStockCard::EveryValueIsStored()
{
    Hospital hospital;
    StockCardLine line = Medicine(StockCardLine::Return, firstSlip, 1.5);
    line.patientType = u"O"_s;
    line.quantityIssued = 4;
    line.dosage = u"TID"_s;
    line.doctor = u"Dizon, Ramon"_s;
    const qint64 number = Post(hospital.Station(), line);
    QCOMPARE(
        Lines(hospital.Inside().Query(
            u"SELECT HospNum, IDNum, PatientType, RoomID, ItemID, LocationID, RevenueID, Kind, RefNum, CreditMemoNum, "
            "Quantity, QuantityIssued, Amount, DosageID, Doctor, UserID FROM INVENTORY..tbInvStockcard "
            "WHERE SequenceNumber = ? AND TransDate = ? AND PackageID IS NULL"_s,
            number, line.moment)),
        QStringList{u"410017|77001B|O|301|1005|20|PC|C|AB0000000000007|CM9|1.5|4|12.75|TID|Dizon, Ramon|NURSE1"_s});
}

void TestStockCard::StockBillAndLogBookAgree()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const double before = SearchDrug(station, Trial::Item::Medicine)->stockOnHand;
    const double inEmergency = SearchDrug(station, Trial::Item::Medicine, Location::EmergencyMedicines)->stockOnHand;
    PostAStay(station);
    QCOMPARE(SearchDrug(station, Trial::Item::Medicine)->stockOnHand, before - 3);
    QCOMPARE(SearchDrug(station, Trial::Item::Medicine, Location::EmergencyMedicines)->stockOnHand, inEmergency);
    QCOMPARE(QuantityIssued(station, admission, Trial::Item::Medicine), 3.0);
    QCOMPARE(QuantityIssued(station, admission, Trial::Item::OtherMedicine), 0.0);

    const QStringList expected{u"PH|5|42.5|AB0000000000007|4E"_s, u"PH|3|25.5|C2N|4E"_s,
                               u"PC|-2|-17|AB0000000000007|4E"_s, u"PH|-3|-25.5|C2N|4E"_s,
                               u"CS|1|8.5|AB0000000000007|4E"_s};
    const QString select
        = u"SELECT RevenueID, Quantity, Amount, %1, StationID FROM %2 WHERE IDNum = ? ORDER BY TransNum"_s;
    QCOMPARE(Lines(hospital.Inside().Query(select.arg(u"RefNum", u"BILLING..tbBillDailyBill"), admission)), expected);
    QCOMPARE(Lines(hospital.Inside().Query(select.arg(u"ReferenceNum", u"STATION..tbNurseLogBook"), admission)),
             expected);
}

void TestStockCard::ListsShowIssuesAndReturns()
{
    Hospital hospital;
    Station &station = hospital.Station();
    PostAStay(station);
    hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET Remarks = 'Stopped' WHERE CreditMemoNum = 'CM9'"_s);
    hospital.Inside().Query(
        u"UPDATE INVENTORY..tbInvStockcard SET RequestNum = 987654 WHERE IDNum = ? AND Quantity = 5"_s, admission);

    using namespace PostedColumn;
    const QString item = Trial::Item::Medicine;
    QCOMPARE(Lines(ListPostedDrugs(station, {admission, PostedQuery::AllTransactions}),
                   {Reference, Code, Kind, Quantity, Amount, Encoder, ChargeSlip, Reason}),
             (QStringList{u"AB0000000000007|1005|Issued|5|42.5|NURSE1|AB0000000000007|"_s,
                          u"C2N|1005|Issued|3|25.5|NURSE1|C2N|"_s,
                          u"CM9|1005|Returned|2|17|NURSE1|AB0000000000007|Stopped"_s,
                          u"C2N|1005|Returned|3|25.5|NURSE1|C2N|"_s}));
    for (const QString &reference : {firstSlip, u"987654"_s}) {
        const PostedQuery query{
            .admission = admission, .mode = PostedQuery::Transactions, .item = item, .reference = reference};
        QCOMPARE(Lines(ListPostedDrugs(station, query), {Kind, Quantity}),
                 (QStringList{u"Issued|5"_s, u"Returned|2"_s}));
    }
    QCOMPARE(Lines(ListPostedDrugs(station, {admission, PostedQuery::Slips, item})),
             (QStringList{firstSlip, secondSlip}));
    QCOMPARE(Lines(ListPostedDrugs(station, {admission})), QStringList{u"AMOXICILLIN 500 MG CAPSULE|1005|3"_s});
    QCOMPARE(Lines(ListPostedDrugs(station, {.admission = admission, .reference = secondSlip})),
             QStringList{u"AMOXICILLIN 500 MG CAPSULE|1005|0"_s});

    QCOMPARE(Lines(ListPostedCSR(station, {.admission = admission, .location = Location::EmergencySupplies})),
             QStringList{u"SYRINGE 5 ML PIECE|2024|1"_s});
    QVERIFY(ListPostedCSR(station, {.admission = admission, .location = Location::CentralSupply}).IsEmpty());
    QCOMPARE(station.database.Call(u"INVENTORY..Drug_ListPostedCSR"_s, admission).Count(), 1);
}

void TestStockCard::ItemOfAnotherLocationIsRefused()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const QByteArray before = hospital.Fingerprint();
    StockCardLine line = Medicine(StockCardLine::Issue, firstSlip, 1);
    line.location = Location::CentralSupply;
    QVERIFY_THROWS_EXCEPTION(DatabaseError, Post(station, line));
    QCOMPARE(hospital.Fingerprint(), before);
}

QTEST_MAIN(TestStockCard)
#include "TestStockCard.moc"
