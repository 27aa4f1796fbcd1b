#include "ReportDoors.h"

#include <QFileDialog>
#include <QTest>

namespace {

const QDate first(2020, 3, 1);
const QDate last(2020, 3, 2);

// Two days long ago, with a line just before them, one just after them and one of another station
void AddCharges(Hospital &hospital)
{
    hospital.Inside().Query(
        u"INSERT INTO BILLING..tbBillDailyBill (HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, "
        "Amount, RefNum, StationID) VALUES "
        "('410029', '2600029', '2020-03-01 00:00:00', 'XR', 'CHST', 'CHEST PA', 1, 1470.5, '0071', '3W'), "
        "('410029', '2600029', '2020-03-01 09:00:00', 'NS', '102', 'NEBULIZATION', 3, 360, 'S2', '3W'), "
        "('410028', '2600028', '2020-03-02 10:00:00', 'NS', '101', 'INSERTION', 1, 150, 'S3', '3W'), "
        "('410029', '2600029', '2020-03-02 23:59:59', 'NS', '102', 'NEBULIZATION', -1, -120, 'S2', '3W'), "
        "('410029', '2600029', '2020-03-02 11:00:00', 'PY', '', 'STRAY', 1, -500, 'S5', '3W'), "
        "('410029', '2600029', '2020-03-02 11:00:00', 'CP', '', 'STRAY', 1, -300, 'S5', '3W'), "
        "('410029', '2600029', '2020-03-02 11:00:00', 'NS', '9', 'STRAY', 1, 7, 'S6', '4E'), "
        "('410029', '2600029', '2020-02-29 23:59:59', 'NS', '9', 'STRAY', 1, 7, 'S7', '3W'), "
        "('410029', '2600029', '2020-03-03 00:00:00', 'NS', '9', 'STRAY', 1, 7, 'S8', '3W')"_s);
}

QString ShortName(Hospital &hospital, const QString &admission)
{
    const Patient patient = hospital.Patient(admission);
    return patient.lastName + u", "_s + patient.firstName;
}

void CheckRange(frmPatientList &census, const QString &entry, const QStringList &texts, QStringList absent = {},
                Where where = Where::current())
{
    AnswerRange(first, last, where);
    ExpectReport(texts + QStringList{u"3 West Medical · 03/01/2020 to 03/02/2020"_s}, absent << u"STRAY"_s, where);
    PickReport(census, entry, where);
}

QString SheetOf(const QString &workbook)
{
    QProcess unzip;
    unzip.start(u"/usr/bin/python3"_s,
                {u"-c"_s,
                 u"import sys, zipfile; print(zipfile.ZipFile(sys.argv[1]).read('xl/worksheets/sheet1.xml'))"_s,
                 workbook});
    unzip.waitForFinished();
    return QString::fromUtf8(unzip.readAllStandardOutput());
}

}

class TestStationReports : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AgreesOnTheIncomeInAllFormats();
    void OffersTheSpreadsheetAtItsSite();
    void ListsTheStationsRequests();
    void ListsWhatAPatientGot();
    void FollowsTheStockOfALocation();
    void ListsTheCatalogues();
};

void TestStationReports::AgreesOnTheIncomeInAllFormats()
{
    Hospital hospital;
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM BILLING..tbBillDailyBill WHERE StationID IS NULL"_s), u"0"_s);
    AddCharges(hospital);
    Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
    frmPatientList census(station);
    const QString revocation
        = u"03/02/2020 11:59:59 PM S2 2600029 %1 NEBULIZATION -1"_s.arg(ShortName(hospital, Trial::OnOxygen));
    CheckRange(census, u"mnuYOFDetailedOld"_s,
               {revocation + u" -120.00 Subtotal 3 390.00 X-ray"_s, u"Total 4 1,860.50"_s});
    CheckRange(census, u"mnuYOFSummaryOld"_s, {u"Nursing Services 3 3 390.00 X-ray 1 1 1,470.50 Total 4 4 1,860.50"_s});

    station.settings.IsShowAmount = false;
    CheckRange(census, u"mnuYOFDetailedNew"_s,
               {u"101 INSERTION 1 150.00 102 NEBULIZATION 2 240.00 Subtotal 3 390.00"_s, u"Total 4 1,860.50"_s});
    CheckRange(census, u"mnuYOFSummaryNew"_s, {u"03/01/2020 2 4 1,830.50 03/02/2020 2 0 30.00 Total 4 4 1,860.50"_s});
    CheckRange(census, u"mnuYOFDetailedOld"_s, {revocation + u" Subtotal 3 X-ray"_s}, {u"Amount"_s, u".50"_s});
    CheckRange(census, u"mnuYOFSummaryOld"_s, {u"Nursing Services 3 3 X-ray 1 1"_s}, {u"Amount"_s, u".50"_s});
}

void TestStationReports::OffersTheSpreadsheetAtItsSite()
{
    Hospital hospital;
    hospital.SetSite(Site::TYV);
    AddCharges(hospital);
    Station &station = hospital.Station(u"3W"_s, u"HEAD1"_s);
    frmPatientList census(station);
    const QString question = u"Do you want to export the file into excel format?"_s;
    const QTemporaryDir folder;
    const auto exported = [&](const QString &entry, const QString &kind) {
        AnswerRange(first, last);
        ExpectMessage(question);
        WhenAsked<QFileDialog>([&](QWidget &dialog) {
            Type(dialog, u"fileNameEdit"_s, folder.filePath(kind));
            Press(dialog, Qt::Key_Return);
        });
        ExpectMessage(u"Successfully exported report: Nurse Station Income %1 - 03/01/2020 - 03/02/2020"_s.arg(kind));
        PickReport(census, entry);
        return SheetOf(folder.filePath(kind + u".xlsx"_s));
    };
    const QString lines = exported(u"mnuYOFDetailedOld"_s, u"Detailed"_s);
    QVERIFY2(lines.contains(uR"(<c r="G4"><v>-1</v>)"_s) && lines.contains(u"<v>1470.5</v>"_s), qPrintable(lines));
    QVERIFY(lines.contains(uR"(<c r="C5" t="s">)"_s));    // the slip "0071" is no number
    station.settings.IsShowAmount = false;
    const QString sums = exported(u"mnuYOFSummaryOld"_s, u"Summary"_s);
    QVERIFY2(sums.contains(uR"(<c r="C2"><v>3</v>)"_s) && !sums.contains(u"1470.5"_s), qPrintable(sums));

    ExpectMessage(question, Answer::No);
    CheckRange(census, u"mnuYOFSummaryOld"_s, {});
    AnswerRange(first, last);
    ExpectMessage(question);
    WhenAsked<QFileDialog>([](QWidget &dialog) { dialog.close(); });
    ExpectReport({u"X-ray 1 1"_s});
    PickReport(census, u"mnuYOFSummaryOld"_s);

    CheckRange(census, u"mnuYOFSummaryNew"_s, {});
    CheckRange(census, u"Income Report (Monthly)"_s, {});
    RequestStatusPage chart(station, hospital.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    chart.Load();
    AnswerRange(first, last);
    ExpectReport({u"X-ray 1 1"_s});
    ChooseReport(chart, u"Income Report (Summary)"_s);
}

void TestStationReports::ListsTheStationsRequests()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, Description, Quantity, StationID, "
        "RecordStatus, AMPickUp, SpecimenID, RequestDate, RequestBy, ProcessDate, ProcessBy) VALUES "
        "('2600029', 'LB', 'CR', 'CREATININE', 1, '3W', '', '1', '2', '2020-02-29 21:00', 'NURSE1', NULL, NULL), "
        "('2600029', 'LB', 'CA', 'CALCIUM', 1, '3W', 'X', '1', '2', '2020-02-29 05:00', 'NURSE1', '2020-02-29 07:00', 'DEPT'), "
        "('2600029', 'XR', 'SK', 'SKULL', 1, '3W', 'X', '0', '', '2020-02-29 22:00', 'NURSE1', '2020-03-01 07:00', 'NURSE2'), "
        "('2600029', 'LB', 'NA', 'SODIUM', 2, '3W', 'X', '0', '', '2020-03-01 08:00', 'NURSE1', '2020-03-02 09:00', 'NURSE2'), "
        "('2600028', 'LB', 'NA', 'Sodium', 3, '3W', '', '1', '2', '2020-03-02 23:30', 'NURSE2', NULL, NULL), "
        "('2600028', 'XR', 'HA', 'HAND', 1, '3W', 'X', '1', '', '2020-03-02 23:40', 'NURSE2', '2020-03-03 01:00', 'DEPT'), "
        "('2600029', 'LB', 'K', 'POTASSIUM', 1, '3W', 'R', '1', '2', '2020-03-02 10:00', 'NURSE1', '2020-03-02 10:30', 'DEPT'), "
        "('2600029', 'LB', 'ST', 'STRAY', 1, '4E', 'X', '0', '2', '2020-03-02 10:00', 'NURSE1', '2020-03-02 11:00', 'DEPT'), "
        "('2600029', 'LB', 'BR', 'BROUGHT', 1, '4E', '', '1', '2', '2020-03-02 10:00', 'NURSE1', NULL, NULL), "
        "('2600043', 'LB', 'AW', 'AWAY', 1, '4E', '', '1', '2', '2020-03-02 10:00', 'NURSE1', NULL, NULL)"_s);
    Station &station = hospital.Station();
    frmPatientList census(station);
    const QString onOxygen = ShortName(hospital, Trial::OnOxygen);
    CheckRange(census, u"Requests and Orders"_s,
               {onOxygen
                    + u" 2600029, room 307 Laboratory SODIUM 2 03/01/2020 08:00:00 AM Cruz, Maria Processed 03/02/2020 "
                      "09:00:00 AM Laboratory POTASSIUM 1 03/02/2020 10:00:00 AM Cruz, Maria Revoked"_s,
                u"Aguilar, Jose Pending"_s, u"All requests: 4"_s},
               {u"SKULL"_s});
    CheckRange(
        census, u"Processed Requests by Date"_s,
        {u"X-ray 307 %1 2600029 SKULL 1 02/29/2020 10:00:00 PM 03/01/2020 07:00:00 AM Aguilar, Jose"_s.arg(onOxygen),
         u"SODIUM 2"_s, u"All requests: 2"_s});
    CheckRange(census, u"Department Summary"_s,
               {u"Laboratory NA SODIUM 2 5 Subtotal 2 5 X-ray HA HAND 1 1 Subtotal 1 1 Total 3 6"_s});
    CheckRange(census, u"Laboratory AM Pick-ups"_s,
               {u"CREATININE Serum 02/29/2020 09:00:00 PM Pending"_s,
                u"307 %1 2600029 BROUGHT Serum"_s.arg(onOxygen),    // sent from the station that he came from
                u"312 %1 2600028 Sodium Serum"_s.arg(ShortName(hospital, Trial::DropletIsolation)),
                u"All requests: 3"_s},
               {u"CALCIUM"_s, u"AWAY"_s});
    const QDate tomorrow = station.database.Now().date().addDays(1);
    AnswerRange(tomorrow, tomorrow);
    ExpectReport({u"3 West Medical · "_s + DateText(tomorrow)});
    PickReport(census, u"Laboratory AM Pick-ups"_s);

    hospital.SetSite(Site::QRHC);
    RequestStatusPage chart(station, hospital.Patient(Trial::DropletIsolation), ChartPage::Editable, nullptr);
    chart.Load();
    ExpectReport({u"Laboratory Sodium 3 03/02/2020 11:30:00 PM Aguilar, Jose Pending"_s,
                  u"X-ray HAND 1 03/02/2020 11:40:00 PM Aguilar, Jose Processed 03/03/2020 01:00:00 AM DEPT"_s},
                 {u"SKULL"_s});
    ChooseReport(chart, u"Requests and Orders"_s);
    AnswerRange(first, last);
    ExpectReport({u"SKULL 1"_s, u"All requests: 2"_s}, {u"HAND"_s});
    ChooseReport(chart, u"Processed Requests"_s);

    ClickRow(census, u"mshPxList"_s, CensusRow(census, Trial::DropletIsolation));
    ExpectReport({u"X-ray HAND 1 03/02/2020 11:40:00 PM Aguilar, Jose 03/03/2020 01:00:00 AM DEPT"_s},
                 {u"SODIUM 3"_s, u"SKULL"_s});
    PickReport(census, u"Processed Requests"_s);
}

void TestStationReports::ListsWhatAPatientGot()
{
    Hospital hospital;
    Station &station = hospital.Station();
    RequestStatusPage chart(station, hospital.Patient(Trial::WithIssuedItems), ChartPage::Editable, nullptr);
    chart.Load();
    ExpectReport({u"PH83001 Issued DEPT 6 1,290.00"_s, u"CM2901 Returned Aguilar, Jose -2 -430.00 Net 4 860.00"_s},
                 {u"SYRINGE"_s});
    ChooseReport(chart, u"Posted Medicines"_s);
    ExpectReport({u"Net 10 100.00 Net total 20 450.00"_s}, {u"CEFUROXIME"_s});
    ChooseReport(chart, u"Posted Supplies"_s);
    station.settings.IsShowAmount = false;
    ExpectReport({u"Net 10 Net total 20 Printed"_s}, {u"Amount"_s, u".00"_s});
    ChooseReport(chart, u"Posted Supplies"_s);

    // Some hospitals give numbers as text, and more kinds than two
    hospital.Inside().Define(
        u"CREATE PROCEDURE Drug_ListPostedDrugs @IDNum varchar(10), @Mode int, @Item varchar(10), @Reference varchar(20) "
        "AS SELECT GETDATE() AS A, 'S1' AS B, 'DEPT' AS C, 'SALINE' AS D, '1053' AS E, 'ISSUED' AS F, "
        "'1,250' AS G, '2,500.00' AS H UNION ALL SELECT GETDATE(), 'S1', 'DEPT', 'SALINE', '1053', 'ADJUSTED', '50', '100'"_s,
        u"INVENTORY"_s);
    ExpectReport({u"Net 1200"_s}, {u"Amount"_s});
    ChooseReport(chart, u"Posted Medicines"_s);
}

void TestStationReports::FollowsTheStockOfALocation()
{
    Hospital hospital;
    hospital.SetSite(Site::XJ);
    hospital.Inside().Query(
        u"INSERT INTO INVENTORY..tbInvStockcard (HospNum, IDNum, RoomID, ItemID, LocationID, Kind, TransDate, RefNum, "
        "CreditMemoNum, Quantity, Amount) VALUES "
        "('410029', '2600029', '307', '2027', '31', '', '2020-03-01 08:00', 'S1', NULL, 9, 0), "
        "('410029', '2600029', '307', '2027', '31', 'D', '2020-03-01 09:00', 'S1', NULL, -1, 0), "
        "('410029', '2600029', '410', '2027', '31', 'C', '2020-03-02 23:00', 'S1', 'CM7', 2, 0), "
        "('410029', '2600029', '307', '2028', '31', '', '2020-03-01 08:00', 'STRAY', NULL, 5, 0), "
        "('410029', '2600029', '410', '2027', '31', '', '2020-03-01 08:00', 'STRAY', NULL, 20, 0), "
        "('410029', '2600029', '307', '2027', '21', '', '2020-03-01 08:00', 'STRAY', NULL, 100, 0), "
        "('410029', '2600029', '307', '2027', '31', '', '2020-03-03 00:00', 'STRAY', NULL, 100, 0), "
        "('410029', '2500029B', '', '2027', '31', '', '2020-03-01 10:00', 'VISIT', NULL, 4, 0); "
        "INSERT INTO BILLING..tbBillDailyBill (IDNum, RevenueID, ItemID, RefNum, TransDate, Amount, StationID) VALUES "
        "('2500029B', 'CS', '2027', 'VISIT', '2020-03-01 10:00', 0, '3W'); "
        "UPDATE INVENTORY..tbInvent SET OnHand = 17 WHERE LocationID = '31' AND ItemID = '2027'"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE InventoryMonitoring @a varchar(20), @b varchar(20), @c varchar(20) "
        "AS UPDATE STATION..tbNurse_ReportList SET ReportName = @a + ' ' + @b + ' ' + @c WHERE ReportType = 0"_s,
        u"STATION"_s);
    frmPatientList census(hospital.Station());
    AnswerPicker(u"SUPPLIES"_s);
    AnswerPicker(u"UNDERPAD"_s);
    CheckRange(
        census, u"mnuDrugConsumption"_s,
        {u"UNDERPAD PIECE (2027) Location: Ward Supplies"_s,
         u"03/02/2020 11:00:00 PM CM7 2600029 %1 -2 Net quantity 10"_s.arg(ShortName(hospital, Trial::OnOxygen))});

    AnswerPicker(u"SUPPLIES"_s);
    AnswerRange(first, last);
    ExpectReport({u"Ward Supplies"_s, u"2027 UNDERPAD PIECE 33 3 30 17 2028 URINE BAG PIECE 5 0 5 40"_s});
    PickReport(census, u"mnuInventoryMonitoring"_s);
    QCOMPARE(ListedName(hospital, ReportType::DietList), u"31 03/01/2020 03/02/2020"_s);

    ExpectReport({u"Ward Medicines Code"_s, u"Ward Supplies Code"_s, u"2027 UNDERPAD PIECE 17"_s}, {u"Pharmacy"_s});
    PickReport(census, u"mnuInventoryStockMonitoring"_s);
}

void TestStationReports::ListsTheCatalogues()
{
    Hospital hospital;
    hospital.SetSite(Site::YOF);
    frmPatientList census(hospital.Station());
    ExpectReport({u"LIST OF ACTIVE DOCTORS"_s, u"Surgery D002 Basilio, Carmina Santos D014 Nieto, Rosario Santos"_s},
                 {u"Wenceslao"_s});
    PickReport(census, u"mnuActiveDoctors"_s);
    ExpectReport({u"LIST OF INACTIVE DOCTORS"_s, u"Surgery D091 Wenceslao, Teodoro Lim"_s}, {u"Basilio"_s});
    PickReport(census, u"mnuInactive"_s);
    ExpectReport({u"102 NEBULIZATION"_s, u"HGB HEMOGLOBIN"_s, u"2027 UNDERPAD"_s, u"1032 LOSARTAN"_s},
                 {u"STEAM INHALATION"_s, u"RANITIDINE"_s});
    PickReport(census, u"mnuProcedureSupplies"_s);
}

QTEST_MAIN(TestStationReports)
#include "TestStationReports.moc"
