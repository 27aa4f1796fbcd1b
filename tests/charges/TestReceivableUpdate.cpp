#include "AtCommit.h"
#include "AtSheet.h"
#include "SignAs.h"
#include "charges/receivables/LateCharges.h"
#include "charges/receivables/frmRecievable.h"
#include "charges/sheet/frmPSIReading.h"
#include "dialogs/frmSearch.h"

class TestReceivableUpdate : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AVisitIsChargedAndCancelled();
    void ASaveIsWholeOrNothing();
    void NothingChangesAfterTheInvoice();
    void AnotherStationsChargesCount();
    void ALateChargeIsNotPostedTwice();
    void ATypedAmountHasAFloor();
    void OnlyADoctorsPriceIsOpen();
    void ARefusedItemLeavesNothingBehind();
    void APickedMedicineMeetsTheFormularyFirst();
    void TheRateFollowsThePatient();
};

namespace {

using Nurse = AtSheet<frmRecievable>;

const QString save = u"Command1_0"_s, list = u"mshflexList"_s, refresh = u"Command1_3"_s;
const QString visit = u"2500185B"_s;    // of a patient who is at home

void ExpectSaveQuestions()
{
    ExpectMessage(u"Do you want to proceed in saving this charge(s)?"_s);
    SignAs(u"NURSE2"_s);
}

}

void TestReceivableUpdate::AVisitIsChargedAndCancelled()
{
    Nurse nurse(visit);
    nurse.hospital.Inside().Define(u"CREATE PROCEDURE sp_Get_ARCodes @Department varchar(2), @Station varchar(6), "
                                   "@Kind varchar(1) AS SELECT @Department + @Station + @Kind AS ARCode"_s,
                                   u"STATION"_s);
    QWidget &window = nurse.Open();
    QCOMPARE(TextOf(window, u"txtRoom"_s).left(6), u"ER/OPD"_s);
    QCOMPARE(TextOf(window, u"txtDoctor1"_s), u"Gallardo, Enrique"_s);
    nurse.Keys(u"cs\n2024\n2\nns\n101\n3"_s);
    ExpectSaveQuestions();
    ExpectReport({u"CHARGE SLIP C900001N ORIGINAL COPY"_s, visit, u"Room: ER/OPD"_s, u"(NURSE2) Aguilar, Jose"_s,
                  u"CS 2024 SYRINGE 5 ML 2 20.00 NS 101 INTRAVENOUS INSERTION 3 450.00 Total 470.00"_s});
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT RevenueID, ItemID, Quantity, Amount FROM STATION..tbNurseChargePrint"_s),
             u"CS|2024|2|20"_s);
    QCOMPARE(nurse.Stored(u"SELECT StationID FROM BILLING..tbBillDailyBill WHERE RefNum = 'C900001N'"_s), u"3W; 3W"_s);

    nurse.hospital.SetClock(nurse.hospital.Inside().Now().addSecs(90));
    for (const QString &item : {u"2024"_s, u"101"_s}) {
        ExpectMessage(u"Are you sure you want to cancel this charge?"_s);
        SignAs(u"NURSE1"_s, u"WRONG VISIT"_s);
        Choose(window, list, nurse.Listed(item));
        QVERIFY(!Find(window, u"cmdOption_1"_s)->isEnabled());
    }
    QCOMPARE(nurse.Stored(u"SELECT PatientType, RoomID, Quantity, Amount, UserID FROM INVENTORY..tbInvStockcard "
                          "WHERE RefNum = 'C900001N' ORDER BY SequenceNumber"_s),
             u"O|ER/OPD|2|20|NURSE2; I|ER/OPD|-2|-20|NURSE1"_s);
    QCOMPARE(
        nurse.Stored(
            u"SELECT COUNT(DISTINCT TransDate), SUM(Amount), MAX(ARCode), MIN(ARCode) FROM STATION..tbNurseLogBook "
            "WHERE ReferenceNum = 'C900001N' AND ItemID = '101'"_s),
        u"1|0|NSICU3|NS2"_s);
    QCOMPARE(
        nurse.Stored(u"SELECT COUNT(DISTINCT TransDate) FROM INVENTORY..tbInvStockcard WHERE RefNum = 'C900001N'"_s),
        u"2"_s);
    QCOMPARE(nurse.Stored(u"SELECT Remarks FROM BILLING..tbBillAdjustInfo WHERE Refnum = 'C900001N'"_s),
             u"WRONG VISIT; WRONG VISIT"_s);
    ExpectMessage(u"Can't cancel these Charges."_s);
    Choose(window, list, nurse.Listed(u"101"_s));

    ClickRow(window, list, 0);
    ExpectMessage(u"Reprint Charge Slip."_s, Answer::No);
    ExpectReport({u"C900001N REPRINTED COPY"_s, u"Total 0.00"_s});
    Click(window, u"cmdOption_0"_s);
    nurse.Keys(u"cs\n2024\n"_s);
    QCOMPARE(nurse.Line(0), u"CS|2024|SYRINGE 5 ML|1|10.00|10.00"_s);
}

void TestReceivableUpdate::ASaveIsWholeOrNothing()
{
    Nurse nurse(Trial::Billed);
    nurse.SetInfo(u"IsPrintChargeSlip = 0"_s);
    nurse.Change(u"UPDATE PATIENT_DATA..tbPatient SET LateCharges = 1"_s);
    QWidget &window = nurse.Open();
    nurse.Keys(u"ph\n1005\n2\nns\n101\n\n"_s);
    ProveSave(nurse.hospital, window, [&] {
        ExpectSaveQuestions();
        Click(window, save);
    });
    QCOMPARE(nurse.Stored(u"SELECT IDNum FROM PATIENT_DATA..tbPatient WHERE LateCharges = 0"_s), Trial::Billed);
    QCOMPARE(nurse.List().Count(), 2);
    QCOMPARE(nurse.Stored(u"SELECT PatientType, RoomID, Quantity FROM INVENTORY..tbInvStockcard "
                          "WHERE ItemID = '1005' AND RefNum LIKE 'C9%'"_s),
             u"I|304|2"_s);
}

void TestReceivableUpdate::NothingChangesAfterTheInvoice()
{
    Nurse nurse(Trial::OnOxygen);
    QWidget &window = nurse.Open();
    QCOMPARE(nurse.List().Count(), 0);
    Click(window, refresh);
    const auto invoiceMeanwhile = [&] {
        nurse.Change(u"DELETE FROM BILLING..tbInvoicedAccount"_s);
        WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
            nurse.Change(u"INSERT INTO BILLING..tbInvoicedAccount (IDNum) VALUES ('2600029')"_s);
            ExpectMessage(u"already been invoiced."_s);
            LogInAs(u"NURSE1"_s, Find(dialog, u"txtReason"_s)->isVisible() ? u"NOT GIVEN"_s : QString())(dialog);
        });
    };
    const QString bill = u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill"_s;
    const QString before = nurse.Stored(bill);
    nurse.ClickEntry(0, SheetColumn::Department);
    nurse.Keys(u"ns\n101\n\n"_s);
    ExpectMessage(u"Do you want to proceed"_s);
    invoiceMeanwhile();
    Click(window, save);
    ExpectMessage(u"Are you sure you want to cancel"_s);
    invoiceMeanwhile();
    Choose(window, list, nurse.Listed(u"102"_s));
    QCOMPARE(nurse.Stored(bill), before);
}

// The room does not: he has left it
void TestReceivableUpdate::AnotherStationsChargesCount()
{
    Nurse nurse(Trial::Ordinary);
    QWidget &window = nurse.Open();
    nurse.Keys(u"cs\n2018\n3\n"_s);
    ChangeAtCommit(nurse.hospital,
                   u"UPDATE INVENTORY..tbInvent SET OnHand = 2 WHERE ItemID = '2018'; "_s + moveElsewhere);
    ExpectSaveQuestions();
    ExpectMessage(u"Remaining stock is: 2"_s);
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*) FROM INVENTORY..tbInvStockcard WHERE RefNum = 'C900001N'"_s), u"0"_s);
}

void TestReceivableUpdate::ALateChargeIsNotPostedTwice()
{
    Nurse nurse(visit);
    QWidget &window = nurse.Open();
    nurse.Keys(u"cs\n2024\n2\nns\n101\n\nmd\nd005\n\n"_s);
    for (const ChargeLine &line : nurse.window->Lines().first(3)) {
        ExpectMessage(u"Do you want to proceed"_s);
        WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {    // another station is quicker
            Transaction change(nurse.hospital.Station().database);
            PostLateCharges(nurse.hospital.Station(), nurse.hospital.Patient(visit), {line}, u"OTHER"_s + line.code,
                            u"HEAD1"_s);
            change.Commit();
            ExpectMessage(u"Nothing was saved because of "_s + line.description.toUpper());
            LogInAs(u"NURSE2"_s)(dialog);
        });
        Click(window, save);
        nurse.Change(u"DELETE FROM STATION..tbNurseLogBook; DELETE FROM INVENTORY..tbInvStockcard"_s);
    }
}

void TestReceivableUpdate::ATypedAmountHasAFloor()
{
    Nurse nurse(visit);
    nurse.SetInfo(u"IsAllowEditAmount = 1"_s);
    QWidget &window = nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1400\n\n"_s); });
    nurse.Keys(u"ox\n204\n\n999\n"_s);
    QCOMPARE(nurse.Line(0), u"OX|204|OXYGEN BY PRESSURE|100|2.00|200.00"_s);

    ExpectMessage(u"Total Amount should be greater than or equal to QTY * Unit Price."_s);
    nurse.Keys(u"ns\n101\n2\n299.99\n"_s);
    QCOMPARE(nurse.Grid().Typed(), u"299.99"_s);
    nurse.Keys(u"350\nns\n109\n4\n100"_s);    // without Enter
    ExpectSaveQuestions();
    ExpectReport({u"INTRAVENOUS INSERTION 2 350.00 NS 109 SPECIAL PROCEDURE 4 100.00 Total 650.00"_s});
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT LastR FROM INVENTORY..tbCSROxygen WHERE RefNum = 'C900001N'"_s), u"1400"_s);

    nurse.Keys(u"ns\n101\n"_s);
    nurse.ClickEntry(0, SheetColumn::Amount);    // past the proposed quantity
    nurse.Keys(u"350\n"_s);
    ExpectSaveQuestions();
    ExpectReport({u"INTRAVENOUS INSERTION 1 350.00 Total 350.00"_s});
    Click(window, save);

    nurse.Keys(u"ns\n101\n2\n350\n"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoOtherRevenue SET RateA = 200"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    nurse.Keys(u"101\n"_s);    // the same again, whose price has risen
    QCOMPARE(nurse.Line(0), u"NS|101|INTRAVENOUS INSERTION|2|200.00|400.00"_s);
}

void TestReceivableUpdate::OnlyADoctorsPriceIsOpen()
{
    Nurse nurse(Trial::Ordinary);
    QWidget &window = nurse.Open();
    nurse.Keys(u"ns\n106\n\nmd\nd005\n"_s);
    Press(window, Qt::Key_End);
    ExpectMessage(u"Unit Price should be greater >= 700.00"_s);
    nurse.Keys(u"650\n800\n"_s);
    QCOMPARE(nurse.Line(1), u"MD|D005|Escudero, Marco|1|800.00|800.00"_s);
    QCOMPARE(nurse.Grid().CurrentRow(), 2);
    nurse.ClickEntry(0, SheetColumn::Quantity);
    Press(window, Qt::Key_End);
    QCOMPARE(nurse.Grid().CurrentColumn(), int(SheetColumn::Quantity));

    // Of two fees on one slip, the smaller could be cancelled twice
    nurse.ClickEntry(2, SheetColumn::Department);
    nurse.Keys(u"md\nd005\n"_s);
    ExpectMessage(u"Please double-check list for duplicate items."_s);
    Click(window, save);
}

void TestReceivableUpdate::ARefusedItemLeavesNothingBehind()
{
    Nurse nurse(Trial::Ordinary);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'J'"_s);
    nurse.Open();
    ExpectMessage(u"Can't charge the same Medicine/Supply."_s);
    nurse.Keys(u"ph\n1005\n\nph\n1005\n"_s);
    QCOMPARE(nurse.Line(1), u"|||||"_s);
    ExpectMessage(u"No rate available for room 301."_s);
    nurse.Keys(u"ns\n101\n"_s);
    QCOMPARE(nurse.Line(1), u"NS|||||"_s);
}

void TestReceivableUpdate::APickedMedicineMeetsTheFormularyFirst()
{
    const QString notListed = u"Item is not under PNF list. Would you like to continue?"_s;
    const QString repeated = u"Can't charge the same Medicine/Supply."_s;
    Nurse nurse(Trial::Ordinary);
    nurse.Open();
    ExpectMessage(notListed);
    ExpectMessage(repeated);
    nurse.Keys(u"ph\n1016\n\nph\n1016\n"_s);
    WhenAsked<frmSearch>([](QWidget &picker) { Press(picker, Qt::Key_Return); });
    ExpectMessage(notListed);
    ExpectMessage(repeated);
    nurse.Keys(u"ph\ncelec\n"_s);
    QCOMPARE(nurse.Line(1), u"|||||"_s);
}

void TestReceivableUpdate::TheRateFollowsThePatient()
{
    const auto price = [](const QString &admission, const QString &setting) {
        Nurse nurse(admission);
        nurse.hospital.Set(setting, u"1"_s);
        nurse.Change(u"UPDATE PATIENT_DATA..tbPatient2 SET isInternational = 1"_s);
        nurse.Open();
        nurse.Keys(u"ns\n101\n"_s);
        return nurse.window->Lines()[0].Amount().ToText();
    };
    QCOMPARE(price(Trial::DropletIsolation, u"EnableNurseHMORate"_s), u"143"_s);
    QCOMPARE(price(Trial::CashBasis, u"NurseAllowInternationalRate"_s), u"181.5"_s);
}

QTEST_MAIN(TestReceivableUpdate)
#include "TestReceivableUpdate.moc"
