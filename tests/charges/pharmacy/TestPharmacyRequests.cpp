#include "AtCommit.h"
#include "FailOn.h"
#include "Requesting.h"
#include "SignAs.h"
#include "charges/pharmacy/PharmacyGates.h"
#include "charges/pharmacy/frmCSREntry.h"
#include "charges/pharmacy/frmPHEntry.h"
#include "charges/pharmacy/frmPharmacyRequest.h"
#include "charges/pharmacy/frmRequestReprint.h"
#include "chart/frmFinal.h"
#include "data/DepartmentCodes.h"
#include "platform/text/Formats.h"
#include "startup/frmSupervisorAccessCode.h"
#include "window/frmReportViewer.h"

namespace {

// What this test has sent: the trial's own requests name no doctor
QStringList Sent(Hospital &hospital, const QString &columns)
{
    return StoredRows(
        hospital,
        u"SELECT %1 FROM STATION..tbNurseCommunicationFile WHERE DoctorName IS NOT NULL ORDER BY RequestNum"_s.arg(
            columns));
}

void Send(QWidget &window, const QStringList &paper = {}, const QStringList &absent = {})
{
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    ExpectReport(paper, absent);
    Click(window, saveButton);
}

}

class TestPharmacyRequests : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void FromTheKeysToTheBill();
    void TenSuppliesWithoutTheMouse();
    void SentOnceOrNotAtAll();
    void WhatStopsASave();
    void WhatWasIssuedMeanwhileIsRepeatedOnlyKnowingly();
    void WhatHappenedWhileSheSignedCounts_data();
    void WhatHappenedWhileSheSignedCounts();
    void Gates();
    void AnApprovalServesOneWindow();
    void SuppliesUnderAnApproval();
    void CreditLimit();
    void AntimicrobialNotice();
    void AGenericGetsTheNoticeOfItsBrands();
    void Reprint();
};

void TestPharmacyRequests::FromTheKeysToTheBill()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const QString moment = DateTimeText(hospital.Inside().Now());
    hospital.SetClock(*ParseDateTime(moment));
    frmFinal chart(hospital.Station(), patient, nullptr);
    WhenAsked<frmPharmacyRequest>([&](QWidget &menu) {
        WhenAsked<frmPHEntry>([&](QWidget &window) {
            QVERIFY(NamedPatient(window).contains(patient.name));
            TypeKeys(window, u"1024\nbid\n5\nafter meal's\ny\n1013\ntid\n\nstat\n"_s);
            hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '302' WHERE IDNum = '2600017'"_s);
            Send(window,
                 {u"PHARMACY REQUEST FORM - ORIGINAL COPY"_s, patient.name, u"302"_s, moment, patient.account,
                  u"(NURSE2)"_s, u"1024 ATORVASTATIN 40 MG BID 5 STAT, AFTER MEALS 1013 MEROPENEM 1 G TID 3 STAT"_s},
                 {u"STAT, STAT"_s});
        });
        Click(menu, u"cmdRequest_1"_s);
    });
    Click(chart, u"cmdMenu_2"_s);

    QCOMPARE(
        Sent(hospital, u"ItemID, Description, Dosage, Quantity, Amount, Remarks, Stat"_s),
        QStringList({u"1024|ATORVASTATIN 40 MG|BID|5|150|AFTER MEALS|Y"_s, u"1013|MEROPENEM 1 G|TID|3|4350|STAT|Y"_s}));
    QCOMPARE(
        Sent(
            hospital,
            u"HospNum, IDNum, PatientType, RevenueID, DoctorID, DoctorName, RequestBy, StationID, ByGeneric, SpecimenID"_s),
        QStringList(2, u"410017|2600017|I|PH|D001|Alvarado, Renato|NURSE2|3W|0|0"_s));
    QCOMPARE(StoredRows(hospital,
                        u"SELECT IDNum, ItemID, Quantity, Amount, UserID FROM STATION..tbNurseLogBook "
                        "WHERE TransDate = CONVERT(datetime, ?, 101) AND RevenueID = 'PH' ORDER BY RequestNum"_s,
                        moment),
             QStringList({u"2600017|1024|5|150|NURSE2"_s, u"2600017|1013|3|4350|NURSE2"_s}));

    // Meanwhile the meropenem has gone elsewhere
    hospital.Inside().Query(u"UPDATE INVENTORY..tbInvent SET OnHand = 2 WHERE ItemID = '1013'"_s);
    LetDepartmentsWork(hospital);
    LetDepartmentsWork(hospital);
    QCOMPARE(Sent(hospital, u"RecordStatus"_s), QStringList({u"X"_s, u"R"_s}));
    const QStringList requests = Sent(hospital, u"RequestNum"_s);
    for (const QString &table : {u"INVENTORY..tbInvStockcard"_s, u"BILLING..tbBillDailyBill"_s}) {
        QCOMPARE(StoredRows(
                     hospital,
                     u"SELECT IDNum, ItemID, Quantity, Amount, RefNum FROM %1 WHERE RequestNum IN (?, ?)"_s.arg(table),
                     requests[0], requests[1]),
                 QStringList{u"2600017|1024|5|150|PH"_s + requests[0]});
    }
    QCOMPARE(
        StoredRows(hospital, u"SELECT OnHand FROM INVENTORY..tbInvent WHERE ItemID = '1024' AND LocationID = '20'"_s),
        QStringList{u"495"_s});
    for (int times = 0; times < 2; ++times)
        hospital.Inside().Call(u"STATION..sp_Nurse_InsertMedicines_Into_tbNursePatientMedicines"_s, patient.admission);
    QCOMPARE(StoredRows(
                 hospital,
                 u"SELECT RequestNum, Dosage, Quantity FROM STATION..tbNursePatientMedicines WHERE ItemID = '1024'"_s),
             QStringList{requests[0] + u"|BID|5"_s});
}

void TestPharmacyRequests::TenSuppliesWithoutTheMouse()
{
    Hospital hospital;
    frmFinal chart(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    QStringList expected;
    WhenAsked<frmCSREntry>([&](QWidget &window) {
        for (int line = 1; line <= 10; ++line) {
            TypeKeys(window, u"%1\n%2\n\n\n"_s.arg(2000 + line).arg(line));
            expected.append(u"CS|%1|%2||0"_s.arg(2000 + line).arg(line));
        }
        AnswerDoctor();
        SignAs(u"NURSE2"_s);
        ExpectReport({u"CENTRAL SUPPLIES REQUEST FORM"_s, u"2010 GAUZE 4 X 4, STERILE 10"_s}, {u"Frequency"_s});
        TypeKeys(window, u"\t\n"_s);
    });
    Press(chart, Qt::Key_F7);
    QCOMPARE(Sent(hospital, u"RevenueID, ItemID, Quantity, Dosage, ByGeneric"_s), expected);
    QCOMPARE(expected.size(), 10);
}

void TestPharmacyRequests::SentOnceOrNotAtAll()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.PrintPHCSRequest = false;
    frmPHEntry window(station, hospital.Patient(Trial::CashBasis), Approval{u"HEAD1"_s, u"Allowed "_s}, nullptr);
    TypeKeys(window, u"1005\ntid\n\n\n1032\nod\n\n\n"_s);
    ProveSave(hospital, window, [&] {
        AcceptProposedDoctor();
        SignAs(u"NURSE2"_s);
        Click(window, saveButton);
    });
    QCOMPARE(Sent(hospital, u"ItemID"_s), QStringList({u"1005"_s, u"1032"_s}));
    QVERIFY(!window.isVisible());
}

void TestPharmacyRequests::WhatStopsASave()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE INVENTORY..tbInvMaster SET GenericID = ? WHERE ItemID = '1032'"_s,
                            Item::Regulated);    // a generic may have the code of another medicine
    frmPHEntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), {}, nullptr);
    ExpectMessage(u"Please enter medicines to request."_s);
    Click(window, saveButton);
    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    TypeKeys(window, Item::Regulated + u"\nod\n\n\n\n1005"_s);
    ExpectMessage(u"1005 is not accepted yet."_s);
    Click(window, saveButton);
    Press(window, Qt::Key_Escape);

    WhenAsked<frmRequestingDoctor>(Dismiss);
    Click(window, saveButton);
    AnswerDoctor(u"D004"_s);
    ExpectMessage(u"regulated drug MORPHINE 10 MG because S2 License Number of Dr. Delgado, Patricia was not found."_s);
    Click(window, saveButton);
    AnswerDoctor();
    WhenAsked<frmTransaction_UserValidation>(Dismiss);
    ExpectMessage(u"Do you want to save and send the request(s)?"_s, Answer::No);
    Click(window, saveButton);

    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RequestDate) "
                            "VALUES (?, 'PH', '1021', GETDATE())"_s,
                            Trial::Ordinary);
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"Nothing was sent because of MORPHINE 10 MG."_s);
    Click(window, saveButton);
    hospital.Inside().Query(
        u"UPDATE STATION..tbClearedDepartments SET IDNum = ? WHERE RevenueID = 'PH' AND IDNum = ?"_s, Trial::Ordinary,
        Trial::ClearedByPharmacy);
    ExpectMessage(u"already cleared by (Pharmacy Department)"_s);
    Click(window, saveButton);

    QCOMPARE(Sent(hospital, u"ItemID"_s), QStringList());
    QCOMPARE(Rows(window), QStringList({u"1021|MORPHINE 10 MG|OD|1|135.00||N"_s, {}}));
}

void TestPharmacyRequests::WhatWasIssuedMeanwhileIsRepeatedOnlyKnowingly()
{
    Hospital hospital;
    frmPHEntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), {}, nullptr);
    TypeKeys(window, u"1032\nod\n"_s);
    ProcessElsewhere(hospital, Dept::Pharmacy, u"1032"_s);
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"LOSARTAN 50 MG.\n\nA request for this item was processed today at "_s);
    Click(window, saveButton);
    QCOMPARE(Sent(hospital, u"ItemID"_s), QStringList());

    ClickCell(window, entryGrid, 0, ItemEntry::Code);
    ExpectMessage(u"Do you wish to repeat it?"_s);
    TypeKeys(window, u"1032\nod\n"_s);
    Send(window);
    QCOMPARE(Sent(hospital, u"ItemID"_s), QStringList{u"1032"_s});
}

void TestPharmacyRequests::WhatHappenedWhileSheSignedCounts_data()
{
    QTest::addColumn<bool>("isSupply");
    QTest::addColumn<QString>("change");
    QTest::addColumn<QString>("message");
    QTest::newRow("account closed") << false << closeAccounts << "account has already been closed";
    QTest::newRow("final notice") << true << sendFinalNotices << "Final discharge order was already sent";
    QTest::newRow("moved") << true << moveElsewhere
                           << "Patient was transferred to room 401  -4E.\n\nNothing was saved.";
    QTest::newRow("cash basis") << false << u"UPDATE PATIENT_DATA..tbPatient SET OkeyPH = 0"_s
                                << "( Pharmacy Charges )";
    QTest::newRow("supplies on cash basis")
        << true << u"UPDATE PATIENT_DATA..tbPatient SET OkeyCS = 0"_s << "(Central Supply Charges)";
    QTest::newRow("another request under the limit")
        << false
        << u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, Amount, RequestDate) "
           "VALUES ('2600017', 'PH', '1032', 1000000, GETDATE())"_s
        << "Pharmacy credit limit for this patient is not enough";
}

void TestPharmacyRequests::WhatHappenedWhileSheSignedCounts()
{
    QFETCH(bool, isSupply);
    QFETCH(QString, change);
    QFETCH(QString, message);
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.UsePHCreditLimit = message.contains(u"credit limit");
    station.settings.PHCreditLimit = 500'000;
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const auto window = isSupply ? std::unique_ptr<QWidget>(new frmCSREntry(station, patient, {}, nullptr))
                                 : std::unique_ptr<QWidget>(new frmPHEntry(station, patient, {}, nullptr));
    TypeKeys(*window, isSupply ? u"2024\n2\n"_s : u"1005\ntid\n"_s);
    const QStringList entered = Rows(*window);
    ChangeAtCommit(hospital, change);
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    ExpectMessage(message);
    Click(*window, saveButton);
    QCOMPARE(Sent(hospital, u"ItemID"_s), QStringList());
    QCOMPARE(Rows(*window), entered);
}

void TestPharmacyRequests::Gates()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const auto refuses = [&](auto gate, const QString &admission, const QString &text) {
        ExpectMessage(text);
        return !gate(station, nullptr, hospital.Patient(admission));
    };
    QVERIFY(refuses(RequestMedicines, Trial::Billed, u"already been closed"_s));
    QVERIFY(refuses(RequestMedicines, Trial::ClearedByPharmacy, u"(Pharmacy Department). \nIf"_s));
    QVERIFY(refuses(RequestMedicines, Trial::CashBasis, u"( Pharmacy Charges )"_s));    // and offers no bypass
    QVERIFY(refuses(RequestSupplies, Trial::ClearedByCentralSupply, u"please notify the Billing department"_s));

    Station &student = hospital.Station(u"3W"_s, u"STUDENT1"_s);
    const Patient ordinary = hospital.Patient(Trial::Ordinary);
    for (const QString &department : {Dept::Pharmacy, Dept::CentralSupply}) {
        frmPharmacyRequest menu(student, ordinary, department, nullptr);
        ExpectMessage(department == Dept::Pharmacy ? u"right to Request Medicines."_s
                                                   : u"right to request from Central Supplies."_s);
        Click(menu, u"cmdRequest_1"_s);
    }

    frmPharmacyRequest pharmacy(station, hospital.Patient(Trial::ClearedByPharmacy), Dept::Pharmacy, nullptr);
    ExpectMessage(u"(Pharmacy Department). If"_s);
    Click(pharmacy, u"cmdRequest_1"_s);
    QVERIFY(pharmacy.isVisible());
    pharmacy.close();

    frmPharmacyRequest supplies(station, hospital.Patient(Trial::CashBasisForSupplies), Dept::CentralSupply, nullptr);
    QVERIFY(Find(supplies, u"cmdRequest_4"_s)->isHidden());
    ExpectMessage(u"(Central Supply Charges)"_s);
    ExpectMessage(u"You can bypass"_s, Answer::No);
    Click(supplies, u"cmdRequest_1"_s);
    QVERIFY(!supplies.isVisible());
}

void TestPharmacyRequests::AnApprovalServesOneWindow()
{
    Hospital hospital;
    Station &station = hospital.Station();
    ExpectMessage(u"( Pharmacy Charges )"_s);
    ExpectMessage(u"You can by pass"_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s, u"SEPSIS"_s));
    WhenAsked<frmPHEntry>([](QWidget &window) {
        TypeKeys(window, u"1005\ntid\n\n\n"_s);
        QCOMPARE(Grid(window).CurrentRow(), 1);
        Send(window);
    });
    QVERIFY(RequestMedicinesFromMenu(station, nullptr, hospital.Patient(Trial::CashBasis)));
    WhenAsked<frmPHEntry>([](QWidget &window) {
        TypeKeys(window, u"1005\ntid\n"_s);
        Send(window);
    });
    QVERIFY(RequestMedicines(station, nullptr, hospital.Patient(Trial::Ordinary)));

    QCOMPARE(Sent(hospital, u"IDNum, Stat"_s), QStringList({u"2600018|Y"_s, u"2600017|N"_s}));
    const QStringList notes = StoredRows(hospital, u"SELECT * FROM BILLING..tbBillAdjustInfo WHERE RevenueID = 'PH'"_s);
    QCOMPARE(notes.size(), 1);
    for (const QString &value :
         {Trial::CashBasis, u"|HEAD1|"_s, u"|25.5|"_s, u"|3|"_s, Sent(hospital, u"RequestNum"_s).first(),
          u"Allowed Note: By pass Cash Basis Condition For STAT Request. SEPSIS"_s})
        QVERIFY2(notes.first().contains(value), qPrintable(notes.first()));
}

void TestPharmacyRequests::SuppliesUnderAnApproval()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::CashBasisForSupplies);
    Station &station = hospital.Station();
    frmFinal chart(station, patient, nullptr);
    hospital.Inside().Query(u"UPDATE STATION..tbNursing_Settings SET PrintPHCSRequest = 0"_s);    // since the login
    ExpectMessage(u"(Central Supply Charges)"_s);
    ExpectMessage(u"You can bypass"_s);
    WhenAsked<frmSupervisorAccessCode>(LogInAs(u"HEAD1"_s, u"BLEEDING"_s));
    WhenAsked<frmCSREntry>([](QWidget &window) {
        TypeKeys(window, Item::Supply + u"\n4\nbedside\n"_s);
        AnswerDoctor();
        SignAs(u"NURSE2"_s);
        Click(window, saveButton);
    });
    Press(chart, Qt::Key_F7);
    QCOMPARE(Sent(hospital, u"IDNum, ItemID, Quantity, Amount, Remarks, Stat"_s),
             QStringList{u"2600110|2024|4|40|BEDSIDE|Y"_s});
    QCOMPARE(
        StoredRows(hospital,
                   u"SELECT IDNum, ItemID, Amount, Refnum FROM BILLING..tbBillAdjustInfo WHERE RevenueID = 'CS'"_s),
        QStringList{u"2600110|2024|40|"_s + Sent(hospital, u"RequestNum"_s).value(0)});

    station.settings.PrintPHCSRequest = true;
    WhenAsked<frmPharmacyRequest>([&](QWidget &menu) {
        WhenAsked<frmRequestReprint>([&](QWidget &window) {
            ClickRow(window, u"mshPerTransaction"_s, 0);
            SignAs(u"NURSE2"_s);
            ExpectReport(
                {u"CENTRAL SUPPLIES REQUEST FORM - DUPLICATE COPY"_s, patient.name, u"2024 SYRINGE 5 ML 4 BEDSIDE"_s},
                {u"Frequency"_s});
            Click(window, u"cmdPrint"_s);
            Click(window, u"cmdClose"_s);
        });
        Click(menu, u"cmdRequest_5"_s);
    });
    Click(chart, u"cmdMenu_3"_s);
}

void TestPharmacyRequests::CreditLimit()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::CashBasis);
    const int charged
        = qRound(hospital.Inside().Call(u"STATION..GetTotalPHCharges_Requests"_s, patient.admission).First().Number(0));
    hospital.Set(u"UsePHCreditLimit"_s, u"1"_s);
    hospital.Set(u"PHCreditLimit"_s, QString::number(charged + 20));
    Station &station = hospital.Station();
    station.ReloadSettings();

    // The limit takes the place of the cash basis, and Save counts the list too
    const QString overLimit = u"Pharmacy credit limit for this patient is not enough"_s;
    WhenAsked<frmPHEntry>([&](QWidget &window) {
        TypeKeys(window, u"1005\ntid\n"_s);
        ExpectMessage(overLimit);
        Click(window, saveButton);
        ClickCell(window, entryGrid, 0, ItemEntry::Quantity);
        TypeKeys(window, u"2\n"_s);
        Send(window);
    });
    QVERIFY(RequestMedicines(station, nullptr, patient));

    station.settings.PHCreditLimit = charged + 10;
    ExpectMessage(overLimit);
    QVERIFY(!RequestMedicines(station, nullptr, patient));
    hospital.Inside().Query(
        u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, Amount) VALUES (?, GETDATE(), 'PC', -17)"_s,
        patient.admission);    // the amoxicillin came back
    WhenAsked<frmPHEntry>(Dismiss);
    QVERIFY(RequestMedicines(station, nullptr, patient));
    FailOn(station, u"GetTotalPHCharges"_s);
    ExpectMessage(u"The server is busy."_s);
    WhenAsked<frmPHEntry>(Dismiss);
    QVERIFY(RequestMedicines(station, nullptr, patient));

    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient2 SET isHMO = 1 WHERE IDNum = ?"_s, patient.admission);
    ExpectMessage(u"( Pharmacy Charges )"_s);
    QVERIFY(!RequestMedicines(station, nullptr, patient));
}

void TestPharmacyRequests::AntimicrobialNotice()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.PrintPHCSRequest = false;
    for (const QString &item : {u"1005"_s, u"1009"_s}) {
        hospital.Inside().Query(
            u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, RequestDate) "
            "VALUES (?, 'PH', ?, 'X', DATEADD(day, -5, GETDATE()))"_s,
            Trial::Ordinary, item);
    }
    frmPHEntry window(station, hospital.Patient(Trial::Ordinary), {}, nullptr);
    TypeKeys(window, u"1032\nod\n\n\n\n1005\ntid\n\n\n\n1009\nbid\n"_s);

    // The check of the first line fails; the second notice is printed, the third only seen
    int checks = 0;
    station.database.watch = [&](const QString &statement) {
        if (statement.contains(u"CheckItemAntibiotic") && ++checks == 1)
            throw DatabaseError(DatabaseError::Statement, u"No answer."_s);
    };
    Printer printer;
    AnswerDoctor();
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"The requests were sent."_s);
    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        CheckPaper(PaperText(viewer), {u"Amoxicillin (Amoxicillin)"_s});
        Click(viewer, u"cmdPrint"_s);
        viewer.close();
    });
    ExpectReport({u"Cefuroxime (Cefuroxime)"_s});
    Click(window, saveButton);
    QVERIFY(!window.isVisible());

    const QStringList requests = Sent(hospital, u"RequestNum"_s);
    QCOMPARE(StoredRows(hospital,
                        u"SELECT RequestNum, ABPrintedBy FROM STATION..tbNurseLogBook WHERE ABPrintDate IS NOT NULL"_s),
             QStringList{requests[1] + u"|NURSE2"_s});
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tb6thDayABPrintLog WHERE IDNum = ?"_s, Trial::Ordinary),
             u"0"_s);
    const QString log = StoredRows(hospital, u"SELECT * FROM STATION..tbStationLogs"_s).join(u'\n');
    QVERIFY(log.contains(u"PRINT ANTIBIOTIC:"_s + requests[1]) && log.contains(u"PRINT ANTIBIOTIC:"_s + requests[2]));
}

void TestPharmacyRequests::AGenericGetsTheNoticeOfItsBrands()
{
    Hospital hospital;
    Station &station = hospital.Station();
    station.settings.PrintPHCSRequest = false;
    station.settings.Bygeneric = true;
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, RequestDate) "
        "VALUES (?, 'PH', '1005', 'X', DATEADD(day, -5, GETDATE()))"_s,
        Trial::Ordinary);
    const auto requestFor = [&](const QString &admission, const QString &notice, const QString &generic = u"7001"_s) {
        frmPHEntry window(station, hospital.Patient(admission), {}, nullptr);
        TypeKeys(window, generic + u"\ntid\n"_s);
        AnswerDoctor();
        SignAs();
        if (!notice.isEmpty())
            ExpectReport({notice});
        Click(window, saveButton);
    };
    requestFor(Trial::Ordinary, u"Amoxicillin (Amoxicillin)"_s);

    // Another hospital knows the generic itself
    hospital.Inside().Define(
        u"CREATE PROCEDURE CheckItemAntibiotic @ItemID varchar(10) AS SELECT @ItemID AS ItemID WHERE @ItemID IN ('7001', '7011')"_s,
        u"STATION"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE CheckOn6thDay @Mode varchar(1), @IDNum varchar(10), @RequestNum varchar(12), @ItemID varchar(10) "
        "AS SELECT 'Amoxicillin' AS GenericName, GETDATE() AS Day1"_s,
        u"STATION"_s);
    requestFor(Trial::WithResults, u"(Amoxicillin)"_s);

    // But an antibiotic's code is not meant by the generic ibuprofen that has the same
    hospital.Inside().Query(
        u"INSERT INTO INVENTORY..tbInvMaster (ItemID, ItemName, GenericID) VALUES ('7011', 'AMOXIL', '7002')"_s);
    requestFor(Trial::Senior, {}, u"7011"_s);
}

void TestPharmacyRequests::Reprint()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    QStringList moments;
    for (const QString &keys : {u"1005\ntid\n\nfirst\n\n1017\nod\n"_s, u"1032\nod\n"_s}) {
        hospital.SetClock(hospital.Inside().Now().addSecs(10));
        moments.append(DateTimeText(hospital.Inside().Now()));
        frmPHEntry entry(station, patient, {}, nullptr);
        TypeKeys(entry, keys);
        Send(entry);
    }
    frmRequestReprint window(station, patient, Dept::Pharmacy, nullptr);
    const QString select = u"Please select request transaction to reprint."_s;
    ExpectMessage(select);
    Click(window, u"cmdPrint"_s);

    ClickRow(window, u"mshPerTransaction"_s, 1);
    const QString nurse = Find<ListGrid>(window, u"mshPerTransaction"_s).Text(1, TransactionColumn::Nurse);
    for (int times = 0; times < 2; ++times) {
        SignAs(u"HEAD1"_s);
        ExpectReport({u"DUPLICATE COPY"_s, moments[0] + u" by "_s + nurse, u"(HEAD1)"_s,
                      u"1005 AMOXICILLIN 500 MG TID 3 FIRST 1017 IBUPROFEN 400 MG OD 1"_s},
                     {u"LOSARTAN"_s});
        Click(window, u"cmdPrint"_s);
    }

    FailOn(station, u"GetRequestByRevenueID"_s);
    ExpectMessage(u"The server is busy."_s);
    ClickRow(window, u"mshPerTransaction"_s, 0);
    ExpectMessage(select);
    Click(window, u"cmdPrint"_s);
}

QTEST_MAIN(TestPharmacyRequests)
#include "TestPharmacyRequests.moc"
