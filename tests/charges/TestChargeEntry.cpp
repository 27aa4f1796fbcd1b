#include "Charging.h"
#include "charges/packages/frmListPackage.h"
#include "charges/packages/frmSpecimenEntry.h"
#include "charges/posting/frmMarkUp.h"
#include "charges/sheet/Pricing.h"
#include "charges/sheet/frmCdfViewing.h"
#include "charges/sheet/frmDoctorsFee.h"
#include "charges/sheet/frmPSIReading.h"

#include <QMessageBox>

using namespace Trial::Item;

// What happens on the sheet before Save
class TestChargeEntry : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void Prices_data();
    void Prices();
    void TenLinesWithoutTheMouse();
    void RefusedItems();
    void Quantities();
    void StatAndListCostBelongToTheRow();
    void TypedPrices();
    void PricesAndQuantitiesAreNotMistaken();
    void OxygenByPressureIsPricedPerHundred();
    void ASaveAsksWhatEnterAsks();
    void ReadingsBelongToTheirTank();
    void OxygenByPressureIsPricedPerPsi();
    void MarkUpsAndFees();
    void AnotherItemStartsAnew();
    void ASundayNeedsNoHolidayTick();
    void APackageCostsWhatItSays();
    void APackageItemKeepsItsPriceWhenItIsEnteredAgain();
    void AFreePackageItemLeavesARowForMore();
    void PackagesAreNotMixedAndShowNoPrices();
    void AnIncompletePackageIsRefusedWhereWanted();
    void NamesThePackageItemsToLeaveOut();
    void CheckAllTakesMoreThanThePackageProposes();
    void ThePickerLeavesOutWhatIsShort();
    void APackageItemThatWasRequestedIsNotChargedTwice();
    void TheFundAndItsSlip();
    void LeavingAsksWhileRowsAreTyped();
    void ARefusedCorrectionLeavesTheLine();
    void AnUpTooManyReplacesNothing();
    void ARefusedItemIsNotMissedWhileSheTypes();
    void ACorrectedQuantityLeadsBackToItsTank();
};

namespace {

void Escape(QWidget &window)
{
    Press(window, Qt::Key_Escape);
}

}

void TestChargeEntry::Prices_data()
{
    QTest::addColumn<QString>("admission");
    QTest::addColumn<QString>("switches");
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("prices");    // of a service, of a medicine, and a doctor's rate
    const auto add
        = [](const char *name, const QString &admission, QStringView switches, QStringView change, QStringView prices) {
              QTest::newRow(name) << admission << switches.toString() << change.toString() << prices.toString();
          };
    const QString hmo = Trial::DropletIsolation, plain = Trial::Ordinary;
    add("ward", plain, u"", u"", u"150 8.5 700");
    add("semi-private", Trial::CashBasis, u"", u"", u"165 8.5 900");
    add("fixed rate", plain, u"", u"UPDATE PATIENT_DATA..tbPatient2 SET isSpecial = '9'", u"120 8.5 700");
    add("out-patient", u"2500078B"_s, u"", u"", u"150 8.5 700");
    add("HMO without its rates", hmo, u"", u"", u"180 8.5 1100");
    add("HMO", hmo, u"EnableNurseHMORate", u"", u"143 8.5 1100");
    add("HMO by class", hmo, u"EnableNurseHMORate NurseHMORateByRoomClass", u"", u"175 8.5 1100");
    add("HMO without a rate for it", hmo, u"EnableNurseHMORate NurseHMORateByRoomClass",
        u"DELETE FROM BUILD_FILE..tbCoHMORate", u"180 8.5 1100");
    add("HMO's stock", hmo, u"", u"UPDATE PATIENT_DATA..tbHospitalInfo SET Clientname = 'ZUWB'", u"180 9.75 1100");
    add("both factors", plain, u"NurseAllowInternationalRate NurseAutoAddAdditionalMarkUp",
        u"UPDATE PATIENT_DATA..tbPatient2 SET isInternational = 1", u"198 8.5 700");
    add("list cost", plain, u"",
        u"UPDATE PATIENT_DATA..tbPatient2 SET AdmissionTypeID = '9'; UPDATE PATIENT_DATA..tbHospitalInfo SET IsListCost = 1",
        u"150 6.12 700");
    add("unknown class", plain, u"", u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'Z'", u"none 8.5 0");
}

void TestChargeEntry::Prices()
{
    QFETCH(QString, admission);
    QFETCH(QString, switches);
    QFETCH(QString, change);
    Hospital hospital;
    for (const QString &key : switches.split(u' ', Qt::SkipEmptyParts))
        hospital.Set(key, u"1"_s);
    if (!change.isEmpty())
        hospital.Inside().Query(change);
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(admission);
    const auto service
        = PriceService(station, patient, u"NS"_s, FindOtherRevenue(station, nullptr, u"NS"_s, u"101"_s).value());
    const StockPrice stock
        = PriceInventoryItem(station, patient, SearchDrug(station, Medicine).value(), Location::Pharmacy);
    QTEST(u"%1 %2 %3"_s.arg(service ? service->ToText() : u"none"_s, (stock.price * stock.factor).ToText(),
                            GetDoctorsRate(station, patient, u"D005"_s).ToText()),
          "prices");
}

void TestChargeEntry::TenLinesWithoutTheMouse()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    for (int line = 1; line <= 10; ++line)
        nurse.Keys(u"rs\n%1\n%2\n"_s.arg(2000 + line).arg(line));
    QCOMPARE(nurse.Line(9), u"RS|2010|GAUZE 4 X 4, STERILE|10|12.50|125.00|"_s);
    Press(window, Qt::Key_Up);
    ExpectMessage(u"Are you sure to delete GAUZE 4 X 4, STERILE?"_s);
    Press(window, Qt::Key_F3);
    Charging::ExpectConfirmation();
    ExpectMessage(u"Print Charge Slip."_s, Answer::No);
    ExpectReport({u"RS 2009 FOLEY CATHETER FR 16 9 1,125.00 Total 3,111.00"_s});
    PressAlt(window, Qt::Key_S);
    QTRY_COMPARE(nurse.List().Count(), 9);
}

void TestChargeEntry::RefusedItems()
{
    Charging nurse;
    nurse.Open();
    const auto refused = [&](const QString &keys, const QString &message, int row, const QString &line) {
        ExpectMessage(message, Answer::No);
        nurse.Keys(keys);
        QCOMPARE(nurse.Line(row), line);
    };
    const QString syringe = u"CS|2024|SYRINGE 5 ML|1|10.00|10.00|"_s;
    refused(u"zz\n"_s, u"Department code does not exist."_s, 0, u"||||||"_s);
    refused(u"ns\n192\n"_s, u"Code does not exist."_s, 0, u"NS||||||"_s);
    Press(*nurse.window, Qt::Key_Escape);
    Press(*nurse.window, Qt::Key_Home);
    nurse.Keys(u"cs\n2024\n\ncs\n"_s);
    refused(u"999\n"_s, u"Item code does not exist."_s, 1, u"CS||||||"_s);
    refused(u"2026\n"_s, u"no stock left for THREE-WAY STOPCOCK"_s, 1, u"CS||||||"_s);

    // What she gives up leaves an empty line for the next one
    refused(u"2024\n"_s, u"Can't charge the same Medicine/Supply."_s, 1, u"||||||"_s);
    nurse.Change(u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RequestDate) "
                 "VALUES ('2600017', 'CS', '2011', GETDATE())"_s);
    refused(u"cs\n2011\n"_s, u"Its department will charge it."_s, 1, u"||||||"_s);
    refused(u"ph\n1016\n"_s, u"not under PNF list"_s, 1, u"||||||"_s);
    nurse.Change(u"INSERT INTO STATION..tbNurseLogBook (IDNum, TransDate, RevenueID, ItemID, Quantity, Amount, "
                 "ReferenceNum, DrCr) VALUES ('2600017', GETDATE(), 'MD', 'D004', 1, 700, 'OTHER', 'D')"_s);
    refused(u"md\nd004\n"_s, u"has been POSTED TODAY"_s, 1, u"||||||"_s);
    Charging::PickDosage(u"QID"_s);
    refused(u"ph\n1013\n"_s, u"no stock left for MEROPENEM"_s, 1, u"PH||||||"_s);

    // Another medicine typed over one keeps nothing of it
    Charging::PickDosage(u"TID"_s);
    nurse.Keys(u"1005\n"_s);
    QCOMPARE(nurse.Line(1), u"PH|1005|AMOXICILLIN 500 MG|3|8.50|25.50|TID"_s);
    Press(*nurse.window, Qt::Key_Home);
    WhenAsked<frmSearch>(Escape);
    refused(u"1032\n"_s, u"DOSAGE ID for LOSARTAN"_s, 1, u"PH|1032|LOSARTAN 50 MG|1|10.50|10.50|"_s);

    // Enter asks again for a dosage that is missing, and for none that is there
    Charging::PickDosage(u"BID"_s);
    nurse.Keys(u"\n"_s);
    Press(*nurse.window, Qt::Key_Home);
    nurse.Keys(u"\n"_s);
    QCOMPARE(nurse.Line(1), u"PH|1032|LOSARTAN 50 MG|2|10.50|21.00|BID"_s);

    // Typed again, a medicine keeps her own quantity, unless she picks another dosage
    nurse.Keys(u"14\n"_s);
    const auto typeAgain = [&](const std::function<void()> &expectDosages) {
        nurse.ClickEntry(1, SheetColumn::Code);
        expectDosages();
        nurse.Keys(u"1032\n"_s);
        return nurse.Line(1);
    };
    QCOMPARE(typeAgain([] { WhenAsked<frmSearch>(Escape); }), u"PH|1032|LOSARTAN 50 MG|14|10.50|147.00|BID"_s);
    QCOMPARE(typeAgain([] { Charging::PickDosage(u"BID"_s); }), u"PH|1032|LOSARTAN 50 MG|14|10.50|147.00|BID"_s);
    QCOMPARE(typeAgain([] { Charging::PickDosage(u"TID"_s); }), u"PH|1032|LOSARTAN 50 MG|3|10.50|31.50|TID"_s);

    nurse.ClickEntry(0, SheetColumn::Department);
    refused(u"ns\n"_s, u"This will remove SYRINGE 5 ML."_s, 0, syringe);

    // A service without a price stays for the save to name it
    nurse.Open();
    nurse.Keys(u"hs\npace\n2\nhs\necg\n1\nns\n109\n1\n\nns\n105\n2\n"_s);
    QCOMPARE(nurse.Line(0), u"HS|PACE|PACEMAKER CHECK|2|0.00|0.00|"_s);
    QCOMPARE(nurse.Line(1).section(u'|', 1, 1), u"ECG"_s);
    QCOMPARE(nurse.Line(2), u"NS|109|SPECIAL PROCEDURE|1|0.00|0.00|"_s);    // its price could have been typed
    QCOMPARE(nurse.Line(3), u"NS|105|WOUND DRESSING, SMALL|2|180.00|360.00|"_s);

    // Where amounts are hidden, a price of 0 starts the row anew
    nurse.SetInfo(u"IsShowAmount = 0"_s);
    nurse.Open();
    refused(u"ns\n109\n"_s, u"price amount of the item is zero(0)"_s, 0, u"||||||"_s);
    refused(u"md\nd005\n"_s, u"No record(s) found in the Doctor's Fee table."_s, 0, u"||||||"_s);
    QCOMPARE(nurse.Grid().CurrentColumn(), int(SheetColumn::Department));
}

void TestChargeEntry::Quantities()
{
    Charging nurse;
    nurse.Open();
    nurse.Keys(u"cs\n2018\n2\ncs\n2024\n\nns\n111\n3\n"_s);
    QCOMPARE(nurse.Line(2), u"NS|111|BEDSIDE GLUCOSE TEST|1|90.00|270.00|"_s);
    nurse.Keys(u"hs\necg\n\n"_s);
    QCOMPARE(nurse.Grid().CurrentRow(), 4);    // a fixed price is passed over

    nurse.ClickEntry(0, SheetColumn::Quantity);
    ExpectMessage(u"only allowed to enter whole number"_s);
    nurse.Keys(u"2.5\n"_s);
    QCOMPARE(nurse.Grid().Typed(), u"2.5"_s);
    ExpectMessage(u"Remaining stock is: 3"_s);    // of this row's item, not of the one looked up last
    nurse.Keys(u"4\n"_s);
    ExpectMessage(u"Remaining stock is: 3"_s);    // she has not changed it yet
    Click(*nurse.window, u"Command1_0"_s);
    QCOMPARE(nurse.Grid().Typed(), u"4"_s);
    ExpectMessage(u"greater than zero(0)."_s);
    nurse.Keys(u"0\n"_s);
    QCOMPARE(nurse.Grid().Typed(), u"0"_s);
    nurse.Keys(u"3\n"_s);
    QCOMPARE(nurse.Line(0), u"CS|2018|NEBULIZER KIT|3|145.00|435.00|"_s);

    nurse.ClickEntry(2, SheetColumn::Quantity);
    ExpectMessage(u"an amount that is too large"_s);
    nurse.Keys(u"999999999999\n"_s);
    QCOMPARE(nurse.Line(2), u"NS|111|BEDSIDE GLUCOSE TEST|1|90.00|270.00|"_s);
    Press(*nurse.window, Qt::Key_Escape);
    nurse.Keys(u"1\n"_s);
    QCOMPARE(nurse.Line(2), u"NS|111|BEDSIDE GLUCOSE TEST|1|90.00|90.00|"_s);
}

void TestChargeEntry::StatAndListCostBelongToTheRow()
{
    Charging nurse;
    nurse.SetInfo(u"isstat = 1, CashStatRate = 30, IsListCost = 1, IsAllowEditAmount = 1"_s);
    nurse.Change(u"UPDATE PATIENT_DATA..tbPatient2 SET AdmissionTypeID = '9'"_s);
    nurse.Open();
    ExpectMessage(u"Is it Stat/Holiday?"_s);
    nurse.Keys(u"cs\n2023\n2\n\n"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    nurse.Keys(u"2024\n"_s);
    QCOMPARE(nurse.Line(0), u"CS|2024|SYRINGE 5 ML|1|6.00|7.20|"_s);
    ExpectMessage(u"Is it Stat/Holiday?"_s);
    nurse.Keys(u"2\n"_s);
    QCOMPARE(nurse.Line(0), u"CS|2024|SYRINGE 5 ML|2|6.00|18.72|"_s);
    nurse.ClickEntry(1, SheetColumn::Department);
    ExpectMessage(u"Is it Stat/Holiday?"_s, Answer::No);
    nurse.Keys(u"ns\n107\n2\n100\n"_s);
    QCOMPARE(nurse.Line(1), u"NS|107|CARDIAC MONITOR, PER DAY|2|100.00|200.00|"_s);
    nurse.ClickEntry(0, SheetColumn::Price);
    nurse.Keys(u"10\n"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    nurse.Keys(u"2024\n"_s);    // the same again, with the list cost and its mark-up
    QCOMPARE(nurse.Line(0), u"CS|2024|SYRINGE 5 ML|2|6.00|18.72|"_s);
    nurse.ClickEntry(0, SheetColumn::Price);
    nurse.Keys(u"10\n"_s);
    nurse.Save({u"SYRINGE 5 ML 2 26.00"_s});
    QCOMPARE(nurse.Stored(u"SELECT IDNum, ItemID, Amount, Quantity, UserID, RefNum FROM STATION..tbCardioMasterfile"_s),
             u"2600017|107|200|2|NURSE2|C100001N"_s);
}

void TestChargeEntry::TypedPrices()
{
    Charging nurse;
    nurse.SetInfo(u"IsAllowEditAmount = 1, isAllowLowerUnitPrice = 1"_s);
    nurse.hospital.Set(u"NurseSupervisorEditAmountPostCharge"_s, u"1"_s);
    nurse.Open();
    ExpectMessage(u"up to two decimal digits."_s);
    nurse.Keys(u"ns\n101\n2\n12.345\n"_s);
    QCOMPARE(nurse.Grid().Typed(), u"12.345"_s);
    ExpectMessage(u"Unit price should be greater or equal to 150.00"_s);
    nurse.Keys(u"12.34\n"_s);
    WhenAsked<frmSupervisorAccessCode>(Escape);
    nurse.Keys(u"200\n"_s);
    QCOMPARE(nurse.Line(0), u"NS|101|INTRAVENOUS INSERTION|2|150.00|300.00|"_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s));
    nurse.Keys(u"200\n"_s);
    nurse.ClickEntry(0, SheetColumn::Price);
    WhenAsked<frmSupervisorAccessCode>(Escape);    // she has approved 200
    nurse.Keys(u"9000\n\n"_s);

    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    nurse.Keys(u"ox\n201\n2.5\n\n"_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s));
    nurse.Keys(u"ns\n102\n1\n180\n"_s);
    nurse.ClickEntry(2, SheetColumn::Code);
    nurse.Keys(u"102\n"_s);    // the same again, at the price that needs no approval
    nurse.Save({u"INSERTION 2 400.00 OX 201 OXYGEN, PIPED, PER HOUR 2.5 150.00 NS 102 NEBULIZATION 1 120.00"_s});
    QCOMPARE(nurse.Stored(u"SELECT IDNum, RevenueID, ItemID, SupervisorID, RefNum, Remarks, OldPrice, NewPrice, UserID "
                          "FROM STATION..tbSupervisorTransaction"_s),
             u"2600017|NS|101|HEAD1|C100001N|Editing of Unit Price|150|200|NURSE2"_s);
}

void TestChargeEntry::PricesAndQuantitiesAreNotMistaken()
{
    Charging nurse;
    nurse.SetInfo(u"IsAllowEditAmount = 1, AllowZeroOnHand = 0"_s);
    nurse.Open();
    ExpectMessage(u"Is 450 the quantity of WOUND DRESSING, LARGE, and not the price?"_s, Answer::No);
    nurse.Keys(u"ns\n106\n450\n"_s);    // one Enter too few
    nurse.Keys(u"\n450\n"_s);
    ExpectMessage(u"The unit price of SYRINGE 3 ML was 8.75. Is 4.00 correct?"_s, Answer::No);
    nurse.Keys(u"rs\n2023\n\n4\n\n"_s);    // one Enter too many
    QCOMPARE(nurse.Line(0), u"NS|106|WOUND DRESSING, LARGE|1|450.00|450.00|"_s);
    QCOMPARE(nurse.Line(1), u"RS|2023|SYRINGE 3 ML|1|8.75|8.75|"_s);

    // What can be nothing else is not asked about
    nurse.Keys(u"rs\n2010\n120\n\nrs\n2022\n\n9\nrs\n2024\n\n9.50\n"_s);
    nurse.ClickEntry(4, SheetColumn::Price);
    nurse.Keys(u"9\n"_s);
    QCOMPARE(nurse.Line(2), u"RS|2010|GAUZE 4 X 4, STERILE|120|12.50|1,500.00|"_s);
    QCOMPARE(nurse.Line(3), u"RS|2022|SYRINGE 1 ML|1|9.00|9.00|"_s);
    QCOMPARE(nurse.Line(4), u"RS|2024|SYRINGE 5 ML|1|9.00|9.00|"_s);
}

void TestChargeEntry::OxygenByPressureIsPricedPerHundred()
{
    Charging nurse;
    nurse.SetInfo(u"isstat = 1, PSIOxygenComputationType = 0"_s);
    nurse.Open();
    nurse.Keys(u"ox\n204\n"_s);
    const auto read = [&](const std::function<void(QWidget &)> &inDialog, Answer stat, const QString &typed = {}) {
        nurse.ClickEntry(0, SheetColumn::Quantity);
        ExpectMessage(u"Is this a PSI Oxygen?"_s);
        WhenAsked<frmPSIReading>(inDialog);
        ExpectMessage(u"Is it Stat/Holiday?"_s, stat);
        nurse.Keys(typed + u'\n');
        return nurse.Line(0).section(u'|', 3, 5);
    };
    QCOMPARE(read(Escape, Answer::No), u"1|2.00|2.00"_s);
    QCOMPARE(read(Escape, Answer::No, u"12"_s), u"12|2.00|24.00"_s);
    QCOMPARE(read([](QWidget &dialog) { TypeKeys(dialog, u"9\n100\n49.5\n\n"_s); }, Answer::No), u"50|2.00|2.00"_s);
    // The first reading too, which the tank's record has filled in
    QCOMPARE(read([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1450\n1000\n\n"_s); }, Answer::No),
             u"500|2.00|10.00"_s);
    QCOMPARE(read([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1000\n\n"_s); }, Answer::Yes), u"500|2.00|11.00"_s);
    QCOMPARE(read(Escape, Answer::Yes), u"500|2.00|11.00"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    nurse.Keys(u"204\n"_s);    // the same again
    QCOMPARE(nurse.Line(0).section(u'|', 3, 5), u"500|2.00|11.00"_s);
    nurse.ClickEntry(0, SheetColumn::Quantity);
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);    // with one Enter too many
    ExpectMessage(u"Is it Stat/Holiday?"_s);
    nurse.Keys(u"\n"_s);
    nurse.Save();
    QCOMPARE(nurse.Stored(u"SELECT ItemID, TankNum, InitialR, LastR, Quantity, Amount, RefNum, UserID, StationID "
                          "FROM INVENTORY..tbCSROxygen WHERE IDNum = '2600017'"_s),
             u"204|7001|1500|1000|500|11|C100001N|NURSE2|3W"_s);
}

void TestChargeEntry::ASaveAsksWhatEnterAsks()
{
    Charging nurse;
    nurse.SetInfo(u"isstat = 1, CashStatRate = 30, PSIOxygenComputationType = 0"_s);
    nurse.Open();
    nurse.Keys(u"ox\n204\n"_s);    // and no Enter for the quantity
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1000\n\n"_s); });
    ExpectMessage(u"Is it Stat/Holiday?"_s);
    nurse.Save();
    QCOMPARE(nurse.Stored(u"SELECT TankNum, Quantity, Amount FROM INVENTORY..tbCSROxygen WHERE IDNum = '2600017'"_s),
             u"7001|500|13"_s);

    // Also of another oxygen item typed over one
    nurse.SetInfo(u"isstat = 0"_s);
    nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s, Answer::No);
    nurse.Keys(u"ox\n201\n5\n"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    ExpectMessage(u"POSTED TODAY"_s);
    nurse.Keys(u"204\n"_s);
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { TypeKeys(dialog, u"7001\n800\n\n"_s); });
    nurse.Save({u"OXYGEN BY PRESSURE 200 4.00"_s});
}

void TestChargeEntry::ReadingsBelongToTheirTank()
{
    Hospital hospital;
    hospital.SetSite(Site::GUX);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    frmPSIReading dialog(hospital.Station(), patient, {OxygenByPressure, u"OXYGEN BY PRESSURE"_s}, nullptr);
    ExpectMessage(u"already consumed"_s);
    TypeKeys(dialog, u"7002\n"_s);
    TypeKeys(dialog, u"7001\n1500"_s);
    ExpectMessage(u"It should be less than the Initial Reading"_s);
    Click(dialog, u"lblExit_1"_s);
    TypeKeys(dialog, u"900"_s);
    Type(dialog, u"txtTank"_s, u"7003"_s);
    QCOMPARE(TextOf(dialog, u"txtLast"_s), QString());
    ExpectMessage(u"look it up"_s);
    Click(dialog, u"lblExit_1"_s);
    QVERIFY(!dialog.Saved());

    frmPSIReading other(hospital.Station(), patient, {u"201"_s, u"OXYGEN, PIPED"_s}, nullptr);
    ExpectMessage(u"This tank number is for OXYGEN BY PRESSURE."_s);
    TypeKeys(other, u"7001\n"_s);
    QVERIFY(!Find(other, u"txtLast"_s)->isEnabled());
}

void TestChargeEntry::OxygenByPressureIsPricedPerPsi()
{
    Charging nurse;
    nurse.SetInfo(u"PSIOxygenComputationType = 1"_s);
    nurse.Open();
    ExpectMessage(u"Is this a PSI Oxygen?"_s);
    WhenAsked<frmPSIReading>([](QWidget &dialog) { TypeKeys(dialog, u"7001\n1200\n\n"_s); });
    nurse.Keys(u"ox\n204\n\n"_s);
    QCOMPARE(nurse.Line(0), u"OX|204|OXYGEN BY PRESSURE|300|2.00|600.00|"_s);
}

void TestChargeEntry::ASundayNeedsNoHolidayTick()
{
    Hospital hospital;
    for (const QDate day : {QDate(2031, 3, 1), QDate(2031, 3, 2)}) {
        hospital.SetClock(QDateTime(day, QTime(12, 0)));
        frmMarkUp dialog(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
        const bool isSunday = day.dayOfWeek() == Qt::Sunday;
        QCOMPARE(Find(dialog, u"chkHoliday"_s)->isEnabled(), !isSunday);
        QCOMPARE(Find(dialog, u"opt30_1"_s)->isEnabled(), isSunday);
    }
}

void TestChargeEntry::MarkUpsAndFees()
{
    Charging nurse;
    nurse.hospital.Set(u"UseNewNurseMarkUp"_s, u"1"_s);
    nurse.Open();
    for (const int row : {0, 1}) {
        WhenAsked<frmMarkUp>([row](QWidget &dialog) {
            QCOMPARE(Find<ListGrid>(dialog, u"mshFlexMarkUp"_s).Count(), 2);
            Click(dialog, u"chkMarkup"_s);
            ExpectMessage(u"Please choose a mark-up."_s);
            Click(dialog, u"cmdOption"_s);
            Choose(dialog, u"mshFlexMarkUp"_s, row);
        });
        nurse.Keys(u"ns\n10%1\n2\n"_s.arg(row + 1));
    }
    WhenAsked<frmMarkUp>([](QWidget &dialog) { TypeKeys(dialog, u"4"_s); });
    nurse.Keys(u"ns\n103\n\n"_s);
    WhenAsked<frmMarkUp>([](QWidget &dialog) { TypeKeys(dialog, u"\t2"_s); });
    nurse.Keys(u"ns\n105\n\n"_s);
    WhenAsked<frmMarkUp>([](QWidget &dialog) { Press(dialog, Qt::Key_Backtab, Qt::ShiftModifier); });
    WhenAsked<frmMarkUp>([](QWidget &dialog) { TypeKeys(dialog, u"1"_s); });
    nurse.Keys(u"ns\n107\n108\n\n"_s);                                          // 107 was the wrong code
    WhenAsked<frmMarkUp>([](QWidget &dialog) { TypeKeys(dialog, u"o"_s); });    // the next line's department
    ExpectMessage(u"OX cannot be taken. Please enter a number, such as 2.5."_s);
    nurse.Keys(u"ns\n104\nx\n1\n"_s);
    ExpectMessage(u"The unit price of Escudero, Marco was 700.00. Is 2.00 correct?"_s, Answer::No);
    nurse.Keys(u"md\nd005\n\n2\n\n"_s);    // the quantity, behind one Enter too many
    WhenAsked<frmDoctorsFee>([](QWidget &fees) {
        TypeKeys(fees, u"\n\n"_s);    // for the quantity
        QVERIFY(fees.isVisible());
        Press(fees, Qt::Key_Down);
        Press(fees, Qt::Key_Down);
        Press(fees, Qt::Key_Return);
    });
    nurse.Keys(u"an\nd011\n\n"_s);
    WhenAsked<frmDoctorsFee>(Escape);
    nurse.Keys(u"md\nd001\n"_s);
    ExpectMessage(u"Quantity is the number of visits, and not the fee."_s);
    nurse.Keys(u"1500\n"_s);
    QStringList amounts;
    for (const ChargeLine &line : nurse.window->Lines())
        amounts.append(line.Amount().ToText());
    QCOMPARE(amounts.join(u' '), u"390 340 1200 360 600 350 700 9000 0 0"_s);    // with the empty line

    // Where amounts are hidden, neither another price nor a mark-up alone stands in for the rate that an HMO lacks
    Charging hidden(Trial::DropletIsolation);
    for (const QString &key : {u"UseNewNurseMarkUp"_s, u"EnableNurseHMORate"_s, u"NurseHMORateByRoomClass"_s})
        hidden.hospital.Set(key, u"1"_s);
    hidden.SetInfo(u"IsShowAmount = 0"_s);
    hidden.Open();
    ExpectMessage(u"the price amount of the item is zero(0)."_s);
    hidden.Keys(u"ns\n102\n"_s);
}

void TestChargeEntry::AnotherItemStartsAnew()
{
    Charging nurse;
    nurse.Open();
    nurse.Keys(u"cs\n2010\n5\nmd\nd004\n1\n900\n"_s);
    nurse.ClickEntry(0, SheetColumn::Code);
    nurse.Keys(u"2024\n"_s);
    QCOMPARE(nurse.Line(0), u"CS|2024|SYRINGE 5 ML|1|10.00|10.00|"_s);
    QCOMPARE(nurse.Grid().CurrentColumn(), int(SheetColumn::Quantity));
    nurse.ClickEntry(1, SheetColumn::Code);
    nurse.Keys(u"d005\n"_s);
    QCOMPARE(nurse.Line(1).section(u'|', 3, 5), u"1|700.00|700.00"_s);

    // The same one keeps no price that it no longer has
    nurse.ClickEntry(2, SheetColumn::Department);
    nurse.Keys(u"ns\n101\n"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoRoom SET RoomClassID = 'Z'"_s);
    nurse.ClickEntry(2, SheetColumn::Code);
    ExpectMessage(u"No rate available for room 301."_s);
    nurse.Keys(u"101\n"_s);
    QCOMPARE(nurse.Line(2), u"NS|101|INTRAVENOUS INSERTION|1|||"_s);
}

void TestChargeEntry::APackageCostsWhatItSays()
{
    Charging nurse;
    nurse.hospital.Set(u"OnlyShowPackageCSlip"_s, u"1"_s);
    nurse.hospital.Set(u"NoPackageItemExclude"_s, u"1"_s);
    frmCharge &window = nurse.Open();
    nurse.Keys(u"cs\n2024\n\nph\n"_s);
    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        Press(picker, Qt::Key_Down);    // the marker alone loads no other package
        QVERIFY(!Find(picker, u"cmdOption_1"_s)->isEnabled());
        Press(picker, Qt::Key_Up);
        Press(picker, Qt::Key_Return);
        Click(picker, u"cmdOption_1"_s);
    });
    Click(window, u"Command1_1"_s);
    QCOMPARE(nurse.Line(1), u"PH|1011|CIPROFLOXACIN 500 MG|6|16.6667|100.00|BID"_s);
    nurse.ClickEntry(1, SheetColumn::Quantity);
    ExpectMessage(u"not allowed to exclude package items."_s);
    Press(window, Qt::Key_F3);

    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        ExpectMessage(u"Package was previously added"_s);
        Click(picker, u"cmdOption_1"_s);
        Escape(picker);
    });
    Click(window, u"Command1_1"_s);
    bool isStagedAlone = false;
    nurse.hospital.Station().database.watch = [&](const QString &statement) {
        if (statement.contains(u"sp_Nurse_ReprintChargeSlip"))
            isStagedAlone = !Transaction::IsOpen();    // or two stations wait for each other in the print table
    };
    nurse.Save({u"SYRINGE 5 ML 1 10.00 CAT1 Cataract Package 1 275.00 Total 285.00"_s});
    QVERIFY(isStagedAlone);
    QCOMPARE(nurse.Stored(u"SELECT ItemID FROM STATION..tbNurseChargePrintTerminal ORDER BY ItemID"_s),
             u"101; 1011; 2010; 2024"_s);
    QCOMPARE(
        nurse.Stored(u"SELECT ItemID, Amount FROM STATION..PostedCharges WHERE PackageID = 'CAT1' ORDER BY ItemID"_s),
        u"101|130; 1011|100; 2010|45"_s);
    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        ExpectMessage(u"Do you wish to CHARGE this again?"_s, Answer::No);
        Click(picker, u"cmdOption_1"_s);
        QVERIFY(picker.isVisible());
        Escape(picker);
    });
    Click(window, u"Command1_1"_s);
    ExpectMessage(u"not allowed to revoke package items."_s);
    Choose(window, u"mshflexList"_s, nurse.Listed(u"1011"_s));
}

void TestChargeEntry::APackageItemKeepsItsPriceWhenItIsEnteredAgain()
{
    Charging nurse;
    nurse.hospital.Set(u"UseNewNurseMarkUp"_s, u"1"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoAdmPackageItem SET DosageID = NULL WHERE ItemID = '1011'; "
                 "UPDATE BUILD_FILE..tbCoAdmPackageItem SET RevenueID = 'MD', ItemID = 'D005' WHERE ItemID = '2010'"_s);
    frmCharge &window = nurse.Open();
    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        Click(picker, u"cmdOption_1"_s);
    });
    Click(window, u"Command1_1"_s);
    const auto enterAgain = [&](int row, const QString &code) {
        nurse.ClickEntry(row, SheetColumn::Code);
        nurse.Keys(code + u'\n');
        return nurse.Line(row);
    };
    Charging::PickDosage(u"TID"_s);
    QCOMPARE(enterAgain(0, {}), u"PH|1011|CIPROFLOXACIN 500 MG|6|16.6667|100.00|TID"_s);
    QCOMPARE(enterAgain(1, u"d005"_s), u"MD|D005|GAUZE 4 X 4, STERILE|4|11.25|45.00|"_s);
    QCOMPARE(enterAgain(2, u"101"_s), u"NS|101|INTRAVENOUS INSERTION|1|130.00|130.00|"_s);
}

void TestChargeEntry::AFreePackageItemLeavesARowForMore()
{
    Charging nurse;
    nurse.hospital.Set(u"NoPackageItemExclude"_s, u"1"_s);
    nurse.Change(u"UPDATE BUILD_FILE..tbCoAdmPackageItem SET Amount = 0 WHERE PackageID = 'CAT1' AND ItemID = '101'"_s);
    frmCharge &window = nurse.Open();
    WhenAsked<frmListPackage>([](QWidget &picker) {
        ClickRow(picker, u"mshflexPackage"_s, 0);
        Click(picker, u"cmdOption_1"_s);
    });
    Click(window, u"Command1_1"_s);
    for (int time = 0; time < 2; ++time) {
        nurse.Keys(u"cs\n2024\n\n"_s);
        QCOMPARE(nurse.Line(3), u"CS|2024|SYRINGE 5 ML|1|10.00|10.00|"_s);
        ExpectMessage(u"Are you sure to delete SYRINGE 5 ML?"_s);
        Press(window, Qt::Key_Up);
        Press(window, Qt::Key_F3);
    }
}

void TestChargeEntry::PackagesAreNotMixedAndShowNoPrices()
{
    Charging nurse;
    nurse.hospital.Set(u"DontMixPackages"_s, u"1"_s);
    nurse.hospital.Set(u"HidePackageItemPrice"_s, u"1"_s);
    nurse.SetInfo(u"AllowZeroOnHand = 0"_s);
    frmCharge &window = nurse.Open();
    const auto take = [&](int package, const QString &refusal = {}) {
        WhenAsked<frmListPackage>([=](QWidget &picker) {
            if (package == 1) {
                WhenAsked<frmSpecimenEntry>([](QWidget &dialog) {
                    Choose(dialog, u"grdSpecimen"_s, 4);
                    Click(dialog, u"cmdEnter"_s);
                });
            }
            ClickRow(picker, u"mshflexPackage"_s, package);
            const QString titles = Titles(Find<ListGrid>(picker, u"mshflexPackageItems"_s));
            if (!refusal.isEmpty())
                ExpectMessage(refusal);
            Click(picker, u"cmdOption_1"_s);
            if (!refusal.isEmpty())
                Escape(picker);
            QVERIFY(!titles.contains(u"Amt"));
        });
        Click(window, u"Command1_1"_s);
    };
    nurse.Keys(u"cs\n2024\n\n"_s);
    take(0, u"don't mix non-package and package items."_s);
    ExpectMessage(u"Entered data will be cleared."_s);
    Click(window, u"Command1_5"_s);
    take(1);
    take(0, u"don't mix two or more packages"_s);
    ExpectMessage(u"don't mix non-package and package items."_s);
    nurse.Keys(u"c\n"_s);    // no cell opens below a package
    QCOMPARE(nurse.Line(5), u"||||||"_s);
    QCOMPARE(nurse.Line(0), u"PH|1043|OXYTOCIN 10 IU|2|||PRN"_s);
    nurse.Save({u"Total 2,180.00"_s});
    QCOMPARE(nurse.Stored(u"SELECT ItemID, SpecimenID FROM STATION..tbNurseLogBook WHERE PackageID = 'MAT1' "
                          "AND RevenueID = 'LB'"_s),
             u"CBC|1; CS|6"_s);
}

void TestChargeEntry::AnIncompletePackageIsRefusedWhereWanted()
{
    Charging nurse;
    nurse.hospital.Set(u"NurseDontAllowINCPackage"_s, u"1"_s);
    nurse.SetInfo(u"IsAllowOPDShowLabSpecimen = 0"_s);
    frmListPackage picker(nurse.hospital.Station(), nurse.hospital.Patient(nurse.admission), {}, nullptr);
    ExpectMessage(u"There is no stock left for NEBULIZER KIT."_s);
    ClickRow(picker, u"mshflexPackage"_s, 1);
    QVERIFY(!Find(picker, u"cmdOption_1"_s)->isEnabled());
    ClickRow(picker, u"mshflexPackage"_s, 0);
    QVERIFY(Find(picker, u"cmdOption_1"_s)->isEnabled());
}

void TestChargeEntry::NamesThePackageItemsToLeaveOut()
{
    Charging nurse;
    nurse.SetInfo(u"IsAllowOPDShowLabSpecimen = 0, AllowZeroOnHand = 0"_s);
    frmListPackage picker(nurse.hospital.Station(), nurse.hospital.Patient(nurse.admission), {}, nullptr);
    ClickRow(picker, u"mshflexPackage"_s, 1);
    Find(picker, u"mshflexPackageItems"_s)->setFocus();
    ExpectMessage(u"Nothing in this list begins with \"forceps\""_s);
    TypeKeys(picker, u"oxytocin underpad\nnebulizer kit complete blood\nforceps\n"_s);
    const QList<ChargeLine> lines = picker.ChosenLines();
    QVERIFY(lines.size() == 1 && lines.first().code == u"CS");

    Find(picker, u"mshflexPackage"_s)->setFocus();
    TypeKeys(picker, u"cat"_s);
    QVERIFY(picker.ChosenLines().isEmpty() && !Find(picker, u"cmdOption_1"_s)->isEnabled());
    QCOMPARE(Find<ListGrid>(picker, u"mshflexPackageItems"_s).Count(), 0);
}

void TestChargeEntry::CheckAllTakesMoreThanThePackageProposes()
{
    Hospital hospital;
    hospital.Inside().Define(u"CREATE PROCEDURE sp_Get_ADMPackage_Items @PackageID varchar(6), @Module int AS "
                             "SELECT '', ItemID, RevenueID, Description, Quantity, Amount, '', "
                             "CASE WHEN ItemID = '2010' THEN '2' ELSE '1' END "
                             "FROM BUILD_FILE..tbCoAdmPackageItem WHERE PackageID = @PackageID"_s,
                             u"STATION"_s);
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbHospitalInfo SET IsAllowOPDShowLabSpecimen = 0, AllowZeroOnHand = 0"_s);
    frmListPackage picker(hospital.Station(), hospital.Patient(Trial::WithPackage), {}, nullptr);
    const auto chosen = [&](int package) {
        ClickRow(picker, u"mshflexPackage"_s, package);
        return picker.ChosenLines().size();
    };
    QCOMPARE(chosen(0), 3);
    chosen(1);
    QCOMPARE(chosen(0), 2);    // Check All was on already
    chosen(1);
    Click(picker, u"optUncheckAll"_s);
    QCOMPARE(chosen(0), 3);
}

void TestChargeEntry::ThePickerLeavesOutWhatIsShort()
{
    Hospital hospital;
    frmListPackage picker(hospital.Station(), hospital.Patient(Trial::WithPackage), {}, nullptr);
    const QString noKit = u"There is no stock left for NEBULIZER KIT."_s;
    ExpectMessage(noKit);
    WhenAsked<frmSpecimenEntry>([](QWidget &dialog) {
        Escape(dialog);
        ExpectMessage(u"Please choose the specimen"_s);
        TypeKeys(dialog, u"\n\n"_s);
        Choose(dialog, u"grdSpecimen"_s, 0);
        Type(dialog, u"txtSpecimen"_s, u"Sputum"_s);
        ExpectMessage(u"Please choose the specimen"_s);
        Click(dialog, u"cmdEnter"_s);
        Choose(dialog, u"grdSpecimen"_s, 4);
        Click(dialog, u"cmdEnter"_s);
    });
    ClickRow(picker, u"mshflexPackage"_s, 1);
    Click(picker, u"optUncheckAll"_s);
    ExpectMessage(u"Please select package items."_s);
    Click(picker, u"cmdOption_1"_s);
    ExpectMessage(noKit);
    Click(picker, u"optCheckAll"_s);
    ExpectMessage(noKit);
    ClickRow(picker, u"mshflexPackageItems"_s, 2);
    ClickRow(picker, u"mshflexPackageItems"_s, 1);
    Click(picker, u"cmdOption_1"_s);
    QStringList chosen;
    for (const ChargeLine &line : picker.ChosenLines())
        chosen.append(u"%1/%2/%3"_s.arg(line.code, line.specimen, line.dosage));
    QCOMPARE(chosen.join(u' '), u"1043//PRN CBC/1/HEM CS/6/BAC"_s);
}

void TestChargeEntry::APackageItemThatWasRequestedIsNotChargedTwice()
{
    Charging nurse;
    nurse.Change(u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RequestDate) "
                 "VALUES ('2600017', 'CS', '2010', GETDATE())"_s);
    frmListPackage picker(nurse.hospital.Station(), nurse.hospital.Patient(nurse.admission), {}, nullptr);
    picker.show();
    ClickRow(picker, u"mshflexPackage"_s, 0);
    ExpectMessage(u"Its department will charge it."_s, Answer::No);
    Click(picker, u"cmdOption_1"_s);
    QVERIFY(picker.isVisible());
}

void TestChargeEntry::TheFundAndItsSlip()
{
    Charging nurse(Trial::OnOxygen);
    nurse.hospital.SetSite(Site::QRHC);
    nurse.Change(u"DELETE FROM BILLING..tbBillDailyBill WHERE RevenueID <> 'CP';"
                 "INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, ItemID, Amount) VALUES "
                 "('2600029', GETDATE(), 'rm', 'SS1', 9000), ('2600029', GETDATE(), 'OX', '1', 1000), "
                 "('2600029', GETDATE(), 'SS', 'SS9', 77), ('2600029', GETDATE(), 'QQ', 'SS2', -1500)"_s);
    frmCharge &window = nurse.Open();
    WhenAsked<frmCdfViewing>([](QWidget &view) {
        QStringList figures;
        for (const QString &name : u"HospBill TotalCDF PaidCDF CDFBalance NetHospBill"_s.split(u' '))
            figures.append(TextOf(view, u"txt"_s + name));
        Click(view, u"cmdClose"_s);
        QCOMPARE(figures.join(u' '), u"7,500.00 5,000.00 (1,500.00) 3,500.00 4,000.00"_s);
    });
    Click(window, u"cmdCDF"_s);

    ClickRow(window, u"mshflexList"_s, nurse.Listed(u"102"_s));
    ExpectReport({u"Pay type: PAY PATIENT Old hospital no.: 88-1029"_s, u"Total 240.00"_s});
    Click(window, u"cmdOption_0"_s);
    QVERIFY(Find(nurse.Open(ChargeMode::Receivable), u"cmdCDF"_s)->isHidden());
}

void TestChargeEntry::LeavingAsksWhileRowsAreTyped()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    nurse.Keys(u"cs\n2024\n\n"_s);
    ExpectMessage(u"leave Post Charges?"_s, Answer::No);
    Escape(window);
    ExpectMessage(u"leave Post Charges?"_s, Answer::No);
    window.close();
    ExpectMessage(u"Your entries are not saved.\n\nAre you sure you want to leave Post Charges?"_s, Answer::No);
    Click(window, u"Command1_2"_s);
    ExpectMessage(u"Entered data will be cleared."_s);
    Click(window, u"Command1_5"_s);
    ExpectMessage(u"leave Post Charges?"_s, Answer::No);
    Click(window, u"Command1_2"_s);
    QVERIFY(window.isVisible());
    Escape(window);
    QVERIFY(!window.isVisible());
}

void TestChargeEntry::ARefusedCorrectionLeavesTheLine()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    nurse.Keys(u"ns\n102\n3\nns\n103\n2\ncs\n2024\n4\n"_s);
    nurse.Change(u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, ProcessDate) "
                 "VALUES ('2600017', 'NS', '105', 'X', GETDATE())"_s);
    const auto correct = [&](int row, const QString &code, const QString &message) {
        nurse.ClickEntry(row, SheetColumn::Code);
        ExpectMessage(message, Answer::No);
        nurse.Keys(code + u'\n');
    };
    for (const auto &[row, code, message] :
         {std::tuple(1, u"102"_s, u"Can't charge the same service."_s), std::tuple(1, u"105"_s, u"POSTED TODAY"_s),
          std::tuple(2, u"2026"_s, u"no stock left for THREE-WAY STOPCOCK"_s)}) {
        const QString before = nurse.Line(row);
        correct(row, code, message);
        QCOMPARE(nurse.Line(row), before);
        ExpectMessage(code + u" is not accepted yet."_s);
        Click(window, u"Command1_0"_s);
        Escape(window);
    }

    // The item itself, which she does not want twice
    nurse.Change(u"UPDATE STATION..tbNurseCommunicationFile SET ItemID = '102' WHERE ItemID = '105'"_s);
    correct(0, u"102"_s, u"POSTED TODAY"_s);
    QCOMPARE(nurse.Line(0), u"||||||"_s);
}

void TestChargeEntry::AnUpTooManyReplacesNothing()
{
    Charging nurse;
    frmCharge &window = nurse.Open();
    nurse.Keys(u"ns\n103\n2\nns\n102\n3\n"_s);
    const QString last = nurse.Line(1);
    Press(window, Qt::Key_Up);
    ExpectMessage(u"This will remove NEBULIZATION."_s, Answer::No);
    nurse.Keys(u"ns\n"_s);
    QCOMPARE(nurse.Line(1), last);
    nurse.Keys(u"\n"_s);    // it is hers again, and asks nothing
    ExpectMessage(u"This will remove NEBULIZATION."_s);
    nurse.ClickEntry(1, SheetColumn::Department);
    nurse.Keys(u"ns\n105\n1\n"_s);
    QCOMPARE(nurse.Line(1), u"NS|105|WOUND DRESSING, SMALL|1|180.00|180.00|"_s);
}

void TestChargeEntry::ARefusedItemIsNotMissedWhileSheTypes()
{
    Charging nurse;
    nurse.Open();
    nurse.Keys(u"cs\n2024\n3\ncs\n"_s);
    UseRealMessages();
    bool wasRead = false;
    WhenAsked<QMessageBox>([&](QWidget &refusal) {
        Press(refusal, Qt::Key_Return);    // for one more of them
        wasRead = refusal.isVisible();
        TakeTimeToRead();
        Press(refusal, Qt::Key_Return);
    });
    nurse.Keys(u"2024\n"_s);
    QVERIFY(wasRead);

    nurse.ClickEntry(0, SheetColumn::Department);
    WhenAsked<QMessageBox>([](QWidget &question) {
        TakeTimeToRead();
        Press(question, Qt::Key_Return);    // keeps the item
    });
    nurse.Keys(u"ns\n"_s);
    QCOMPARE(nurse.window->Lines()[0].code, u"2024"_s);
}

void TestChargeEntry::ACorrectedQuantityLeadsBackToItsTank()
{
    Charging nurse;
    nurse.Open();
    UseRealMessages();
    const auto read = [](Qt::Key answer, const QString &reading) {
        WhenAsked<QMessageBox>([answer](QWidget &question) {
            TakeTimeToRead();
            Press(question, answer);
        });
        WhenAsked<frmPSIReading>([reading](QWidget &dialog) { TypeKeys(dialog, u"7001\n"_s + reading + u"\n\n"_s); });
    };
    read(Qt::Key_Y, u"1000"_s);
    nurse.Keys(u"ox\n204\n\n"_s);
    nurse.ClickEntry(0, SheetColumn::Quantity);
    read(Qt::Key_Return, u"1200"_s);
    nurse.Keys(u"300\n"_s);
    const auto reading = nurse.window->Lines()[0].reading;
    QVERIFY(reading);
    QCOMPARE(reading->last, 1200.0);

    // Closed there, the tank's pressure stays, and her number costs nothing
    const Money amount = nurse.window->Lines()[0].Amount();
    nurse.ClickEntry(0, SheetColumn::Quantity);
    WhenAsked<QMessageBox>([](QWidget &question) {
        TakeTimeToRead();
        Press(question, Qt::Key_Return);
    });
    WhenAsked<frmPSIReading>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); });
    nurse.Keys(u"200\n"_s);
    QCOMPARE(nurse.window->Lines()[0].Amount(), amount);
    QVERIFY(nurse.window->Lines()[0].reading);
}

QTEST_MAIN(TestChargeEntry)
#include "TestChargeEntry.moc"
