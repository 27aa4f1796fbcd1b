#include "ListRows.h"
#include "SignAs.h"
#include "Stored.h"
#include "TrialItems.h"
#include "charges/pharmacy/MedicineChecks.h"
#include "charges/pharmacy/RequestLine.h"
#include "charges/pharmacy/TranscriptionNotes.h"
#include "charges/posting/PostedCharges.h"
#include "charges/returns/Issued.h"
#include "charges/returns/frmListPosted.h"
#include "chart/frmFinal.h"
#include "components/Drugs.h"
#include "data/Locks.h"
#include "discharge/order/StoredOrder.h"
#include "meds/Medicines.h"
#include "nursing/NursesNotes.h"
#include "nursing/PatientProfile.h"
#include "nursing/VitalSigns.h"
#include "nursing/codeblue/CodeBlue.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "orders/requests/PTRequests.h"
#include "orders/requests/frmPTRequestEntry.h"

#include <QTest>

#include <sqlite3.h>

// What the tables of another hospital hold, or how: names that lack a part, codes with blanks behind them, dates as
// text.
class TestOtherTables : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ANameMayLackItsFirstPart();
    void ACodeMayEndInBlanks();
    void AUserMayHaveManyStations();
    void TheRoomClassRatesMayBeMissing();
    void TheReviewOfSystemsMayBeMissing();
    void AnAdmissionMayHaveTwoProfiles();
    void ACodeMayBeWrittenSmall();
    void AChargeSlipMayHaveFifteenCharacters();
    void AMomentMayBeAText();
    void TheCutOffMayBeATimeAlone();
    void AnUnreadableMomentIsEnteredAgain();
    void AMomentMayBeKeptToTheMinute();
    void AnAmountMayBeAText();
    void ADepartmentMayHaveThreeLetters();
    void AMedicineMayLackItsRequest();
    void ATranscriptionMayShareItsNumber();
    void AReadingsPartMayBeNull();
    void TwoLotsAreOneMedicine();
    void AnOlderNoticeStaysRevoked();
    void ARequestMayHaveAStateOfTheHospitalsOwn();
    void ThePostedItemsKeepTheHospitalsColumns();
    void ASumOverNothingIsNoAmount();
    void AChartOpensWithoutItsSideQuestions();
};

namespace {

// In the embedded hospital's own file, whose SQL is SQLite's
void Change(Hospital &hospital, const QString &statement)
{
    sqlite3 *file = nullptr;
    sqlite3_open(hospital.File().toUtf8().constData(), &file);
    sqlite3_create_collation(file, "TSQL", SQLITE_UTF8, nullptr, [](auto...) { return 0; });    // which its texts have
    char *error = nullptr;
    sqlite3_exec(file, statement.toUtf8().constData(), nullptr, nullptr, &error);
    QVERIFY2(!error, error);
    sqlite3_close(file);
}

// As a smalldatetime does. The embedded hospital has no such type, so its file rounds by itself.
void KeepToTheMinute(Hospital &hospital, const QString &table, const QString &column)
{
    QString rounding = u"CREATE TRIGGER [%1 %2] AFTER INSERT ON [%1] BEGIN UPDATE [%1] SET %2 = "
                       "strftime('%Y-%m-%d %H:%M:00.000', %2, '+30 seconds') WHERE rowid = new.rowid; END"_s;
    Change(hospital, rounding.replace(u"%1"_s, table).replace(u"%2"_s, column));
}

void ListCodeBluesWithDate(Hospital &hospital, const QString &date)
{
    hospital.Inside().Define(u"CREATE PROCEDURE LoadCodeBlueLogs @IDNum varchar(10) AS "
                             "SELECT StationID, RoomID, %1 AS EventDate, Remarks, UserID, DateLogged, SequenceNo "
                             "FROM STATION..tbNurseCodeBlue WHERE IDNum = @IDNum ORDER BY SequenceNo"_s.arg(date),
                             u"STATION"_s);
}

}

void TestOtherTables::ANameMayLackItsFirstPart()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbMaster SET FirstName = NULL"_s);
    const QDateTime now = hospital.Inside().Now(), start = now.addYears(-1);
    const Result lists[] = {
        database.Call(u"STATION..Quorvin_GetStays"_s, u"3W", u"", start, now),
        database.Call(u"STATION..Quorvin_GetEvents"_s, u"CODEBLUE", u"", start, now),
        database.Call(u"STATION..Quorvin_GetPendingRequests"_s, u""),
        database.Call(u"STATION..Quorvin_GetPatientsToDischarge"_s, u"3W", false),
    };
    for (const Result &list : lists) {
        QVERIFY(!list.IsEmpty());
        for (const Row &row : list)
            QVERIFY2(row.Text(u"Patient").contains(u','), qPrintable(list.Columns().join(u' ')));
    }
}

void TestOtherTables::ACodeMayEndInBlanks()
{
    Hospital hospital;
    hospital.Inside().Query(u"UPDATE BUILD_FILE..tbCoStation SET StationID = StationID + '  '"_s);
    QCOMPARE(hospital.Station().database.Call(u"STATION..Quorvin_GetStations"_s, u"3W|4E").Count(), 2);
}

void TestOtherTables::AUserMayHaveManyStations()
{
    Hospital hospital;
    const QString stations = u"UNIT10|"_s.repeated(40) + u"3W|4E"_s;
    QCOMPARE(hospital.Station().database.Call(u"STATION..Quorvin_GetStations"_s, stations).Count(), 2);
}

void TestOtherTables::TheRoomClassRatesMayBeMissing()
{
    Hospital hospital;
    Change(hospital, u"DROP TABLE [INVENTORY..tbInvRoomClassRate]"_s);
    QVERIFY(SearchDrug(hospital.Station(), Trial::Item::Medicine));
}

void TestOtherTables::TheReviewOfSystemsMayBeMissing()
{
    Hospital hospital;
    Change(hospital, u"ALTER TABLE [STATION..tbNurseProfile] DROP COLUMN OtherReview"_s);
    const PatientProfile profile = ReadPatientProfile(hospital.Station(), Trial::Ordinary);
    QVERIFY(!profile.codes[u"chkAllergy"_s].isEmpty());
    Change(hospital,
           u"ALTER TABLE [PATIENT_DATA..tbMasterAllergies] DROP COLUMN Others"_s);    // but no allergy goes unseen
    QVERIFY_THROWS_EXCEPTION(DatabaseError, ReadPatientProfile(hospital.Station(), Trial::Ordinary));
}

// The hospital number was corrected, and the next save has added a row under the new one
void TestOtherTables::AnAdmissionMayHaveTwoProfiles()
{
    Hospital hospital;
    Change(hospital,
           u"ALTER TABLE [STATION..tbNurseProfile] RENAME COLUMN IDNum TO RowID; "
           "ALTER TABLE [STATION..tbNurseProfile] ADD IDNum varchar(10)"_s);
    hospital.Inside().Query(
        u"UPDATE STATION..tbNurseProfile SET IDNum = RowID, HospNum = '400001'; "
        "INSERT INTO STATION..tbNurseProfile (RowID, IDNum, HospNum, PEskin) VALUES ('NEW', ?, ?, 'SINCE')"_s,
        Trial::Ordinary, hospital.Patient(Trial::Ordinary).hospitalNumber);
    QCOMPARE(ReadPatientProfile(hospital.Station(), Trial::Ordinary).texts[u"txtSkin"], u"SINCE"_s);
}

// A server takes "rd" for "RD"
void TestOtherTables::ACodeMayBeWrittenSmall()
{
    Hospital hospital;
    hospital.Set(u"RegulatedDrugsClassID"_s, u"rd"_s);
    QVERIFY(IsRegulatedDrug(hospital.Station(), {.code = Trial::Item::Regulated}));
    QVERIFY(!IsRegulatedDrug(hospital.Station(), {.code = Trial::Item::Medicine}));
}

void TestOtherTables::AChargeSlipMayHaveFifteenCharacters()
{
    Hospital hospital;
    const QString slip = u"LB2026-00060084"_s;
    hospital.Inside().Query(u"UPDATE LABORATORY..tbLabLogBook SET Reference = ? WHERE IDNum = ?"_s, slip,
                            Trial::WithResults);
    QVERIFY(!hospital.Station()
                 .database.Call(u"STATION..Quorvin_GetLabResults"_s, Trial::WithResults, slip, u"")
                 .IsEmpty());
}

void TestOtherTables::AMomentMayBeAText()
{
    Hospital hospital;
    ListCodeBluesWithDate(hospital, u"CONVERT(varchar(30), EventDate)"_s);
    const QString moment = u"SELECT CONVERT(varchar(16), EventDate, 120), Remarks FROM STATION..tbNurseCodeBlue "
                           "WHERE SequenceNo = 1"_s;
    const QString before = Stored(hospital, moment).section(u'|', 0, 0);
    frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Expired), nullptr);
    ClickRow(log, u"grdCodeBlue"_s, 0);
    Click(log, u"cmdEdit"_s);
    Type(log, u"txtRemarks"_s, u"REVIVED"_s);
    SignAs();
    ExpectMessage(u"Successfully updated record."_s);
    Click(log, u"cmdSave"_s);
    QCOMPARE(Stored(hospital, moment), before + u"|REVIVED"_s);
}

void TestOtherTables::TheCutOffMayBeATimeAlone()
{
    Hospital hospital;
    Change(hospital, u"ALTER TABLE [PATIENT_DATA..tbHospitalInfo] DROP COLUMN CutoffClearanceTime"_s);
    Change(hospital,
           u"ALTER TABLE [PATIENT_DATA..tbHospitalInfo] ADD CutoffClearanceTime varchar(8) DEFAULT '5:00 PM'"_s);
    QCOMPARE(hospital.Station().settings.CutoffClearanceTime.time(), QTime(17, 0));
}

void TestOtherTables::AnUnreadableMomentIsEnteredAgain()
{
    Hospital hospital;
    ListCodeBluesWithDate(hospital, u"CONVERT(varchar(30), EventDate, 104)"_s);
    const QString moment = u"SELECT EventDate FROM STATION..tbNurseCodeBlue WHERE SequenceNo = 1"_s;
    const QString before = Stored(hospital, moment);
    frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Expired), nullptr);
    ClickRow(log, u"grdCodeBlue"_s, 0);
    Click(log, u"cmdEdit"_s);
    Type(log, u"txtRemarks"_s, u"REVIVED"_s);
    ExpectMessage(u"cannot be read. Please enter it again."_s);
    Click(log, u"cmdSave"_s);
    QCOMPARE(Stored(hospital, moment), before);

    Type(log, u"dtpDate"_s, u"11/17/2026"_s);
    Type(log, u"dtpTime"_s, u"10:15 AM"_s);
    SignAs();
    ExpectMessage(u"Successfully updated record."_s);
    Click(log, u"cmdSave"_s);
    QCOMPARE(Stored(hospital, moment), u"11/17/2026 10:15:00 AM"_s);
}

// The receipt of a posting finds it all the same
void TestOtherTables::AMomentMayBeKeptToTheMinute()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const QString admission = Trial::WithResults, user = u"NURSE1"_s;
    const std::pair<QString, QString> columns[]
        = {{u"STATION..tbNurseCodeBlue"_s, u"EventDate"_s},
           {u"STATION..tbNurseVitalSigns"_s, u"TRANSDATE"_s},
           {u"STATION..tbNurseNotes"_s, u"Transdate"_s},
           {u"STATION..tbNurse_AdministeredMedicines"_s, u"AdministeredDate"_s}};
    for (const auto &[table, column] : columns)
        KeepToTheMinute(hospital, table, column);
    const auto medicine = [&] {
        const QList<Medicine> all = GetMedicines(station, admission);
        return *std::ranges::find_if(all, [](const Medicine &each) { return each.Remaining() >= 1; });
    };

    for (const int second : {0, 10, 30, 50}) {
        const QDateTime moment(QDate(2026, 11, 17), QTime(9, second, second));
        const std::function<Receipt()> postings[] = {
            [&] { return AddCodeBlue(station, admission, {.attended = moment}, user).receipt; },
            [&] {
                return AddVitalSigns(station, admission, {moment, u"120/80"_s, u"37"_s, u"18"_s, u"80"_s, u"98"_s, 1},
                                     user);
            },
            [&] {
                return AddNursesNote(station, admission, {moment, u"6AM-2PM"_s, u"ASLEEP"_s}, user);
            },
            [&] {
                return RecordDose(station, admission, medicine(), {0.1, moment, {}, {}}, user);
            },
        };
        for (const auto &post : postings) {
            Transaction change(station.database);
            LockAdmission(station, admission);
            const Receipt receipt = post();
            const Result found = receipt.isCall ? station.database.CallWith(receipt.statement, receipt.values)
                                                : station.database.QueryWith(receipt.statement, receipt.values);
            QVERIFY2(found.Count() == 1, qPrintable(receipt.statement));
            change.Commit();
        }
    }
}

void TestOtherTables::AnAmountMayBeAText()
{
    Hospital hospital;
    for (const QString &column : {u"CurrentAmount"_s, u"AmountAdministered"_s}) {
        Change(hospital, u"ALTER TABLE [STATION..tbAdvMedicineQty] DROP COLUMN "_s + column);
        Change(hospital, u"ALTER TABLE [STATION..tbAdvMedicineQty] ADD %1 varchar(12)"_s.arg(column));
    }
    Station &station = hospital.Station();
    const QString admission = Trial::WithResults;
    const QList<Medicine> all = GetMedicines(station, admission);
    const Medicine medicine = *std::ranges::find_if(all, [](const Medicine &each) { return each.Remaining() >= 1; });
    const AdvancedEntry entry{{u"IU"_s, {}, 5'000'000}, 1'250'000, GetMedicineLeft(station, admission, medicine)};
    Transaction change(station.database);
    RecordDose(station, admission, medicine, {entry.Quantity(), hospital.Inside().Now(), {}, {}, entry}, u"NURSE1"_s);
    change.Commit();
    QCOMPARE(GetMedicineLeft(station, admission, medicine).amounts.value_or(Amounts()).current, 3'750'000.);
}

// Or it would charge what another department has under that code
void TestOtherTables::ADepartmentMayHaveThreeLetters()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    QVERIFY(!database.Call(u"STATION..Quorvin_GetOtherRevenue"_s, u"OX"_s, u"203"_s).IsEmpty());
    QVERIFY(database.Call(u"STATION..Quorvin_GetOtherRevenue"_s, u"OXY"_s, u"203"_s).IsEmpty());
    QVERIFY(database.Call(u"STATION..Quorvin_FindExams"_s, u"OXY"_s, true, u"203"_s).IsEmpty());
}

// Such lines cannot be told apart by the procedure that corrects one, not even those of two patients
void TestOtherTables::AMedicineMayLackItsRequest()
{
    Hospital hospital;
    Station &station = hospital.Station();
    GetMedicines(station, Trial::WithResults);
    hospital.Inside().Query(u"UPDATE STATION..tbNursePatientMedicines SET RequestNum = 0"_s);
    const Medicine medicine = GetMedicines(station, Trial::WithResults).first();
    QVERIFY_THROWS_EXCEPTION(Refused, CorrectMedicine(station, medicine, u"NURSE1"_s));
}

// With the other medicines of its save. The pharmacy has processed one of them.
void TestOtherTables::ATranscriptionMayShareItsNumber()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE sp_Nurse_TranscriptionStatus @IDNum varchar(10) AS SELECT 1, '', ItemID, Description, "
        "AssessNum, Amount, Status FROM STATION..tbNurseTranscription WHERE IDNum = @IDNum ORDER BY ItemID"_s,
        u"STATION"_s);
    hospital.Inside().Query(u"INSERT INTO STATION..tbNurseTranscription (IDNum, AssessNum, ItemID, Status) "
                            "VALUES (?, 'AS1', '1015', 'OR 12'), (?, 'AS1', '1032', 'PENDING')"_s,
                            Trial::Ordinary, Trial::Ordinary);
    Station &station = hospital.Station();
    RevokeTranscriptionNote(station, Trial::Ordinary, ListTranscriptionNotes(station, Trial::Ordinary)[1]);
    QCOMPARE(hospital.Value(u"SELECT Status FROM STATION..tbNurseTranscription WHERE ItemID = '1032'"_s), u"REVOKED"_s);
}

void TestOtherTables::AReadingsPartMayBeNull()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    const auto findings = [&] {
        int values = 0;
        for (const Row &reading :
             hospital.Inside().Query(u"SELECT RevenueID, FileNum, RequestNum FROM STATION..tbReading "
                                     "WHERE RevenueID IN ('NE', 'PA')"_s)) {
            const Result found = reading.Text(0) == u"NE"
                ? database.Call(u"STATION..Quorvin_GetNeurologyFindings"_s, reading.Text(1), Trial::WithResults)
                : database.Call(u"STATION..Quorvin_GetPulmonaryFindings"_s, reading.Text(2));
            for (const Row &row : found)
                values += !row.IsNull(u"Value");
        }
        return values;
    };
    const int before = findings();
    QVERIFY(before > 0);
    hospital.Inside().Query(u"UPDATE STATION..tbReadingValue SET Part = NULL WHERE Part = ''"_s);
    QCOMPARE(findings(), before);
}

void TestOtherTables::TwoLotsAreOneMedicine()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    const auto lines = [&] {
        QStringList found;
        for (const Row &row : database.Call(u"STATION..Quorvin_GetMedicationSheet"_s, Trial::WithResults)) {
            if (!found.contains(row.Text(u"Line")))
                found.append(row.Text(u"Line"));
        }
        return found.size();
    };
    const auto before = lines();
    hospital.Inside().Query(
        u"INSERT INTO INVENTORY..tbInvStockcard (IDNum, ItemID, LocationID, TransDate, RequestNum, Quantity, Amount) "
        "SELECT TOP 1 IDNum, ItemID, '20', GETDATE(), RequestNum, 1, 1 FROM STATION..tbNursePatientMedicines WHERE IDNum = ?"_s,
        Trial::WithResults);
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNursePatientMedicines (SequenceNumber, RequestNum, IDNum, ItemID, Description, Dosage, Quantity) "
        "SELECT TOP 1 (SELECT MAX(SequenceNumber) FROM INVENTORY..tbInvStockcard), RequestNum, IDNum, ItemID, "
        "Description + ' LOT B', NULL, 1 FROM STATION..tbNursePatientMedicines WHERE IDNum = ?"_s,
        Trial::WithResults);
    QCOMPARE(lines(), before);
}

void TestOtherTables::AnOlderNoticeStaysRevoked()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseDischargeNotice (IDNum, RecordStatus, TransDate, Remarks) VALUES "
        "(?, 'R', '20261101', 'FEVER'), (?, 'S', '20261117', 'WELL')"_s,
        Trial::Ordinary, Trial::Ordinary);
    Station &station = hospital.Station();
    Transaction change(station.database);
    LockAdmission(station, Trial::Ordinary);
    WriteDischargeOrder(station, Trial::Ordinary, {.remarks = u"GOES HOME"_s}, OrderStep::Send, u"NURSE1"_s);
    change.Commit();
    QCOMPARE(StoredRows(hospital,
                        u"SELECT RecordStatus, Remarks FROM STATION..tbNurseDischargeNotice WHERE IDNum = ? "
                        "ORDER BY TransNum"_s,
                        Trial::Ordinary),
             (QStringList{u"R|FEVER"_s, u"F|GOES HOME"_s}));
}

void TestOtherTables::ARequestMayHaveAStateOfTheHospitalsOwn()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNursePTRequestLink (IDNum, Remarks, Status) VALUES (?, 'GAIT', 'A')"_s,
        Trial::Ordinary);
    frmPTRequestEntry window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    ClickRow(window, u"mshflexList"_s, 0);
    SignAs();
    ExpectMessage(u"Item was successfully canceled."_s);
    Click(window, u"cmdRevoke"_s);
    QCOMPARE(Stored(hospital, u"SELECT Status FROM STATION..tbNursePTRequestLink WHERE Remarks = 'GAIT'"_s), u"C"_s);
}

void TestOtherTables::ThePostedItemsKeepTheHospitalsColumns()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE Drug_ListPostedDrugs @IDNum varchar(10), @Mode int, @Item varchar(10), @Reference varchar(20) "
        "AS SELECT TransDate, CreditMemoNum AS Reference, UserID AS IssuedBy, 'A' AS Name, ItemID, "
        "'Returned' AS Kind, Quantity, Amount, 'LOT 7' AS Lot, CreditMemoNum AS Memo FROM INVENTORY..tbInvStockcard "
        "WHERE IDNum = @IDNum AND CreditMemoNum IS NOT NULL"_s,
        u"INVENTORY"_s);
    frmListPosted window(hospital.Station(), ReturnScope::Ward(hospital.Patient(Trial::WithIssuedItems), false),
                         nullptr);
    QVERIFY2(Titles(Find<ListGrid>(window, u"flexMSHList"_s)).endsWith(u"|Amount|Lot|Memo"),
             qPrintable(Titles(Find<ListGrid>(window, u"flexMSHList"_s))));
    ClickRow(window, u"flexMSHList"_s, 0);
    QVERIFY(Find(window, u"cmdPrint"_s)->isEnabled());
}

// Else an unknown charge could not be revoked, and an unknown item would come back for nothing
void TestOtherTables::ASumOverNothingIsNoAmount()
{
    Hospital hospital;
    const QString sum = u" AS SELECT SUM(Amount) AS Amount FROM BILLING..tbBillDailyBill WHERE RefNum = 'NONE'"_s;
    hospital.Inside().Define(u"CREATE PROCEDURE sp_VerifyNurse_Charges @IDNum varchar(10), @ItemID varchar(10), "
                             "@RefNum varchar(20), @RevenueID varchar(2)"_s
                                 + sum,
                             u"STATION"_s);
    hospital.Inside().Define(
        u"CREATE PROCEDURE Pharma_GetActualAmount @RefNum varchar(20), @ItemID varchar(10)"_s + sum, u"INVENTORY"_s);
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::OnOxygen);
    const PostedCharge charge = ListCharges(station, patient).first();
    QVERIFY(!IsChargeRevoked(station, patient, charge));
    QVERIFY(!GetActualAmount(station, charge.slip, charge.line.code));

    Transaction change(station.database);
    RevokeCharge(station, patient, ChargeMode::Ward, charge, {u"NURSE1"_s, {}, {}});
    QVERIFY(IsChargeRevoked(station, patient, charge));    // or it would be credited once more
}

// Radiology's database is down, and so is the insurer's
void TestOtherTables::AChartOpensWithoutItsSideQuestions()
{
    Hospital hospital;
    hospital.Set(u"EnableNurseHMORate"_s, u"1"_s);
    Station &station = hospital.Station();
    station.settings.UsePHCreditLimit = true;
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"Radiology_CheckIfHMO") || statement.contains(u"ADMTypeMembership"))
            throw DatabaseError(DatabaseError::Statement, u"The server is busy."_s);
    };
    frmFinal chart(station, hospital.Patient(Trial::Ordinary), nullptr);
    chart.show();
    QVERIFY(TextOf(chart, u"lblPhilhealth_1"_s).contains(u"not known"));
    QVERIFY(Find(chart, u"ctrMenu1"_s)->isVisible());
}

QTEST_MAIN(TestOtherTables)
#include "TestOtherTables.moc"
