#include "AtCommit.h"
#include "Charging.h"
#include "FailOn.h"
#include "SignAs.h"
#include "charges/packages/frmListPackage.h"
#include "charges/posting/OxygenTanks.h"
#include "charges/sheet/frmDoctorsFee.h"
#include "charges/sheet/frmPSIReading.h"
#include "chart/frmFinal.h"
#include "components/Numbers.h"

using namespace Trial::Item;

// Posting, reprint and revocation
class TestCharges : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void SlipListBillAndStockAgree();
    void EachLineCarriesItsMomentAndCount();
    void ALongSlipRunsOn();
    void ASaveIsWholeOrNothing();
    void AListThatFailsAfterTheSlipHidesNoSave();
    void SaveLeavesNothingOutWithoutAWord();
    void ARevocationIsWholeOrNothing();
    void NothingIsCreditedTwice();
    void AnItemStandsOnASlipOnce();
    void TickedChargesAreRevokedOneByOne();
    void ALostRevocationIsToldBesideTheOthers();
    void OnlyTickedChargesAreRevoked();
    void NoQuickKeyActsOnARowThatIsGone();
    void TheListShowsCreditsAndTanks();
    void ALostRevocationIsNotTakenForAnother();
    void RevokingNeedsRightsAndApproval();
    void ATankIsOpenedAndClosedOnce();
    void ATanksComputationMayCloseIt();
    void AFreeTankLeavesOtherItemsOnTheBill();
    void ALateChargeStopsAtTheInvoice();
    void WhatHappenedWhileSheSignedCounts_data();
    void WhatHappenedWhileSheSignedCounts();
    void APatientMayChangeBedsMeanwhile();
    void NoPressureIsChargedTwice_data();
    void NoPressureIsChargedTwice();
    void ATankStandsWhereARevokedChargeLeftIt();
    void TwoDepartmentsShareOneStock();
    void APackageIsNotChargedTwice();
    void AFeeIsNoCredit();
    void AClosedAccountPaysForNoTank();
    void EverySlipTakesItsLocksInOneOrder();
    void TheGate_data();
    void TheGate();
};

namespace {

const QString save = u"Command1_0"_s, list = u"mshflexList"_s, reprint = u"cmdOption_0"_s,
              revokeButton = u"cmdOption_1"_s;

void EnterThreeLines(Charging &nurse)
{
    Charging::PickDosage(u"TID"_s);
    nurse.Keys(u"ph\n1005\n\ncs\n2024\n2\nns\n101\n1\n"_s);
}

frmCharge &OpenWithThreeTicks(Charging &nurse)
{
    nurse.hospital.Set(u"MultiCancel"_s, u"1"_s);
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    nurse.Save();
    for (int row = 0; row < 3; ++row) {
        ClickRow(window, list, row);
        Press(window, Qt::Key_Space);
    }
    return window;
}

QColor ColorOf(Charging &nurse, int row, Qt::ItemDataRole role)
{
    return nurse.List().model()->index(row, 1).data(role).value<QColor>();
}

const QString slipsOfToday
    = u"SELECT COUNT(*), (SELECT COUNT(*) FROM INVENTORY..tbInvStockcard WHERE RefNum = 'C100001N') "
      "FROM BILLING..tbBillDailyBill WHERE RefNum = 'C100001N'"_s;

void ReturnOneSyringe(Charging &nurse)
{
    nurse.Change(u"EXEC STATION..Quorvin_AppendStockCard '410017', '2600017', 'I', '301', '2024', '21', 'CC', 'C', "
                 "'2030-01-01', 'C100001N', '3001', 1, 2, 10, '', '', 'NURSE1'"_s);
}

}

void TestCharges::SlipListBillAndStockAgree()
{
    Charging nurse;
    nurse.Change(u"UPDATE PATIENT_DATA..tbPatient2 SET Membership = 'PRIVATE', ADMType = 'REFERRED'"_s);
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    WhenAsked<frmDoctorsFee>([](QWidget &fees) { Choose(fees, u"grdList"_s, 0); });
    nurse.Keys(u"md\nd001\n\n\nhs\necg\n2"_s);    // the last quantity without Enter
    const Money ecg = *nurse.window->Lines()[4].price * 2;
    const Money total = Money::FromDouble(25.5 + 20 + 150 + 1200) + ecg;
    nurse.Save(
        {u"CHARGE SLIP C100001N ORIGINAL COPY"_s, u"ABESAMIS, MILAGROS"_s,
         u"Lakan Shipping Lines Membership: PRIVATE Admission type: REFERRED"_s,
         u"PH 1005 AMOXICILLIN 500 MG 3 25.50 CS 2024 SYRINGE 5 ML 2 20.00 NS 101 INTRAVENOUS INSERTION 1 150.00 "
         "MD D001 Alvarado, Renato 1 1,200.00"_s,
         u"Total "_s + total.ToDisplay(), u"Posted by: (NURSE2) Aguilar, Jose"_s});
    QCOMPARE(window.Lines().size(), 1);
    QCOMPARE(
        nurse.Stored(u"SELECT HospNum, IDNum, PatientType, RoomID, ItemID, LocationID, RevenueID, Quantity, Amount, "
                     "DosageID, UserID FROM INVENTORY..tbInvStockcard WHERE RefNum = 'C100001N'"_s),
        u"410017|2600017|I|301|1005|20|PH|3|25.5|TID|NURSE2; 410017|2600017|I|301|2024|21|CS|2|20||NURSE2"_s);
    QCOMPARE(nurse.Stored(u"SELECT HospNum, IDNum, RevenueID, Description, Quantity, Amount, StationID, UserID, DrCr, "
                          "ARCode FROM STATION..tbNurseLogBook WHERE ReferenceNum = 'C100001N' AND ItemID = '101'"_s),
             u"410017|2600017|NS|INTRAVENOUS INSERTION|1|150|3W|NURSE2|D|1230"_s);
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*) FROM STATION..tbNurseChargePrintTerminal"_s), u"5"_s);

    nurse.Revoke(Medicine);
    nurse.Revoke(u"101"_s);
    ReturnOneSyringe(nurse);
    Click(window, u"Command1_3"_s);
    const Money left = total - Money::FromDouble(25.5 + 150 + 10);
    Money listed;
    for (int row = 0; row < nurse.List().Count(); ++row)
        listed += nurse.List().Item<PostedCharge>(row).line.amount;
    QCOMPARE(listed, left);
    QCOMPARE(nurse.Stored(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE RefNum = 'C100001N'"_s),
             left.ToText());
    QCOMPARE(nurse.Stored(u"SELECT OnHand FROM INVENTORY..tbInvent WHERE LocationID IN ('20', '21') "
                          "AND ItemID IN ('1005', '2024') ORDER BY ItemID"_s),
             u"500; 499"_s);
    QCOMPARE(nurse.Stored(u"SELECT RevenueID, ItemID, Amount, Quantity, SupervisorID, Remarks "
                          "FROM BILLING..tbBillAdjustInfo WHERE Refnum = 'C100001N'"_s),
             u"PH|1005|-25.5|-3||NOT GIVEN; NS|101|-150|-1||NOT GIVEN"_s);
    QCOMPARE(nurse.Stored(u"SELECT HospNum, RevenueID, ItemID, UserID, ARCode FROM STATION..tbNurseLogBook "
                          "WHERE ReferenceNum = 'C100001N' AND DrCr = 'C'"_s),
             u"410017|NS|101|NURSE1|1230"_s);

    ClickRow(window, list, nurse.Listed(u"101"_s, true));    // revoked by another nurse
    ExpectMessage(u"Reprint Charge Slip."_s);
    ExpectReport({u"C100001N REPRINTED COPY"_s, u"INTRAVENOUS INSERTION -1 -150.00"_s, u"Total "_s + left.ToDisplay(),
                  u"Posted by: NURSE2"_s},
                 {u"Mabini Avenue"_s});
    Click(window, reprint);
    QTRY_VERIFY(!Find(window, reprint)->isEnabled());    // the list was read anew

    ExpectMessage(u"has been POSTED TODAY"_s, Answer::No);
    nurse.ClickEntry(0, SheetColumn::Department);
    nurse.Keys(u"hs\necg\n"_s);
    QCOMPARE(window.Lines()[0].department, QString());    // she types the next line
}

void TestCharges::EachLineCarriesItsMomentAndCount()
{
    Charging nurse;
    const QDateTime morning(QDate(2031, 3, 4), QTime(9, 30, 15));
    nurse.hospital.SetClock(morning);
    nurse.hospital.Set(u"NSShowDosagePostMedicines"_s, u"0"_s);
    nurse.SetInfo(u"AllowZeroMD = 1"_s);
    nurse.Change(u"INSERT INTO STATION..tbNurseChargePrintTerminal (StationID, IDNum, ItemID) "
                 "VALUES ('3W', '2600017', 'OLD')"_s);
    frmCharge &window = nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    nurse.Keys(u"ph\n1005\n4\nns\n111\n3\nmd\nd005\n\n0\nox\n203\n2\n"_s);
    Charging::ExpectConfirmation();
    ExpectMessage(u"Oxygen tank successfully opened."_s);
    ExpectMessage(u"Print Charge Slip."_s, Answer::No);
    ExpectReport({u"03/04/2031 09:30"_s, u"Total 464.00"_s});
    Click(window, save);

    const QString lines = u"PH|1005|4|34; NS|111|1|270; MD|D005|1|0; OX|203|2|160"_s;
    QCOMPARE(nurse.Stored(u"SELECT RevenueID, ItemID, Quantity, Amount FROM BILLING..tbBillDailyBill WHERE RefNum = "
                          "'C100001N' AND TransDate BETWEEN '2031-03-04 09:30:15' AND '2031-03-04 09:35'"_s),
             lines);
    QCOMPARE(nurse.Stored(u"SELECT RevenueID, ItemID, Quantity, Amount FROM STATION..tbNurseChargePrintTerminal "
                          "WHERE StationID = '3W' AND IDNum = '2600017' ORDER BY TransNum"_s),
             lines);
    QCOMPARE(nurse.Stored(u"SELECT StationID, HospNum, ItemID, RefNum, Quantity, Amount, Status "
                          "FROM STATION..tbOpenCloseTank WHERE IDNum = '2600017' "
                          "AND OpeningTime >= '2031-03-04 09:30:15'"_s),
             u"3W|410017|203|C100001N|2|80|1"_s);

    nurse.hospital.SetClock(morning.addDays(2));
    ClickRow(window, list, nurse.Listed(Medicine));
    ExpectMessage(u"Reprint Charge Slip."_s, Answer::No);
    ExpectReport({u"Date and time: 03/04/2031 09:30"_s, u"Total 464.00"_s});
    Click(window, reprint);
}

void TestCharges::ALongSlipRunsOn()
{
    Hospital hospital;
    ChargeSlip slip{.number = u"C1N"_s, .moment = {}, .lines = {}, .postedBy = u"NURSE1"_s, .printedBy = u"Cruz"_s};
    for (int line = 1; line <= 60; ++line)
        slip.lines.append({u"CS"_s, QString::number(line), u"SUPPLY"_s, 1, Money::FromDouble(line), {}});
    ExpectMessage(u"Print Charge Slip."_s);
    ExpectReport({u"CS 1 SUPPLY 1 1.00"_s, u"CS 60 SUPPLY 1 60.00 Total 1,830.00"_s});
    PrintChargeSlip(hospital.Station(), nullptr, hospital.Patient(Trial::Ordinary), slip);
}

void TestCharges::ASaveIsWholeOrNothing()
{
    Charging nurse;
    nurse.SetInfo(u"IsPrintChargeSlip = 0"_s);
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    QTest::qWait(1);
    ProveSave(nurse.hospital, window, [&] {
        Charging::ExpectConfirmation();
        Click(window, save);
    });
    QCOMPARE(nurse.List().Count(), 3);
    QCOMPARE(window.Lines().size(), 1);
}

void TestCharges::AListThatFailsAfterTheSlipHidesNoSave()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    nurse.Keys(u"rs\n2009\n1\n"_s);
    Charging::ExpectConfirmation();
    ExpectMessage(u"Print Charge Slip."_s, Answer::No);
    WhenAsked("frmReportViewer", [&](QWidget &slip) {
        FailOn(nurse.hospital.Station(), u"List_AllCharges"_s);
        Press(slip, Qt::Key_Escape);
    });
    ExpectMessage(u"The charges were saved under slip"_s);
    Click(window, save);
    QTest::qWait(1);
}

void TestCharges::SaveLeavesNothingOutWithoutAWord()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    ExpectMessage(u"Can't save a blank data."_s);
    Click(window, save);

    nurse.Keys(u"ns\n109\n\n\n"_s);    // it has no rate
    ExpectMessage(u"Row 1: SPECIAL PROCEDURE\n\nNothing was saved."_s);
    Click(window, save);

    nurse.ClickEntry(0, SheetColumn::Price);
    nurse.Keys(u"75\nph\n"_s);
    WhenAsked<frmSearch>([](QWidget &dosages) { Press(dosages, Qt::Key_Escape); });
    ExpectMessage(u"DOSAGE ID for AMOXICILLIN 500 MG is empty."_s);
    nurse.Keys(u"1005\n"_s);
    ExpectMessage(u"DOSAGE ID for AMOXICILLIN 500 MG is empty."_s);
    Click(window, save);

    Charging::PickDosage(u"BID"_s);
    nurse.Keys(u"\n\ncs\n2024"_s);
    ExpectMessage(u"2024 is not accepted yet."_s);
    Click(window, save);
    nurse.Keys(u"\n\n"_s);
    nurse.ClickEntry(0, SheetColumn::Price);
    nurse.Keys(u"0\n"_s);
    ExpectMessage(u"Row 1: SPECIAL PROCEDURE\n\nDo you want to go on without them?"_s);
    nurse.Save({u"Total 27.00"_s});
    QCOMPARE(nurse.List().Count(), 2);
}

void TestCharges::ARevocationIsWholeOrNothing()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    nurse.Save();
    ProveSave(nurse.hospital, window, [&] { nurse.Revoke(Medicine); });
    QCOMPARE(nurse.Stored(u"SELECT Quantity, Amount, DosageID, UserID FROM INVENTORY..tbInvStockcard "
                          "WHERE Kind = 'D' AND IDNum = '2600017'"_s),
             u"-3|-25.5|TID|NURSE1"_s);
}

void TestCharges::NothingIsCreditedTwice()
{
    Charging nurse;
    nurse.SetInfo(u"AllowZeroMD = 1"_s);
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    nurse.Keys(u"md\nd005\n\n\nmd\nd004\n\n0\n"_s);
    nurse.Save();
    nurse.Revoke(u"D005"_s);
    nurse.Change(
        u"INSERT INTO STATION..tbNurseLogBook (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, "
        "Amount, ReferenceNum, DrCr) VALUES ('410017', '2600017', '2020-01-01', 'MD', 'D004', 'DELGADO', 1, 0, 'OLD', 'D')"_s);
    nurse.Revoke(u"D004"_s);    // who was charged at 0, also on an older slip
    ReturnOneSyringe(nurse);
    const auto isRefused = [&](const QString &item, bool isCredit, const QString &why) {
        Click(window, u"Command1_3"_s);
        const int row = nurse.Listed(item, isCredit);
        ExpectMessage(why);
        Choose(window, list, row);
    };
    for (const QString &doctor : {u"D005"_s, u"D004"_s})
        isRefused(doctor, false, u"The Total Amount is already zero(0)."_s);
    isRefused(Supply, false, u"Part of it was already returned."_s);
    isRefused(Supply, true, u"It is itself a revocation or a return."_s);

    // After No she types the next line
    ExpectMessage(u"Are you sure you want to revoke INTRAVENOUS INSERTION?"_s, Answer::No);
    Choose(window, list, nurse.Listed(u"101"_s));
    QVERIFY(!nurse.List().hasFocus());

    // Another station is quicker, while she types her code
    const int row = nurse.Listed(u"101"_s);
    const auto charge = nurse.List().Item<PostedCharge>(row);
    ExpectMessage(u"Are you sure you want to revoke INTRAVENOUS INSERTION?"_s);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        Transaction change(nurse.hospital.Station().database);
        RevokeCharge(nurse.hospital.Station(), nurse.hospital.Patient(nurse.admission), ChargeMode::Ward, charge,
                     {u"HEAD1"_s, {}, {}});
        change.Commit();
        ExpectMessage(u"The Total Amount is already zero(0)."_s);
        LogInAs(u"NURSE1"_s, u"NOT GIVEN"_s)(dialog);
    });
    Choose(window, list, row);
    QCOMPARE(nurse.Stored(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE RefNum = 'C100001N'"_s), u"35.5"_s);
}

void TestCharges::AnItemStandsOnASlipOnce()
{
    Charging nurse;
    nurse.Change(u"UPDATE BUILD_FILE..tbCoAdmPackageItem SET Description = 'IV LINE' WHERE ItemID = '101'"_s);
    frmCharge &window = nurse.Open();
    nurse.Keys(u"ns\n101\n\n"_s);
    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        Click(picker, u"cmdOption_1"_s);
    });
    Click(window, u"Command1_1"_s);
    ExpectMessage(u"Please double-check list for duplicate items."_s);
    Click(window, save);

    nurse.ClickEntry(0, SheetColumn::Code);
    ExpectMessage(u"Are you sure to delete INTRAVENOUS INSERTION?"_s);
    Press(window, Qt::Key_F3);
    nurse.Save({u"Total 275.00"_s});
    nurse.Revoke(u"1011"_s);
    QCOMPARE(nurse.Stored(u"SELECT SUM(Amount) FROM STATION..PostedCharges WHERE PackageID = 'CAT1'"_s), u"175"_s);
}

void TestCharges::OnlyTickedChargesAreRevoked()
{
    Charging nurse;
    nurse.hospital.Set(u"MultiCancel"_s, u"1"_s);
    nurse.SetInfo(u"IsAllowSupervisorCodeForCancellationOfCharges = 1"_s);
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    nurse.Save();
    const auto tick = [&](const QString &item) {
        ClickRow(window, list, nurse.Listed(item));
        Press(window, Qt::Key_Space);
    };
    tick(u"101"_s);
    Click(window, u"Command1_3"_s);    // a tick does not outlive its list
    tick(Medicine);
    TypeKeys(nurse.List(), u"syringe "_s);
    ReturnOneSyringe(nurse);
    SignAs(u"NURSE1"_s, u"NOT GIVEN"_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s));
    ExpectMessage(u"SYRINGE 5 ML PIECE (C100001N)\n\nCan't revoke this charge. Part of it was already returned."_s);
    Click(window, revokeButton);
    QCOMPARE(nurse.Stored(u"SELECT ItemID, Amount, SupervisorID, Remarks FROM BILLING..tbBillAdjustInfo "
                          "WHERE Refnum = 'C100001N'"_s),
             u"1005|-25.5|HEAD1|Allowed NOT GIVEN"_s);
}

void TestCharges::NoQuickKeyActsOnARowThatIsGone()
{
    Charging nurse(Trial::OnOxygen);
    frmCharge &window = nurse.Open();
    window.show();
    QVERIFY(QTest::qWaitForWindowActive(&window));
    ClickRow(window, list, 0);
    TypeKeys(window, u"qx"_s);    // which no row is named
    QVERIFY(!Find(window, revokeButton)->isEnabled());
    for (const Qt::Key key : {Qt::Key_N, Qt::Key_V}) {
        ClickRow(window, list, 0);
        QVERIFY(Find(window, revokeButton)->isEnabled());
        QTest::keyClick(window.windowHandle(), Qt::Key_R, Qt::AltModifier);
        QTest::keyClick(window.windowHandle(), key, Qt::AltModifier);
        QTest::qWait(150);
        QCOMPARE(nurse.List().CurrentRow(), -1);
    }
}

void TestCharges::TheListShowsCreditsAndTanks()
{
    Charging nurse(Trial::OnOxygen);
    frmCharge &window = nurse.Open();
    QCOMPARE(ColorOf(nurse, nurse.Listed(u"108"_s, true), Qt::ForegroundRole), QColor(Qt::red));
    QVERIFY(ColorOf(nurse, nurse.Listed(u"108"_s), Qt::ForegroundRole) != QColor(Qt::red));
    QCOMPARE(ColorOf(nurse, nurse.Listed(OxygenTank), Qt::BackgroundRole), QColor(128, 255, 128));
    ClickRow(window, list, nurse.Listed(u"102"_s));
    QVERIFY(!Find(window, u"cmdCloseTank"_s)->isEnabled());

    nurse.Change(u"UPDATE STATION..tbOpenCloseTank SET Status = 0"_s);
    Click(window, u"Command1_3"_s);
    QCOMPARE(ColorOf(nurse, nurse.Listed(OxygenTank), Qt::BackgroundRole), QColor(Qt::red));
    ClickRow(window, list, nurse.Listed(OxygenTank));
    ExpectMessage(u"this tank is already closed."_s);
    Click(window, u"cmdCloseTank"_s);
}

void TestCharges::TickedChargesAreRevokedOneByOne()
{
    Charging nurse;
    frmCharge &window = OpenWithThreeTicks(nurse);
    int cards = 0;
    nurse.hospital.Station().database.watch = [&](const QString &statement) {
        if (statement.contains(u"Quorvin_AppendStockCard") && ++cards == 2)
            throw DatabaseError(DatabaseError::Deadlocked, u"Please try again."_s);
    };
    SignAs(u"NURSE1"_s, u"WRONG PATIENT"_s);
    ExpectMessage(u"Revoked: INTRAVENOUS INSERTION (C100001N), AMOXICILLIN 500 MG CAPSULE (C100001N).\n"
                  "Not revoked: SYRINGE 5 ML PIECE (C100001N).\n\nAnother station was saving at the same moment."
                  "\n\nPlease notify"_s);
    Click(window, revokeButton);
    nurse.hospital.Station().database.watch = nullptr;
    QCOMPARE(nurse.List().Count(), 5);
    QVERIFY(!Find(window, revokeButton)->isEnabled());
    QCOMPARE(nurse.Stored(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE RefNum = 'C100001N'"_s), u"20"_s);
}

void TestCharges::ALostRevocationIsToldBesideTheOthers()
{
    Charging nurse;
    frmCharge &window = OpenWithThreeTicks(nurse);
    Database &database = nurse.hospital.Station().database;
    database.watch = [commits = 0](const QString &statement) mutable {
        commits += statement == u"COMMIT"_s;
        if (commits >= 2)
            throw DatabaseError(DatabaseError::Lost, u"The cable was pulled."_s);
    };
    SignAs(u"NURSE1"_s, u"WRONG PATIENT"_s);
    Click(window, revokeButton);
    database.watch = nullptr;
    ExpectMessage(u"Revoked: INTRAVENOUS INSERTION (C100001N).\nNot revoked: AMOXICILLIN 500 MG CAPSULE (C100001N), "
                  "SYRINGE 5 ML PIECE (C100001N).\n\nThe connection was lost.\n\nPlease notify"_s);
    Click(window, u"cmdCheckAgain"_s);
    QCOMPARE(nurse.List().Count(), 4);
}

void TestCharges::ALostRevocationIsNotTakenForAnother()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    EnterThreeLines(nurse);
    nurse.Save();
    const auto other = nurse.List().Item<PostedCharge>(nurse.Listed(Supply));
    Database &database = nurse.hospital.Station().database;
    database.watch = [isLost = false](const QString &statement) mutable {
        isLost |= statement == u"COMMIT"_s;
        if (isLost)
            throw DatabaseError(DatabaseError::Lost, u"The cable was pulled."_s);
    };
    nurse.Revoke(Medicine);
    database.watch = nullptr;
    {    // until the cable is back, another station revokes another line of the slip
        Transaction change(database);
        RevokeCharge(nurse.hospital.Station(), nurse.hospital.Patient(nurse.admission), ChargeMode::Ward, other,
                     {u"HEAD1"_s, {}, {}});
        change.Commit();
    }
    ExpectMessage(u"Nothing was saved; please save again."_s);
    Click(window, u"cmdCheckAgain"_s);
}

void TestCharges::RevokingNeedsRightsAndApproval()
{
    Charging nurse(Trial::OnOxygen);
    nurse.SetInfo(u"IsAllowSupervisorCodeForCancellationOfCharges = 1"_s);
    nurse.hospital.SetSite(Site::JERLO);
    nurse.Change(u"UPDATE STATION..tbNurseLogBook SET PackageID = 'CAT1' WHERE ItemID = '102'"_s);
    frmCharge &window = nurse.Open();
    ExpectMessage(u"Are you sure you want to revoke"_s);
    SignAs(u"NURSE2"_s, u"NOT GIVEN"_s);
    ExpectMessage(u"you don't have access right to revoke charges."_s);
    Choose(window, list, nurse.Listed(OxygenTank));

    ExpectMessage(u"Are you sure you want to revoke"_s);
    SignAs(u"HEAD1"_s, u"NOT GIVEN"_s);
    ExpectMessage(u"you are not allowed to revoke packages."_s);    // who is logged in counts
    Choose(window, list, nurse.Listed(u"102"_s));

    ExpectMessage(u"Are you sure you want to revoke"_s);
    SignAs(u"NURSE1"_s, u"NOT GIVEN"_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s));
    Choose(window, list, nurse.Listed(OxygenTank));
    QCOMPARE(nurse.Stored(u"SELECT SupervisorID, Remarks FROM BILLING..tbBillAdjustInfo WHERE Refnum = 'C99002N'"_s),
             u"HEAD1|Allowed NOT GIVEN"_s);
    QCOMPARE(nurse.Stored(u"SELECT Status, CloseBy FROM STATION..tbOpenCloseTank WHERE ClosingTime IS NOT NULL"_s),
             u"0|NURSE1"_s);
}

void TestCharges::ATankIsOpenedAndClosedOnce()
{
    Charging nurse(Trial::OnOxygen);
    nurse.hospital.Set(u"PipeOXNoInitialCharge"_s, u"1"_s);
    nurse.Change(u"UPDATE STATION..tbNurseLogBook SET TransDate = DATEADD(day, -2, TransDate)"_s);
    nurse.Change(u"UPDATE STATION..tbOpenCloseTank SET OpeningTime = DATEADD(minute, -150, GETDATE())"_s);
    frmCharge &window = nurse.Open();
    ExpectMessage(u"still has an open oxygen tank."_s);
    nurse.Keys(u"ox\n203\n"_s);
    QCOMPARE(nurse.Line(0), u"OX|203|OXYGEN TANK, PER HOUR|1|||"_s);

    ProveSave(nurse.hospital, window, [&] {
        ClickRow(window, list, nurse.Listed(OxygenTank));
        ExpectMessage(u"close this tank?"_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Oxygen tank successfully closed."_s);
        Click(window, u"cmdCloseTank"_s);
    });
    QCOMPARE(nurse.Stored(u"SELECT Quantity, Amount FROM BILLING..tbBillDailyBill WHERE UserID = 'AUTO'"_s),
             u"2|160"_s);    // its slip has charged the first hour
    QCOMPARE(nurse.Stored(u"SELECT Status, CloseBy FROM STATION..tbOpenCloseTank WHERE ClosingTime IS NOT NULL"_s),
             u"0|NURSE2"_s);
    {
        const Transaction change(nurse.hospital.Station().database);
        QVERIFY_THROWS_EXCEPTION(Refused,
                                 CloseTank(nurse.hospital.Station(), nurse.admission, u"C99002N"_s, u"HEAD1"_s));
    }

    nurse.ClickEntry(0, SheetColumn::Code);
    ExpectMessage(u"POSTED TODAY"_s);
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    nurse.Keys(u"\n\n"_s);
    nurse.Change(u"UPDATE STATION..tbOpenCloseTank SET Status = 1"_s);    // as if another station had opened one
    Charging::ExpectConfirmation();
    ExpectMessage(u"still has an open oxygen tank."_s);
    Click(window, save);

    nurse.Change(u"UPDATE STATION..tbOpenCloseTank SET Status = 0"_s);
    Charging::ExpectConfirmation();
    ExpectMessage(u"Oxygen tank successfully opened."_s);
    ExpectMessage(u"Print Charge Slip."_s, Answer::No);
    ExpectReport({u"OXYGEN TANK, PER HOUR 1 0.00 Total 0.00"_s});
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT t.RefNum, t.Amount, t.OpenBy, b.Amount FROM STATION..tbOpenCloseTank t "
                          "INNER JOIN BILLING..tbBillDailyBill b ON b.RefNum = t.RefNum WHERE t.Status = 1"_s),
             u"C100002N|80|NURSE2|0"_s);
    {
        Transaction change(nurse.hospital.Station().database);
        CloseTank(nurse.hospital.Station(), nurse.admission, u"C100002N"_s, u"HEAD1"_s);
        change.Commit();
    }
    QCOMPARE(nurse.Stored(u"SELECT Quantity, Amount FROM BILLING..tbBillDailyBill WHERE UserID = 'AUTO'"_s),
             u"2|160; 1|80"_s);
}

// Or its hours would be charged on and on
void TestCharges::ATanksComputationMayCloseIt()
{
    Charging nurse(Trial::OnOxygen);
    nurse.hospital.Inside().Define(u"CREATE PROCEDURE Nurse_ComputePipeOxygen @IDNum varchar(10) AS "
                                   "UPDATE STATION..tbOpenCloseTank SET Status = '0' WHERE IDNum = @IDNum"_s,
                                   u"STATION"_s);
    frmCharge &window = nurse.Open();
    ClickRow(window, list, nurse.Listed(OxygenTank));
    ExpectMessage(u"close this tank?"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Oxygen tank successfully closed."_s);
    Click(window, u"cmdCloseTank"_s);
    QCOMPARE(nurse.Stored(u"SELECT Status FROM STATION..tbOpenCloseTank WHERE RefNum = 'C99002N'"_s), u"0"_s);
}

// Each department has codes of its own
void TestCharges::AFreeTankLeavesOtherItemsOnTheBill()
{
    Charging nurse;
    nurse.hospital.Set(u"PipeOXNoInitialCharge"_s, u"1"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoOtherRevenue SET OtherRevenueID = '203' WHERE OtherRevenueID = '111'"_s);
    frmCharge &window = nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    nurse.Keys(u"ns\n203\n1\nox\n203\n1\n"_s);
    Charging::ExpectConfirmation();
    ExpectMessage(u"Oxygen tank successfully opened."_s);
    ExpectMessage(u"Print Charge Slip."_s, Answer::No);
    ExpectReport({u"Total 90.00"_s});
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT RevenueID, Amount FROM BILLING..tbBillDailyBill WHERE RefNum = 'C100001N'"_s),
             u"NS|90; OX|0"_s);
}

void TestCharges::ALateChargeStopsAtTheInvoice()
{
    Charging nurse(u"2500078B"_s);
    nurse.Change(u"UPDATE PATIENT_DATA..tbOutPatient SET BillingDate = GETDATE()"_s);
    frmCharge &window = nurse.Open(ChargeMode::Receivable);
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    nurse.Keys(u"ox\n203\n\nns\n101\n\n"_s);
    nurse.Save({u"Total 230.00"_s});
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*) FROM STATION..tbOpenCloseTank WHERE IDNum = '2500078B'"_s), u"0"_s);
    nurse.Revoke(u"101"_s);

    nurse.ClickEntry(0, SheetColumn::Department);
    nurse.Keys(u"cs\n2024\n\n"_s);
    ExpectMessage(u"Do you want to proceed"_s);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        nurse.Change(u"INSERT INTO BILLING..tbInvoicedAccount (IDNum) VALUES ('2500078B')"_s);
        ExpectMessage(u"already been invoiced."_s);
        LogInAs(u"NURSE1"_s)(dialog);
    });
    Click(window, save);
    ExpectMessage(u"already been invoiced."_s);
    Choose(window, list, nurse.Listed(OxygenTank));
    QCOMPARE(nurse.List().Count(), 3);

    // And so it is when the invoice comes between the question and the revocation
    const auto charge = nurse.List().Item<PostedCharge>(nurse.Listed(OxygenTank));
    Station &station = nurse.hospital.Station();
    const Patient patient = nurse.hospital.Patient(nurse.admission);
    const Transaction change(station.database);
    QVERIFY_THROWS_EXCEPTION(Refused,
                             RevokeCharge(station, patient, ChargeMode::Receivable, charge, {u"HEAD1"_s, {}, {}}));
}

void TestCharges::WhatHappenedWhileSheSignedCounts_data()
{
    QTest::addColumn<QString>("keys");
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("message");
    const QString twoLines = u"cs\n2024\n2\nns\n101\n1\n"_s;
    QTest::newRow("account closed") << twoLines << closeAccounts << "already been closed";
    QTest::newRow("cash basis") << twoLines << u"UPDATE PATIENT_DATA..tbPatient2 SET OkeyNS = 0"_s
                                << "( Nursing Charges )";
    QTest::newRow("discharge order") << twoLines << sendFinalNotices << "discharge order was already sent";
    QTest::newRow("moved") << twoLines << moveElsewhere << "Patient was transferred to room 401  -4E.";
    QTest::newRow("the last three") << u"cs\n2018\n3\n"_s
                                    << u"UPDATE INVENTORY..tbInvent SET OnHand = 0 WHERE ItemID = '2018'"_s
                                    << "Remaining stock is: 0";
    QTest::newRow("posted at another station")
        << twoLines
        << u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, ProcessDate) "
           "VALUES ('2600017', 'NS', '101', 'X', GETDATE())"_s
        << "This item was posted today at ";
    QTest::newRow("a fee that another nurse has charged")
        << u"md\nd005\n\n"_s
        << u"INSERT INTO STATION..tbNurseLogBook (IDNum, TransDate, RevenueID, ItemID, Quantity, Amount, ReferenceNum, "
           "DrCr) VALUES ('2600017', GETDATE(), 'MD', 'D005', 1, 700, 'OTHER', 'D')"_s
        << "This item was posted today at ";
}

void TestCharges::WhatHappenedWhileSheSignedCounts()
{
    QFETCH(QString, keys);
    QFETCH(QString, change);
    QFETCH(QString, message);
    Charging nurse;
    nurse.hospital.Set(u"NoChargesAfterDOrder"_s, u"1"_s);
    frmCharge &window = nurse.Open();
    nurse.Keys(keys);
    const int entered = int(window.Lines().size());
    ChangeAtCommit(nurse.hospital, change);
    Charging::ExpectConfirmation();
    ExpectMessage(message);
    Click(window, save);
    QCOMPARE(window.Lines().size(), entered);
    QCOMPARE(nurse.Stored(slipsOfToday), u"0|0"_s);
}

// Her list survives, and what she enters from then on has the prices of the new bed
void TestCharges::APatientMayChangeBedsMeanwhile()
{
    Charging nurse;
    nurse.Open();
    nurse.Keys(u"ns\n101\n\n"_s);
    nurse.Change(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '303'"_s);
    nurse.Keys(u"ns\n102\n\ncs\n2024\n\n"_s);
    nurse.Save({u"303"_s, u"INTRAVENOUS INSERTION 1 150.00"_s, u"NEBULIZATION 1 144.00"_s});
    QCOMPARE(nurse.Stored(u"SELECT RoomID FROM INVENTORY..tbInvStockcard WHERE RefNum = 'C100001N'"_s), u"303"_s);
}

void TestCharges::NoPressureIsChargedTwice_data()
{
    QTest::addColumn<QString>("tank");
    QTest::addColumn<QString>("readings");
    QTest::addColumn<QString>("pressure");    // that another patient's charge has left meanwhile
    QTest::newRow("in use") << u"7001"_s << u"1200"_s << u"1200"_s;
    QTest::newRow("in use, empty by now") << u"7001"_s << u"1200"_s << u"0"_s;
    QTest::newRow("refilled, empty by now") << u"7002"_s << u"1500\n1200"_s << u"0"_s;
    QTest::newRow("new, empty by now") << u"7003"_s << u"1500\n1200"_s << u"0"_s;
}

void TestCharges::NoPressureIsChargedTwice()
{
    QFETCH(QString, tank);
    QFETCH(QString, readings);
    QFETCH(QString, pressure);
    Charging nurse;
    frmCharge &window = nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([&](QWidget &dialog) { TypeKeys(dialog, tank + u'\n' + readings + u"\n\n"_s); });
    nurse.Keys(u"ox\n204\n\n"_s);
    ChangeAtCommit(nurse.hospital,
                   u"INSERT INTO INVENTORY..tbCSROxygen (ItemID, TankNum, TransDate, InitialR, LastR) "
                   "VALUES ('204', '%1', GETDATE(), 1500, %2)"_s.arg(tank, pressure));
    Charging::ExpectConfirmation();
    ExpectMessage(u"Tank %1 stands at %2 by now."_s.arg(tank, pressure));
    Click(window, save);
    QCOMPARE(nurse.Stored(slipsOfToday), u"0|0"_s);
}

// Or the next patient would pay for it. Only a mistyped reading is corrected by its next one.
void TestCharges::ATankStandsWhereARevokedChargeLeftIt()
{
    Charging nurse;
    nurse.Open();
    const auto charge = [&nurse](const std::function<void(QWidget &)> &read) {
        ExpectMessage(u"Is this a PSI Oxygen?"_s);
        WhenAsked<frmPSIReading>([&](QWidget &dialog) {
            TypeKeys(dialog, u"7001\n"_s);
            read(dialog);
            TypeKeys(dialog, u"\n\n"_s);
        });
        nurse.Keys(u"ox\n204\n\n"_s);
        nurse.Save();
    };
    charge([](QWidget &dialog) { TypeKeys(dialog, u"1000"_s); });
    nurse.Revoke(u"204"_s);
    charge([](QWidget &dialog) { TypeKeys(dialog, u"\n90"_s); });
    nurse.Revoke(u"204"_s);
    charge([](QWidget &dialog) { TypeKeys(dialog, u"1000\n900"_s); });
    QCOMPARE(nurse.Stored(u"SELECT InitialR, LastR FROM INVENTORY..tbCSROxygen "
                          "WHERE TankNum = '7001' AND RefNum <> '' ORDER BY TransNum"_s),
             u"1500|1000; 1000|90; 1000|900"_s);
    frmPSIReading next(nurse.hospital.Station(), nurse.hospital.Patient(Trial::Ordinary), {u"204"_s, {}}, nullptr);
    TypeKeys(next, u"7001\n"_s);
    QVERIFY(!Find(next, u"txtInitial"_s)->isEnabled());
}

// Billing would know them as one, of which the first could be revoked again and again
void TestCharges::TwoDepartmentsShareOneStock()
{
    Charging nurse;
    nurse.Change(u"UPDATE BUILD_FILE..tbCoRevenueCode SET LocationID = '21' WHERE RevenueID = 'RS'"_s);
    frmCharge &window = nurse.Open();
    nurse.Keys(u"cs\n2024\n1\nrs\n2024\n3\n"_s);
    ExpectMessage(u"Please double-check list for duplicate items."_s);
    Click(window, save);
    QCOMPARE(nurse.Stored(slipsOfToday), u"0|0"_s);
}

void TestCharges::APackageIsNotChargedTwice()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        Click(picker, u"cmdOption_1"_s);
    });
    Click(window, u"Command1_1"_s);
    ExpectMessage(u"Do you want to proceed"_s);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {    // another station is quicker
        Station &station = nurse.hospital.Station();
        PostUnderNumber(station, NumberFor::ChargeSlip, [&](const QString &number) {
            Transaction change(station.database);
            PostCharges(station, nurse.hospital.Patient(nurse.admission), ChargeMode::Ward, window.Lines().first(3),
                        number, u"HEAD1"_s);
            change.Commit();
        });
        ExpectMessage(u"This item was posted today at "_s);
        LogInAs(u"NURSE2"_s)(dialog);
    });
    Click(window, save);
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*), SUM(Amount) FROM STATION..PostedCharges WHERE PackageID = 'CAT1'"_s),
             u"3|275"_s);
}

void TestCharges::AFeeIsNoCredit()
{
    Charging nurse;
    nurse.SetInfo(u"AllowZeroMD = 1"_s);
    frmCharge &window = nurse.Open();
    nurse.Keys(u"md\nd005\n\n-500\n"_s);
    ExpectMessage(u"Row 1: Escudero, Marco\n\nNothing was saved."_s);
    Click(window, save);
}

void TestCharges::AClosedAccountPaysForNoTank()
{
    Charging nurse(Trial::OnOxygen);
    frmCharge &window = nurse.Open();
    ClickRow(window, list, nurse.Listed(OxygenTank));
    ChangeAtCommit(nurse.hospital, closeAccounts);
    ExpectMessage(u"Are you sure you want to close this tank?"_s);
    SignAs();
    ExpectMessage(u"account has already been closed."_s);
    Click(window, u"cmdCloseTank"_s);
    QCOMPARE(nurse.Stored(u"SELECT COUNT(*) FROM BILLING..tbBillDailyBill WHERE UserID = 'AUTO'"_s), u"0"_s);
}

// The slip keeps the typed order
void TestCharges::EverySlipTakesItsLocksInOneOrder()
{
    Charging nurse;
    nurse.hospital.Inside().Define(
        u"CREATE PROCEDURE Quorvin_LockStock @LocationID varchar(4), @ItemID varchar(10) AS "
        "INSERT INTO STATION..tbStationLogs (Idnum, Remarks) VALUES ('LOCKED', @LocationID + ' ' + @ItemID); "
        "SELECT 100 AS OnHand"_s,
        u"STATION"_s);
    nurse.hospital.Inside().Define(u"CREATE PROCEDURE Quorvin_LockNumber @Number varchar(40) AS "
                                   "INSERT INTO STATION..tbStationLogs (Idnum, Remarks) VALUES ('LOCKED', @Number)"_s,
                                   u"STATION"_s);
    nurse.Open();
    Charging::PickDosage(u"TID"_s);
    nurse.Keys(u"cs\n2024\n2\ncs\n2009\n1\nph\n1005\n\n"_s);
    for (const auto &[item, tank] : {std::pair(u"204"_s, u"7009"_s), std::pair(u"201"_s, u"7008"_s)}) {
        ExpectMessage(u"Is this a PSI Oxygen?"_s);
        WhenAsked<frmPSIReading>([tank](QWidget &dialog) { TypeKeys(dialog, tank + u"\n500\n400\n\n"_s); });
        nurse.Keys(u"ox\n"_s + item + u"\n\n"_s);
    }
    nurse.Save({u"2024 SYRINGE 5 ML"_s});
    QCOMPARE(nurse.Stored(u"SELECT Remarks FROM STATION..tbStationLogs WHERE Idnum = 'LOCKED'"_s),
             u"ADMISSION 2600017; C100001N; 20 1005; 21 2009; 21 2024; TANK 7008; TANK 7009"_s);
    QCOMPARE(nurse.Stored(u"SELECT ItemID FROM INVENTORY..tbInvStockcard WHERE RefNum = 'C100001N'"_s),
             u"2024; 2009; 1005"_s);
}

void TestCharges::TheGate_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("refusal");
    const QString notice
        = u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus) VALUES ('2600017', 'F');"_s;
    QTest::addRow("closed") << Trial::Billed << u""_s << u"already been closed"_s;
    QTest::addRow("no room class") << Trial::DropletIsolation << u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = ''"_s
                                   << u"incomplete admission records"_s;
    QTest::addRow("cash basis") << Trial::NursingCashBasis << u""_s << u"( Nursing Charges )"_s;
    QTest::addRow("cash basis allowed")
        << Trial::NursingCashBasis
        << u"UPDATE PATIENT_DATA..tbHospitalInfo SET ISAllowNursePostChargesIfCashBasis = 1"_s << u""_s;
    QTest::addRow("cover not set") << Trial::Ordinary << u"UPDATE PATIENT_DATA..tbPatient2 SET OkeyNS = NULL"_s
                                   << u""_s;
    QTest::addRow("after the notice") << Trial::Ordinary << notice << u""_s;
    QTest::addRow("no charges after it") << Trial::Ordinary
                                         << notice
            + u"INSERT INTO STATION..tbNurseSetup (Field, value, status) VALUES ('NoChargesAfterDOrder', '1', '1')"_s
                                         << u"discharge order was already sent"_s;
}

void TestCharges::TheGate()
{
    QFETCH(QString, admission);
    QFETCH(QString, change);
    QFETCH(QString, refusal);
    Hospital hospital;
    hospital.Set(u"EnableNurseHMORate"_s, u"1"_s);
    if (!change.isEmpty())
        hospital.Inside().Query(change);
    frmFinal chart(hospital.Station(), hospital.Patient(admission), nullptr);
    if (refusal.isEmpty())
        WhenAsked<frmCharge>([&](QWidget &window) {
            QCOMPARE(TextOf(window, u"txtId"_s), admission);
            Press(window, Qt::Key_Escape);
        });
    else
        ExpectMessage(refusal);
    Click(chart, u"cmdMenu_0"_s);
}

QTEST_MAIN(TestCharges)
#include "TestCharges.moc"
