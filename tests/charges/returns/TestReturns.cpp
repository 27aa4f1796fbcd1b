#include "AtCommit.h"
#include "FailOn.h"
#include "ListRows.h"
#include "Paper.h"
#include "SignAs.h"
#include "Stored.h"
#include "charges/pharmacy/frmPharmacyRequest.h"
#include "charges/posting/PostedCharges.h"
#include "charges/returns/IssuedPicker.h"
#include "charges/returns/frmListPostedER.h"
#include "charges/returns/frmPendingReturnedItems.h"
#include "charges/returns/frmReturn.h"
#include "charges/returns/frmReturnER.h"
#include "charges/returns/frmReturnLocation.h"
#include "components/Drugs.h"
#include "data/DepartmentCodes.h"
#include "platform/boxes/Edits.h"
#include "platform/look/Theme.h"
#include "startup/frmCMRemarks.h"
#include "startup/frmSupervisorAccessCode.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QCheckBox>
#include <QHelpEvent>
#include <QTest>
#include <QToolTip>

namespace {

const QString grid = u"flexMSEntry"_s;
const QString list = u"flexMSHList"_s;
const QString post = u"cmdPrintSave"_s;
const QString tooMuch = u"Quantity returned is greater than quantity issued."_s;

const QString losartan = u"1032"_s;      // 5 at 9.75 on the first slip, 4 at 10.50 on the second
const QString cefuroxime = u"1010"_s;    // 6 at 215.00 on the first, of which 2 are back
const QString ketorolac = u"1018"_s;     // all of the second slip's are back
const QString saline = u"1053"_s;        // 4 at 95.00 on the second
const QString firstSlip = u"PH83001"_s;
const QString secondSlip = u"PH83003"_s;

const QString amoxicillin = u"1005"_s;
const QString ibuprofen = u"1017"_s;
const QString wardStock = u"30"_s;
const QString wardSlip = u"AB0000000000007"_s;

struct Ward {
    explicit Ward(bool isRequestMode = false) { station.settings.NoDirectReturnSupplies = isRequestMode; }

    QString Stored(const QString &sql, const auto &...values) { return ::Stored(hospital, sql, values...); }
    double Stock(const QString &item, const QString &location = Location::Pharmacy)
    {
        return SearchDrug(station, item, location)->stockOnHand;
    }
    Money Bill()
    {
        return hospital.Row(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE IDNum = ?"_s, patient.admission)
            .Amount(0);
    }
    void IssueFromWardStock(const QString &item, double quantity = 5, const QString &amount = u"41.65"_s)
    {
        Transaction issue(station.database);
        AppendStockCard(station,
                        {.hospitalNumber = patient.hospitalNumber,
                         .admission = patient.admission,
                         .room = patient.room,
                         .item = item,
                         .location = wardStock,
                         .revenueCode = Dept::Pharmacy,
                         .moment = station.database.Now(),
                         .slip = wardSlip,
                         .quantity = quantity,
                         .amount = *Money::FromText(amount),
                         .user = u"NURSE1"_s});
        issue.Commit();
    }
    void Revoke(const QString &item)
    {
        QList<PostedCharge> charges = ListCharges(station, patient);
        charges.removeIf([&](const PostedCharge &each) { return each.line.code != item || each.IsCredit(); });
        Transaction change(station.database);
        RevokeCharge(station, patient, ChargeMode::Ward, charges.first(), {u"NURSE1"_s, {}, u"WRONG"_s});
        change.Commit();
    }
    void Wait(int minutes)
    {
        hospital.SetClock(hospital.Inside().Now().addSecs(minutes * 60));
        hospital.Inside().Call(u"TRIAL..PlayReturns"_s);
    }

    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::WithIssuedItems);
};

void WillPick(const QString &item, const QString &slip)
{
    WhenAsked<frmIssuedMedsByDrugs>([=](QWidget &picker) {
        ClickRow(picker, u"flexMSHIssuedMeds"_s, RowWith(picker, u"flexMSHIssuedMeds"_s, PostedItemColumn::Code, item));
        Choose(picker, u"flexMSHCSlip"_s, RowWith(picker, u"flexMSHCSlip"_s, 0, slip));
    });
}

void Enter(QWidget &window, const QString &item, const QString &slip, const QString &quantity = {})
{
    WillPick(item, slip);
    TypeKeys(window, u"\n"_s);
    if (!quantity.isEmpty())
        TypeKeys(window, quantity + u'\n');
}

QString Line(QWidget &window, int row)
{
    QStringList cells;
    for (int column = ReturnWindow::Slip; column <= ReturnWindow::Amount; ++column)
        cells.append(Find<EntryGrid>(window, grid).Text(row, column));
    return cells.join(QString()).isEmpty() ? QString() : cells.join(u'|');
}

void WillSign()
{
    SignAs(u"NURSE2"_s, u"NOT NEEDED"_s);
}

void PostWithSlip(QWidget &window, const QStringList &onPaper = {})
{
    WillSign();
    ExpectReport(onPaper);
    Click(window, post);
}

void SendRequest(QWidget &window)
{
    WillSign();
    ExpectMessage(u"The return request was sent under credit memo CM"_s);
    Click(window, post);
}

void Leave(QWidget &window)
{
    ExpectMessage(u"Are you sure to leave this window?"_s);
    Click(window, u"cmdClose"_s);
}

}

class TestReturns : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void PostsOneCreditMemoFromTheMenu();
    void EntryRefusesWhatIsWrong();
    void PostTakesAQuantityWithoutEnter();
    void BehindACorrectionComesAnotherItem();
    void WhatIsTypedAsTheCodeIsMarkedInTheList();
    void WhatHeTakesHomeIsProposedLast();
    void OneItemGoesBackOnTwoSlips();
    void ALineWithNothingLeftPicksOnItsSlip();
    void CreditsAddUpToTheCharge_data();
    void CreditsAddUpToTheCharge();
    void CreditsWhatWasChargedWhateverIsListed();
    void AFailedPostingKeepsTheLines_data();
    void AFailedPostingKeepsTheLines();
    void AFailedSlipSaysThatItWasPosted();
    void NeverTwiceWithRevocationsAndOtherStations();
    void AReturnedChargeCannotBeRevoked_data() { AFailedPostingKeepsTheLines_data(); }
    void AReturnedChargeCannotBeRevoked();
    void AnOlderHospitalGetsNoReason();
    void SupervisorRemarksAndIncompleteLines();
    void RequestsAreSentRevokedAndTakenBack();
    void EmergencyVisitAndItsLocations();
    void TheEmergencyWindowRequestsWhatIsLeft();
    void PostedListAndReprint();
    void ARevokedChargeHasNoCreditMemoToReprint();
    void SearchPrintsOnlyWhomItFound();
    void KindsAndNumbersAsText();
};

void TestReturns::PostsOneCreditMemoFromTheMenu()
{
    Ward ward;
    const Money bill = ward.Bill();
    frmPharmacyRequest menu(ward.hospital.Station(u"4E"_s), ward.patient, Dept::Pharmacy, nullptr);
    WhenAsked<frmReturn>([&](QWidget &window) {
        QCOMPARE(window.windowTitle(), u"Post Returned Medicines"_s);
        QCOMPARE(TextOf(window, u"lblPatInfo_5"_s), u"CM3001"_s);
        QStringList facts;
        for (const int label : {9, 0, 1, 2, 3, 4, 8})
            facts.append(TextOf(window, u"lblPatInfo_%1"_s.arg(label)));
        QCOMPARE(facts.join(u'|'),
                 u"2600032|410032|3W - 3 West Medical|PASCUAL, GLORIA GARCIA|Gallardo, Enrique|304 - Ward|F"_s);
        QVERIFY(!Find(window, post)->isEnabled());
        Enter(window, losartan, firstSlip, u"3"_s);
        Enter(window, saline, secondSlip, u"4"_s);
        QCOMPARE(Line(window, 0), u"PH83001|1032|LOSARTAN 50 MG TABLET|5|3|500|29.25"_s);
        QCOMPARE(TextOf(window, u"lblPatInfo_6"_s), u"409.25"_s);
        ward.hospital.Inside().Query(u"UPDATE INVENTORY..tbInvCounter SET CreditMemo = 2903"_s);    // which is in use
        ward.hospital.Inside().Query(u"DELETE FROM INVENTORY..tbPharmaCommunication"_s);
        PostWithSlip(window,
                     {u"CREDIT MEMO CM2904"_s, u"PASCUAL, GLORIA"_s, u"Aguilar, Jose Reyes Printed by: NURSE2"_s,
                      u"PH83001 Losartan TABLET (LOSARTAN 50 MG) 3 -29.25"_s, u"(SODIUM CHLORIDE 0.9% 1 L) ("_s,
                      u"Total -409.25"_s, u"Reason: NOT NEEDED"_s});
        QCOMPARE(Line(window, 0), QString());
        QCOMPARE(TextOf(window, u"lblPatInfo_5"_s), u"CM2905"_s);
        Leave(window);
    });
    Click(menu, u"cmdRequest_3"_s);

    QCOMPARE(ward.Stock(losartan), 503);
    QCOMPARE(bill - ward.Bill(), Money::FromDouble(409.25));
    QCOMPARE(
        ward.Stored(u"SELECT HospNum, IDNum, RoomID, LocationID, RevenueID, Kind, RefNum, Quantity, QuantityIssued, "
                    "Amount, UserID, Remarks FROM INVENTORY..tbInvStockcard "
                    "WHERE CreditMemoNum = 'CM2904' AND ItemID = '1032'"_s),
        u"410032|2600032|304|20|PC|C|PH83001|3|5|29.25|NURSE2|NOT NEEDED"_s);
    QCOMPARE(ward.Stored(u"SELECT PatientType, Doctor, DATEDIFF(second, TransDate, GETDATE()) / 600 "
                         "FROM INVENTORY..tbInvStockcard WHERE CreditMemoNum = 'CM2904'"_s),
             u"I|Gallardo, Enrique|0"_s);
    QCOMPARE(ward.Stored(u"SELECT HospNum, IDNum, RevenueID, ChargeSlip, QuantityIssued, Quantity, Amount, CreditMemo, "
                         "UserID, StationID, Remarks, RecordStatus FROM INVENTORY..tbPharmaCommunication "
                         "WHERE ItemID = '1032'"_s),
             u"410032|2600032|PC|PH83001|5|3|29.25|CM2904|NURSE2|4E|NOT NEEDED|D"_s);
    QCOMPARE(
        ward.Stored(u"SELECT IDNum, RevenueID, Amount, SupervisorID, Quantity, Remarks FROM BILLING..tbBillAdjustInfo "
                    "WHERE Refnum = 'CM2904' AND ItemID = '1032'"_s),
        u"2600032|PC|29.25||3|NOT NEEDED"_s);
    QCOMPARE(ward.Stored(u"SELECT StationID FROM STATION..tbNurseLogBook WHERE RevenueID = 'PC' AND ItemID = '1032' "
                         "AND ReferenceNum = 'PH83001'"_s),
             u"4E"_s);
    QCOMPARE(ward.Stored(u"SELECT UserID, IDNum, RefNum, Description, Quantity, Amount FROM INVENTORY..tbPharmaCMPrint "
                         "WHERE ChargeSlip = 'PH83001'"_s),
             u"NURSE2|2600032|CM2904|Losartan TABLET (LOSARTAN 50 MG)|3|-29.25"_s);
}

void TestReturns::EntryRefusesWhatIsWrong()
{
    Ward ward;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) { Press(picker, Qt::Key_Escape); });
    TypeKeys(window, u"1032\n"_s);
    QCOMPARE(Line(window, 0), QString());

    FailOn(ward.station, u"GetActualAmount"_s);
    ExpectMessage(u"The server is busy."_s);
    Enter(window, cefuroxime, firstSlip);
    QCOMPARE(Line(window, 0), QString());
    ward.station.database.watch = nullptr;

    ExpectMessage(tooMuch);
    Enter(window, cefuroxime, firstSlip, u"5"_s);
    ExpectMessage(u"1/2 cannot be taken."_s);
    TypeKeys(window, u"1/2\n3"_s);
    for (const QString &arrow : {u"cmdUp"_s, u"cmdUp"_s, u"cmdDown"_s})
        Click(window, arrow);
    QTest::mouseDClick(Find(window, u"txtEntry"_s), Qt::LeftButton);
    const QString whole = u"PH83001|1010|CEFUROXIME 750 MG VIAL|4|4|500|860.00"_s;
    QCOMPARE(Line(window, 0), whole);

    // An arrow comes under the pointer with the first press, and takes no second one
    const auto &entry = *window.findChild<QTableView *>(grid);
    const QPoint digit = entry.visualRect(entry.model()->index(0, 4)).bottomRight() - QPoint(6, 6);
    QTest::mouseDClick(window.windowHandle(), Qt::LeftButton, {}, entry.viewport()->mapTo(&window, digit));
    TypeKeys(window, u"\n"_s);
    QCOMPARE(Line(window, 0), whole);

    ExpectMessage(u"Drug code is already in line 1."_s);
    Enter(window, cefuroxime, firstSlip);
    QCOMPARE(Line(window, 1), QString());
    Press(window, Qt::Key_Up);
    TypeKeys(window, u"\n9"_s);    // its own item: no picker
    ExpectMessage(tooMuch);
    Click(window, post);
    QCOMPARE(Line(window, 0), whole);

    ExpectMessage(u"Are you sure to leave this window?"_s);
    ExpectMessage(u"You have unsaved entry.  Do you wish to exit?"_s, Answer::No);
    Click(window, u"cmdClose"_s);
    QVERIFY(window.isVisible());
    ExpectMessage(u"Are you sure to delete the item?"_s);
    Click(window, u"cmdClearRow"_s);
    QCOMPARE(Line(window, 0), QString());
    QVERIFY(!Find(window, post)->isEnabled());
}

void TestReturns::PostTakesAQuantityWithoutEnter()
{
    Ward ward;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, losartan, firstSlip);
    ClickCell(window, grid, 0, 1);
    ExpectMessage(u"Do you want to enter the quantity now?"_s);
    Click(window, post);
    TypeKeys(window, u"2"_s);
    PostWithSlip(window, {u"(LOSARTAN 50 MG) 2 "_s});
    QCOMPARE(ward.Stock(losartan), 502);
}

void TestReturns::BehindACorrectionComesAnotherItem()
{
    Ward ward;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, losartan, firstSlip, u"3"_s);
    Enter(window, cefuroxime, firstSlip, u"2"_s);
    ClickCell(window, grid, 0, ReturnWindow::Returned);
    QTest::mouseDClick(Find(window, u"txtEntry"_s), Qt::LeftButton);
    TypeKeys(window, u"1\n"_s);
    Enter(window, saline, secondSlip, u"4"_s);
    QCOMPARE(Line(window, 0), u"PH83001|1032|LOSARTAN 50 MG TABLET|5|1|500|9.75"_s);
    QCOMPARE(Line(window, 1), u"PH83001|1010|CEFUROXIME 750 MG VIAL|4|2|500|430.00"_s);
    ClickCell(window, grid, 0, ReturnWindow::Returned);
    ExpectMessage(u"Are you sure to delete the item?"_s);
    Click(window, u"cmdClearRow"_s);
    Enter(window, losartan, secondSlip, u"1"_s);
    QCOMPARE(Line(window, 2), u"PH83003|1032|LOSARTAN 50 MG TABLET|4|1|500|10.50"_s);
}

void TestReturns::WhatIsTypedAsTheCodeIsMarkedInTheList()
{
    Ward ward;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) { TypeKeys(picker, u"\n\n"_s); });
    TypeKeys(window, u"los\n2\n"_s);
    QCOMPARE(Line(window, 0), u"PH83001|1032|LOSARTAN 50 MG TABLET|5|2|500|19.50"_s);
    WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) {
        ExpectMessage(u"Nothing in this list begins with \"CLINDA\""_s);
        TypeKeys(picker, u"\n\n"_s);
        Press(picker, Qt::Key_Escape);
    });
    TypeKeys(window, u"clinda\n"_s);    // which she never had
    QCOMPARE(Line(window, 1), QString());

    // Of two that begin so the first one, as in every list
    ward.hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET ItemID = '1009' WHERE ItemID = ?"_s, saline);
    WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) { TypeKeys(picker, u"\n\n"_s); });
    Press(window, Qt::Key_Escape);
    TypeKeys(window, u"cef\n1\n"_s);
    QCOMPARE(Line(window, 1), u"PH83003|1009|CEFUROXIME 500 MG TABLET|4|1|500|95.00"_s);

    // Once the rest of the first slip was given, what comes back is the second's
    PostWithSlip(window);
    UpdateMedicineList(ward.station, ward.patient.admission);
    ward.hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurse_AdministeredMedicines (IDNum, ItemID, RequestNum, Quantity) "
        "SELECT IDNum, ItemID, RequestNum, Quantity FROM STATION..tbNursePatientMedicines "
        "WHERE RefNum = ? AND ItemID = ?"_s,
        firstSlip, losartan);
    // The list of medicines is made when it is read, and here nobody has
    ward.hospital.Inside().Query(u"DELETE FROM STATION..tbNursePatientMedicines"_s);
    WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) { TypeKeys(picker, u"\n\n"_s); });
    TypeKeys(window, u"los\n3\n"_s);
    QCOMPARE(Line(window, 0), u"PH83003|1032|LOSARTAN 50 MG TABLET|4|3|502|31.50"_s);
}

void TestReturns::WhatHeTakesHomeIsProposedLast()
{
    Ward ward;
    ward.hospital.Inside().Query(u"DELETE FROM STATION..tbNursePatientMedicines"_s);
    ward.hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET RequestNum = "
                                 "(SELECT MIN(REQUESTNUM) FROM STATION..TBNURSEHOMEMEDS) WHERE RefNum = ?"_s,
                                 firstSlip);
    frmReturn window(ward.station, ward.patient, false, nullptr);
    for (const QString &item : {u"los"_s, u"cefuroxime 750"_s}) {
        WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) { TypeKeys(picker, u"\n\n"_s); });
        TypeKeys(window, item + u"\n1\n"_s);
    }
    QCOMPARE(Line(window, 0), u"PH83003|1032|LOSARTAN 50 MG TABLET|4|1|500|10.50"_s);
    QCOMPARE(Line(window, 1), u"PH83001|1010|CEFUROXIME 750 MG VIAL|4|1|500|215.00"_s);    // nothing of it on the ward
}

void TestReturns::OneItemGoesBackOnTwoSlips()
{
    Ward ward;
    ward.hospital.Inside().Query(
        u"UPDATE INVENTORY..tbInvStockcard SET Amount = 42.02 WHERE RefNum = ? AND ItemID = ?"_s, secondSlip,
        losartan);    // 10.505 each
    frmReturn window(ward.station, ward.patient, false, nullptr);
    WhenAsked<frmIssuedMedsByDrugs>([](QWidget &picker) {
        const ListGrid &details = Find<ListGrid>(picker, u"flexMSHDetails"_s);
        QCOMPARE(details.Text(1, PostedColumn::Kind), u"Returned"_s);    // of the cefuroxime
        TypeKeys(picker, u"los\n"_s);
        QCOMPARE(details.Text(0, PostedColumn::Quantity), u"5"_s);
        Press(picker, Qt::Key_Down);
        QCOMPARE(details.Text(0, PostedColumn::Quantity), u"4"_s);
        Click(picker, u"cmdOK"_s);
    });
    TypeKeys(window, u"\n"_s);
    TypeKeys(window, u"3\n"_s);
    Enter(window, losartan, firstSlip, u"1"_s);

    QStringList steps;
    ward.station.database.watch = [&](const QString &sent) {
        for (const QString &step : {u"LockNumber"_s, u"ListPosted"_s}) {
            if (sent.contains(step))
                steps.append(step);
        }
    };
    PostWithSlip(window, {u"PH83003 Losartan TABLET (LOSARTAN 50 MG) 3 -31.53 PH83001"_s, u"Total -41.28"_s});
    ward.station.database.watch = nullptr;
    QCOMPARE(steps.join(u' '), u"LockNumber LockNumber ListPosted ListPosted"_s);

    // The account is closed while she signs
    Enter(window, losartan, firstSlip, u"1"_s);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        ward.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE()"_s);
        LogInAs(u"NURSE2"_s, u"NOT NEEDED"_s)(dialog);
    });
    ExpectMessage(u"account has already been closed"_s);
    Click(window, post);
    QCOMPARE(ward.Stock(losartan), 504);
}

void TestReturns::ALineWithNothingLeftPicksOnItsSlip()
{
    Ward ward;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, ketorolac, secondSlip, u"0"_s);
    ClickCell(window, grid, 0, ReturnWindow::Code);
    ExpectMessage(u"That medicine was not posted to the patient."_s);
    WhenAsked<frmIssuedMeds>([](QWidget &picker) {
        const QString items = u"flexMSHIssuedMeds"_s;
        QCOMPARE(Find<ListGrid>(picker, items).Count(), 3);
        Choose(picker, items, RowWith(picker, items, PostedItemColumn::Code, losartan));
    });
    Click(window, u"cmdEntry"_s);
    QCOMPARE(Line(window, 0), u"PH83003|1032|LOSARTAN 50 MG TABLET|4||500|"_s);
    TypeKeys(window, u"2\n"_s);
    QCOMPARE(TextOf(window, u"lblPatInfo_6"_s), u"21.00"_s);
}

void TestReturns::CreditsAddUpToTheCharge_data()
{
    QTest::addColumn<double>("issued");
    QTest::addColumn<QString>("amount");
    QTest::addColumn<QString>("returned");
    QTest::addColumn<QString>("credits");
    QTest::newRow("all at once, with a surcharge") << 30. << u"293.25"_s << u"30"_s << u"293.25"_s;
    QTest::newRow("the last one gets less") << 30. << u"293.25"_s << u"1 28 1"_s << u"9.78 273.84 9.63"_s;
    QTest::newRow("nothing is left for the last") << 1000. << u"85"_s << u"900 50 50"_s << u"81 4 0"_s;
    QTest::newRow("the last one gets more") << 3. << u"100"_s << u"1 1 1"_s << u"33.33 33.33 33.34"_s;
    QTest::newRow("less than a cent each") << 1000. << u"4"_s << u"400 600"_s << u"0 4"_s;
    QTest::newRow("parts of one, and of a cent") << 1.5 << u"12.075"_s << u"0.5 0.5 0.5"_s << u"4.03 4.03 4.015"_s;
}

void TestReturns::CreditsAddUpToTheCharge()
{
    QFETCH(QString, returned);
    QFETCH(QString, credits);
    Ward ward;
    const Money bill = ward.Bill();
    QFETCH(double, issued);
    QFETCH(QString, amount);
    ward.IssueFromWardStock(amoxicillin, issued, amount);
    frmReturn window(ward.station, ward.patient, false, nullptr);
    for (const QString &quantity : returned.split(u' ')) {
        Enter(window, amoxicillin, wardSlip, quantity);
        PostWithSlip(window, {wardSlip + u" Amoxicillin CAPSULE"_s});
    }
    QCOMPARE(StoredRows(ward.hospital,
                        u"SELECT Amount FROM INVENTORY..tbInvStockcard WHERE RefNum = ? AND Kind = 'C' "
                        "ORDER BY SequenceNumber"_s,
                        wardSlip)
                 .join(u' '),
             credits);
    QCOMPARE(ward.Bill(), bill);
}

void TestReturns::CreditsWhatWasChargedWhateverIsListed()
{
    Ward ward;
    ward.IssueFromWardStock(amoxicillin);    // listed at 8.33 each
    for (const auto &[charged, credit] : {std::pair(u"6.66"_s, u"33.30"_s), {u"10.00"_s, u"50.00"_s}}) {
        ward.hospital.Inside().Define(
            u"CREATE PROCEDURE Pharma_GetActualAmount @slip varchar(20), @item varchar(10) AS SELECT %1 AS Amount"_s
                .arg(charged),
            u"INVENTORY"_s);
        frmReturn window(ward.station, ward.patient, false, nullptr);
        Enter(window, amoxicillin, wardSlip, u"5"_s);
        QCOMPARE(TextOf(window, u"lblPatInfo_6"_s), credit);
    }
}

void TestReturns::AFailedPostingKeepsTheLines_data()
{
    QTest::addColumn<bool>("isRequestMode");
    QTest::newRow("posted") << false;
    QTest::newRow("requested") << true;
}

void TestReturns::AFailedPostingKeepsTheLines()
{
    QFETCH(bool, isRequestMode);
    Ward ward(isRequestMode);
    frmReturn window(ward.station, ward.patient, true, nullptr);
    Enter(window, u"2024"_s, u"CS83002"_s, u"4"_s);
    Enter(window, u"2010"_s, u"CS83004"_s, u"1"_s);
    ProveSave(ward.hospital, window,
              [&] { isRequestMode ? SendRequest(window) : PostWithSlip(window, {u"Total -52.50"_s}); });
    QCOMPARE(Line(window, 0), QString());
    QCOMPARE(ward.Stock(u"2024"_s, Location::CentralSupply), isRequestMode ? 500 : 504);
    QCOMPARE(ward.Stored(u"SELECT COUNT(*), MIN(RevenueID), MAX(CreditMemo) FROM INVENTORY..tbPharmaCommunication "
                         "WHERE IDNum = '2600032'"_s),
             u"2|CC|CM3001"_s);
}

void TestReturns::AFailedSlipSaysThatItWasPosted()
{
    Ward ward;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, losartan, firstSlip, u"1"_s);
    FailOn(ward.station, u"Pharma_AppendCM"_s);
    WillSign();
    ExpectMessage(u"The return was posted under credit memo CM3001."_s);
    Click(window, post);
    QCOMPARE(Line(window, 0), QString());
    QCOMPARE(ward.Stock(losartan), 501);
}

void TestReturns::NeverTwiceWithRevocationsAndOtherStations()
{
    Ward ward;
    const Money bill = ward.Bill();
    const QString slip = wardSlip;
    ward.IssueFromWardStock(amoxicillin);
    ward.IssueFromWardStock(ibuprofen);

    frmReturn late(ward.hospital.Station(u"4E"_s), ward.patient, false, nullptr);
    Enter(late, amoxicillin, slip, u"5"_s);
    Enter(late, ibuprofen, slip, u"1"_s);
    {
        frmReturn quick(ward.station, ward.patient, false, nullptr);
        Enter(quick, amoxicillin, slip, u"2"_s);
        PostWithSlip(quick, {slip, u"2 -16.66"_s});
    }
    QVERIFY_THROWS_EXCEPTION(Refused, ward.Revoke(amoxicillin));
    ward.Revoke(ibuprofen);

    WillSign();
    ExpectMessage(u"AMOXICILLIN 500 MG CAPSULE, charge slip AB0000000000007: 3 left by now. Nothing was posted."_s);
    Click(late, post);
    ClickCell(late, grid, 0, ReturnWindow::Returned);
    TypeKeys(late, u"3\n"_s);
    WillSign();
    ExpectMessage(u"IBUPROFEN 400 MG TABLET, charge slip AB0000000000007: 0 left by now."_s);
    Click(late, post);
    ClickCell(late, grid, 1, ReturnWindow::Returned);
    ExpectMessage(u"Are you sure to delete the item?"_s);
    Click(late, u"cmdClearRow"_s);
    PostWithSlip(late, {u"CM3002"_s, u"3 -24.99"_s});

    QCOMPARE(ward.Bill(), bill);
    QCOMPARE(ward.Stock(amoxicillin) + ward.Stock(amoxicillin, wardStock), 540);
    QCOMPARE(ward.Stock(ibuprofen) + ward.Stock(ibuprofen, wardStock), 540);
}

// In a hospital whose own test of a charge knows nothing of returns
void TestReturns::AReturnedChargeCannotBeRevoked()
{
    QFETCH(bool, isRequestMode);
    Ward ward(isRequestMode);
    ward.hospital.Inside().Define(u"CREATE PROCEDURE sp_VerifyNurse_Charges @a varchar(10), @b varchar(10), "
                                  "@c varchar(20), @d varchar(2) AS SELECT 41.65 AS Amount"_s,
                                  u"STATION"_s);
    const Money bill = ward.Bill();
    ward.IssueFromWardStock(amoxicillin);
    ward.IssueFromWardStock(ibuprofen);
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, amoxicillin, wardSlip, u"5"_s);
    isRequestMode ? SendRequest(window) : PostWithSlip(window, {u"Total -41.65"_s});

    QVERIFY_THROWS_EXCEPTION(Refused, ward.Revoke(amoxicillin));
    ward.Wait(6);
    QVERIFY_THROWS_EXCEPTION(Refused, ward.Revoke(amoxicillin));
    ward.Revoke(ibuprofen);
    QCOMPARE(ward.Bill(), bill);
}

void TestReturns::AnOlderHospitalGetsNoReason()
{
    Ward ward(true);
    ward.hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_Save_CreditMemo_CommunicationFile @person varchar(10), @id varchar(10), "
        "@credit varchar(2), @item varchar(10), @issued money, @back money, @amount money, @slip varchar(20), "
        "@memo varchar(20), @status varchar(1), @user varchar(10), @station varchar(6) AS "
        "INSERT INTO INVENTORY..tbPharmaCommunication (IDNum, ChargeSlip, ItemID, Quantity, CreditMemo, StationID) "
        "VALUES (@id, @slip, @item, @back, @memo, @station)"_s,
        u"STATION"_s);
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, losartan, firstSlip, u"0.5"_s);
    SendRequest(window);
    QCOMPARE(
        ward.Stored(u"SELECT Quantity, StationID FROM INVENTORY..tbPharmaCommunication WHERE CreditMemo = 'CM3001'"_s),
        u"0.5|3W"_s);
}

void TestReturns::SupervisorRemarksAndIncompleteLines()
{
    Ward ward;
    ward.station.settings.IsAllowSupervisorCodeForCancellationOfCharges = true;
    frmReturn window(ward.station, ward.patient, false, nullptr);
    Enter(window, losartan, firstSlip, u"1"_s);
    Enter(window, saline, secondSlip);
    ExpectMessage(u"Row 2 can't be saved."_s);
    Click(window, post);
    const QString withoutIt = u"Do you want to enter the quantity now?"_s;
    ExpectMessage(withoutIt, Answer::No);    // as an Escape, behind which another one leaves all as it is
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    ExpectMessage(u"Are you sure you want to return this medicine(s)?"_s, Answer::No);
    Click(window, post);
    QCOMPARE(ward.Stock(losartan), 500);

    const auto addRemark = [](QWidget &dialog, int row) {
        WhenAsked<frmCMRemarks>([row](QWidget &picker) {
            row < 0 ? Press(picker, Qt::Key_Escape) : Choose(picker, u"mshFlexCMRemarks"_s, row);
        });
        Click(dialog, u"cmdRemarks"_s);
    };
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        for (const int row : {2, 1, 2})
            addRemark(dialog, row);
        WhenAsked<frmSupervisorAccessCode>([&](QWidget &approval) {
            addRemark(approval, -1);
            ExpectReport({u"Reason: Allowed NOT USED, DOSE WAS CHANGED Returned by"_s}, {u"SODIUM"_s});
            LogInAs(u"HEAD1"_s)(approval);
        });
        LogInAs(u"NURSE2"_s)(dialog);
    });
    ExpectMessage(withoutIt, Answer::No);
    Click(window, post);
    QCOMPARE(ward.Stored(u"SELECT SupervisorID, Remarks FROM BILLING..tbBillAdjustInfo WHERE Refnum = 'CM3001'"_s),
             u"HEAD1|Allowed NOT USED, DOSE WAS CHANGED"_s);
}

void TestReturns::RequestsAreSentRevokedAndTakenBack()
{
    Ward ward(true);
    const Money bill = ward.Bill();
    const QString pending = u"Pending return request was detected"_s;
    frmReturn late(ward.station, ward.patient, false, nullptr);
    Enter(late, saline, secondSlip, u"1"_s);
    frmReturn window(ward.station, ward.patient, false, nullptr);
    QCOMPARE(TextOf(window, post), u"&Send"_s);
    Enter(window, losartan, firstSlip, u"2"_s);
    Enter(window, saline, secondSlip, u"3"_s);
    SendRequest(window);
    QCOMPARE(ward.Bill(), bill);
    ExpectMessage(pending);
    Enter(window, losartan, firstSlip);
    WillSign();
    ExpectMessage(pending);
    Click(late, post);

    WhenAsked<frmPendingReturnedItems>([&](QWidget &requests) {
        QVERIFY(!Find<ListGrid>(requests, u"grdList"_s).Selected());    // Revoke would take it
        const QString rows = u"grdList"_s;
        const auto revoke = [&](const QString &item) {
            ClickRow(requests, rows, RowWith(requests, rows, RequestColumn::Code, item));
            Click(requests, u"cmdRevoke"_s);
        };
        WillSign();
        ChangeAtCommit(ward.hospital, u"SELECT 1 AS Nothing"_s);
        ExpectMessage(u"You have successfully revoked LOSARTAN 50 MG TABLET."_s);
        revoke(losartan);
        ExpectMessage(u"It's no longer pending."_s);
        revoke(losartan);
        const QAbstractItemModel &shown = *Find<ListGrid>(requests, rows).model();
        QVERIFY(shown.index(0, 0).data(Qt::ForegroundRole) != QVariant(Color::Danger));
        QCOMPARE(shown.index(1, 0).data(Qt::ForegroundRole), QVariant(Color::Danger));

        // Only two are left when the pharmacy comes to it
        ward.hospital.Inside().Query(
            u"UPDATE INVENTORY..tbInvStockcard SET Quantity = 2 WHERE RefNum = ? AND ItemID = ?"_s, secondSlip, saline);
        ward.Wait(4);
        QCOMPARE(ward.Stock(saline), 500);
        ward.Wait(2);
        WillSign();
        ExpectMessage(u"It's no longer pending."_s);
        revoke(saline);
        QCOMPARE(Find<ListGrid>(requests, rows).Text(0, RequestColumn::Status), u"POSTED"_s);
        QCOMPARE(Find<ListGrid>(requests, rows).Text(1, RequestColumn::Status), u"REVOKED"_s);
        Click(requests, u"cmdClose"_s);
    });
    Click(window, u"cmdRevoke"_s);
    QCOMPARE(ward.Stock(losartan), 500);
    QCOMPARE(ward.Stock(saline), 502);
    QCOMPARE(ward.Stored(u"SELECT RecordStatus, isPosted FROM INVENTORY..tbPharmaCommunication WHERE ItemID = ?"_s,
                         losartan),
             u"R|0"_s);
    QCOMPARE(bill - ward.Bill(), Money::FromDouble(190));
    QCOMPARE(ward.Stored(u"SELECT COUNT(*), MIN(Remarks), MIN(UserID) FROM STATION..tbStationLogs "
                         "WHERE Remarks LIKE 'REVOKED POST%'"_s),
             u"1|REVOKED POST RETURN REQUEST:PH83001:1032:CM3001:NOT NEEDED|NURSE2"_s);
}

void TestReturns::EmergencyVisitAndItsLocations()
{
    Ward ward;
    frmReturn without(ward.station, ward.hospital.Patient(Trial::Senior), true, nullptr);
    ExpectMessage(u"Sorry, no ER account found."_s);
    Click(without, u"cmdReturnER"_s);

    frmReturn window(ward.station, ward.patient, true, nullptr);
    WhenAsked<frmReturnER>([](QWidget &emergency) {
        QCOMPARE(emergency.windowTitle(), u"Post Returned Supplies to CSR Dispensing (from ER)"_s);
        Enter(emergency, u"2024"_s, u"CS83006"_s, u"4"_s);
        PostWithSlip(emergency, {Trial::EmergencyVisit, u"SYRINGE 5 ML PIECE 4 -40.00"_s});
        Leave(emergency);
    });
    Click(window, u"cmdReturnER"_s);
    QCOMPARE(ward.Stock(u"2024"_s, Location::CentralSupply), 504);
    QCOMPARE(ward.Stored(u"SELECT IDNum, PatientType FROM INVENTORY..tbInvStockcard WHERE CreditMemoNum = 'CM3001'"_s),
             Trial::EmergencyVisit + u"|O"_s);
    // The visit has no room, but the line is in the station's income
    QCOMPARE(ward.Stored(u"SELECT StationID FROM BILLING..tbBillDailyBill WHERE RefNum = 'CS83006' AND Amount < 0"_s),
             u"3W"_s);
    QTRY_COMPARE(TextOf(window, u"lblPatInfo_5"_s), u"CM3002"_s);

    frmReturnLocation chooser(ward.station, ward.hospital.Patient(Trial::EmergencyVisit), false, ward.patient.admission,
                              nullptr);
    WhenAsked<frmReturnER>([](QWidget &emergency) {
        QCOMPARE(emergency.windowTitle(), u"Post Returned ER Medicines"_s);
        Enter(emergency, u"1050"_s, u"ER83007"_s, u"1"_s);
        QCOMPARE(Line(emergency, 0), u"ER83007|1050|LACTATED RINGER 1 L BOTTLE|3|1|40|107.80"_s);
        PostWithSlip(emergency, {u"1 -107.80"_s});
        WhenAsked<frmListPostedER>([](QWidget &posted) {
            ExpectReport({u"LACTATED RINGER 1 L BOTTLE 1050 Returned 1 107.80"_s,
                          u"Posted: 323.40 Total Returned: 107.80"_s, u"Total: 215.60"_s},
                         {u"ONDANSETRON"_s});
            Click(posted, u"cdmPrintPosted"_s);
            ExpectReport({u"DRUG PROFILE"_s, u"1050 CM3002 Returned 1 ONDANSETRON 4 MG AMPULE (1037)"_s});
            Click(posted, u"cmdDrugProfile"_s);
            Click(posted, u"cmdClose"_s);
        });
        Click(emergency, u"cmdPosted"_s);
        Leave(emergency);
    });
    Click(chooser, u"cmdRequest_3"_s);
    QCOMPARE(ward.Stock(u"1050"_s, Location::EmergencyMedicines), 41);
    QCOMPARE(ward.Stored(u"SELECT COUNT(*), MIN(ItemID) FROM INVENTORY..tbPharmaCommunication WHERE IDNum = ?"_s,
                         Trial::EmergencyVisit),
             u"1|2024"_s);

    ward.station.settings.NoDirectReturnSupplies = true;
    WhenAsked<frmReturnER>([&](QWidget &emergency) {
        Enter(emergency, u"1050"_s, u"ER83007"_s, u"2"_s);
        ExpectMessage(u"Return requests cannot be sent for the emergency room's own stock."_s);
        Click(emergency, post);
        ward.hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET BillingDate = GETDATE()"_s);
        ExpectMessage(u"account has already been closed"_s);
        Click(emergency, post);
        ExpectMessage(u"You have unsaved entry."_s);
        emergency.close();
    });
    Click(chooser, u"cmdRequest_3"_s);
}

// It has no list of requests on which the nurse could revoke the first
void TestReturns::TheEmergencyWindowRequestsWhatIsLeft()
{
    Ward ward(true);
    ward.hospital.Inside().Query(u"UPDATE INVENTORY..tbInvStockcard SET Amount = 39.50 WHERE RefNum = 'CS83006'"_s);
    const Patient visit = ward.hospital.Patient(Trial::EmergencyVisit);
    frmReturnER window(ward.station, ReturnScope::Emergency(visit, true, Location::CentralSupply),
                       ward.patient.admission, nullptr);
    for (const QString &quantity : {u"1"_s, u"2"_s}) {
        Enter(window, u"2024"_s, u"CS83006"_s, quantity);
        SendRequest(window);
    }
    ExpectMessage(tooMuch);
    Enter(window, u"2024"_s, u"CS83006"_s, u"2"_s);
    TypeKeys(window, u"1\n"_s);
    QCOMPARE(Line(window, 0), u"CS83006|2024|SYRINGE 5 ML PIECE|1|1|500|9.86"_s);    // at 9.88 each
    ExpectMessage(u"Are you sure to delete the item?"_s);
    Press(window, Qt::Key_Up);
    Click(window, u"cmdClearRow"_s);
    ward.Wait(6);
    QCOMPARE(ward.Stock(u"2024"_s, Location::CentralSupply), 503);

    // What another location took back is gone too, and only once where its request stays open
    ward.hospital.Inside().Query(
        u"UPDATE INVENTORY..tbInvStockcard SET LocationID = '22' WHERE CreditMemoNum = 'CM3002'"_s);
    ward.hospital.Inside().Query(u"UPDATE INVENTORY..tbPharmaCommunication SET RecordStatus = '', isPosted = 0"_s);
    Enter(window, u"2024"_s, u"CS83006"_s);
    QCOMPARE(Find<EntryGrid>(window, grid).Text(0, ReturnWindow::Issued), u"1"_s);
}

void TestReturns::PostedListAndReprint()
{
    Ward ward;
    ward.hospital.Inside().Query(u"DELETE FROM INVENTORY..tbInvStockcard WHERE RefNum NOT IN (?, ?)"_s, firstSlip,
                                 secondSlip);
    frmListPosted window(ward.station, ReturnScope::Ward(ward.patient, false), nullptr);
    ClickRow(window, list, 0);
    QVERIFY(!Find(window, u"cmdPrint"_s)->isEnabled());
    QCOMPARE(TextOf(window, u"lblTotalPosted"_s), u"1,952.75"_s);
    QCOMPARE(TextOf(window, u"lblTotalReturn"_s), u"622.00"_s);
    QCOMPARE(TextOf(window, u"lblTotal"_s), u"1,330.75"_s);

    const int row = RowWith(window, list, PostedColumn::Reference, u"CM2901"_s);
    ClickRow(window, list, row);
    ListGrid &rows = Find<ListGrid>(window, list);
    QHelpEvent pointing(QEvent::ToolTip, rows.visualRect(rows.currentIndex()).center(), {});
    QCoreApplication::sendEvent(rows.viewport(), &pointing);
    QVERIFY(QToolTip::text().contains(u"DOSE WAS CHANGED"_s));
    QToolTip::hideText();

    ExpectReport({u"CM2901"_s, u"Aguilar, Jose"_s, u"Dispenser: Pharmacy"_s, u"Printed by: NURSE1"_s,
                  u"(CEFUROXIME 750 MG) 2 -430.00"_s, u"Reason: DOSE WAS CHANGED"_s});
    Click(window, u"cmdPrint"_s);
    ward.hospital.Inside().Query(u"DELETE FROM INVENTORY..tbInvent WHERE ItemID = ?"_s, cefuroxime);
    ExpectReport({u"PH83001 1010 2 -430.00"_s});
    Click(window, u"cmdPrint"_s);
    QCOMPARE(ward.Stored(u"SELECT COUNT(*) FROM INVENTORY..tbPharmaCMPrint"_s), u"1"_s);
    ward.hospital.Inside().Query(u"DELETE FROM INVENTORY..tbInvStockcard WHERE CreditMemoNum = 'CM2901'"_s);
    ExpectMessage(u"No credit memo CM2901 was found"_s);
    Click(window, u"cmdPrint"_s);
}

void TestReturns::ARevokedChargeHasNoCreditMemoToReprint()
{
    Ward ward;
    ward.IssueFromWardStock(ibuprofen);
    ward.Revoke(ibuprofen);
    frmListPosted window(ward.station, ReturnScope::Ward(ward.patient, false), nullptr);
    ClickRow(window, list, Find<ListGrid>(window, list).Count() - 1);
    const auto revoked = Find<ListGrid>(window, list).Selected();
    QCOMPARE(revoked->Trimmed(PostedColumn::Code) + revoked->Trimmed(PostedColumn::Kind), ibuprofen + u"Returned"_s);
    QVERIFY(!Find(window, u"cmdPrint"_s)->isEnabled());
}

void TestReturns::SearchPrintsOnlyWhomItFound()
{
    Ward ward;
    frmListPostedER window(ward.station, ReturnScope::Emergency({}, true, Location::CentralSupply), nullptr);
    const auto search = [&](const QString &number) {
        Type(window, u"txtFind"_s, number);
        Press(window, Qt::Key_Return);
    };
    QVERIFY(!Find(window, u"cdmPrintPosted"_s)->isEnabled());
    search(Trial::Senior);
    QVERIFY(Find<QCheckBox>(window, u"chkSenior"_s).isChecked());
    ExpectMessage(u"Patient number not found."_s);
    search(u"999"_s);
    ExpectReport({u"LIST OF POSTED SUPPLIES"_s, Trial::Senior, u"UMALI"_s, u"Total: 204.00"_s});
    Click(window, u"cdmPrintPosted"_s);
    ExpectReport({u"CLINDAMYCIN"_s, u"Station: 3W - "_s}, {u"BANDAGE"_s});
    Click(window, u"cmdDrugProfile"_s);

    search(Trial::New);
    QVERIFY(NamedPatient(window).contains(Trial::New));
    QCOMPARE(TextOf(window, u"lblTotal"_s), QString());
    QVERIFY(!Find<QCheckBox>(window, u"chkSenior"_s).isChecked());
}

void TestReturns::KindsAndNumbersAsText()
{
    const auto row = [](const QString &kind, const QString &number) {
        return QVariantList{{}, {}, {}, {}, {}, kind, number, number};
    };
    const Result rows(u"a b c d e f g h"_s.split(u' '),
                      {row(u" Issued "_s, u"1,250.30"_s), row(u"ISSUED"_s, u"100"_s), row(u"adjusted"_s, u"0.1"_s),
                       row({}, u"30"_s), row(u"Returned"_s, {})});
    QCOMPARE(SumTransactions(rows).quantity, 1120.2);
    const PostedTotals totals = ComputePostedTotals(rows);
    QCOMPARE(totals.adjusted.ToDisplay(), u"0.10"_s);
    QCOMPARE(totals.Total().ToDisplay(), u"1,320.20"_s);
}

QTEST_MAIN(TestReturns)
#include "TestReturns.moc"
