#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "Stored.h"
#include "TrialItems.h"
#include "app/TrialHospital.h"
#include "census/alerts/AlertBar.h"
#include "census/frmPatientList.h"
#include "charges/assessment/Assessments.h"
#include "charges/pharmacy/SendRequests.h"
#include "charges/returns/CreditMemo.h"
#include "components/LogBook.h"
#include "data/DepartmentCodes.h"
#include "discharge/order/StoredOrder.h"
#include "discharge/social/Referrals.h"
#include "discharge/transfer/Transfer.h"
#include "discharge/transfer/frmProcessNotification.h"
#include "meds/Medicines.h"
#include "orders/Departments.h"
#include "orders/requests/PTRequests.h"
#include "orders/schedules/Cathlab.h"
#include "orders/schedules/Hemodialysis.h"
#include "orders/schedules/Operations.h"

#include <QTest>

#include <sqlite3.h>

// The hospital that ships with the program: it answers whatever a nurse sends, and is sound whenever it is made.
class TestTrialHospital : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AnswersWithinMinutes_data();
    void AnswersWithinMinutes();
    void WhatWasExaminedIsOnTheBillOnce();
    void BillStockCardAndMedicationSheetAgree();
    void AnotherStationAnswersATransfer_data();
    void AnotherStationAnswersATransfer();
    void NothingIsDatedAheadOrBeforeItsAdmission_data();
    void NothingIsDatedAheadOrBeforeItsAdmission();
};

namespace {

const QString nurse = u"NURSE1"_s;

using Send = std::function<void(Station &, const Patient &)>;

// Where what was sent is stored, and what holds for it once it is answered
struct Awaited {
    QString table;
    QString isAnswered;
};

struct Errand {
    Send send;
    Awaited awaited;
};

Send Request(const LogBookLine &line)
{
    return [line](Station &station, const Patient &patient) { LogBook(station, patient, {}, nurse).Append(line); };
}

Send WholeCatalogue(const Department &department)
{
    return [department](Station &station, const Patient &patient) {
        for (const CatalogueExam &exam : ReadCatalogue(station, department))
            Request({exam.department, exam.code, exam.description})(station, patient);
    };
}

QList<RequestLine> TwoOf(const QString &item, bool isByGeneric = false)
{
    return {{.code = item, .description = u"ITEM"_s, .isByGeneric = isByGeneric, .quantity = 2}};
}

Send FromStock(const QString &department, const QList<RequestLine> &lines)
{
    return [=](Station &station, const Patient &patient) {
        SendRequests(station, patient, department, lines, {}, nurse, {});
    };
}

Send ReturnOne(bool isSupply, const QString &slip, const QString &item)
{
    return [=](Station &station, const Patient &patient) {
        const ReturnLine line{.slip = slip, .code = item, .unitAmount = Money::FromDouble(10), .quantity = 1};
        PostCreditMemo(station, ReturnScope::Ward(patient, isSupply), {{line}, nurse, {}, {}, true});
    };
}

Send Assess(NumberFor paper, const QVariantList &further)
{
    return [=](Station &station, const Patient &patient) {
        ChargeLine line{.department = Dept::Laboratory, .code = u"CBC"_s, .price = Money::FromDouble(280)};
        line.SetQuantity(1);
        SaveAssessment(station, patient,
                       {{line}, paper, DrawNumber(station, paper), nurse, [=](const ChargeLine &) { return further; }});
    };
}

void SendDischargeOrder(Station &station, const Patient &patient)
{
    WriteDischargeOrder(station, patient.admission, {.diagnosis = u"PNEUMONIA"_s}, OrderStep::Send, nurse);
}

// One that is processed and billed, and has its result in that table if one is named
Awaited Processed(const QString &results = {})
{
    QString isAnswered = u"RecordStatus = 'X' AND RequestNum IN (SELECT b.RequestNum FROM BILLING..tbBillDailyBill b "
                         "WHERE b.RequestNum IS NOT NULL)"_s;
    if (!results.isEmpty())
        isAnswered
            += u" AND CONVERT(varchar(12), RequestNum) IN (SELECT CONVERT(varchar(12), r.RequestNum) FROM %1 r)"_s.arg(
                results);
    return {u"STATION..tbNurseCommunicationFile"_s, isAnswered};
}

void Add(const char *name, const Errand &errand)
{
    QTest::newRow(name) << errand;
}

void AddExaminations()
{
    const auto add = [](const char *name, const Department &department, const QString &results) {
        Add(name, {WholeCatalogue(department), Processed(results)});
    };
    const QString readings = u"STATION..tbReading"_s;
    add("laboratory", Laboratory(), u"LABORATORY..tbLabLogBook"_s);
    add("x-ray", Xray(), u"RADIOLOGY..tbXRResult"_s);
    add("ultrasound", Ultrasound(), u"RADIOLOGY..tbUlResult"_s);
    add("CT scan", OtherDepartment(Dept::CtScan), u"RADIOLOGY..tbCTResult"_s);
    add("heart station", OtherDepartment(Dept::HeartStation), u"CARDIO..tbHrtLogBook"_s);
    add("nuclear medicine", OtherDepartment(Dept::NuclearMedicine), readings);
    add("physical therapy", OtherDepartment(Dept::PhysicalTherapy), readings);
    add("pulmonary", OtherDepartment(Dept::Pulmonary), readings);
    add("neurology", OtherDepartment(Dept::Neurology), readings);
    Add("MRI",
        {Request({Dept::MagneticResonanceImaging, u"BRPL"_s, u"BRAIN"_s}), Processed(u"RADIOLOGY..tbMRIResult"_s)});
    Add("women's centre",
        {Request({Dept::WomensCentre, u"MAMB"_s, u"MAMMOGRAPHY"_s}), Processed(u"RADIOLOGY..tbobulresult"_s)});
    Add("morning pick-up",
        {Request(
             {.department = Dept::Laboratory, .item = u"CBC"_s, .description = u"BLOOD COUNT"_s, .isAmPickUp = true}),
         Processed(u"LABORATORY..tbLabLogBook"_s)});

    // The chart shows no results of these
    add("audiometry", OtherDepartment(Dept::Audiometry), {});
    Add("endoscopy", {Request({u"EN"_s, u"EGD"_s, u"GASTROSCOPY"_s}), Processed()});
    Add("ear care", {Request({Dept::EarCare, u"402"_s, u"OTOSCOPY"_s}), Processed()});
    Add("eye care", {Request({Dept::EyeCare, u"501"_s, u"REFRACTION"_s}), Processed()});
}

void AddSchedules()
{
    const QDate day(2030, 1, 15);
    const QTime start(9, 0);
    const auto operation = [=](Station &station, const Patient &patient) {
        OperationRequest request;
        request.procedure = u"APPENDECTOMY"_s;
        request.day = day;
        request.start = start;
        SaveOperationRequest(station, patient, request, nurse);
    };
    const auto catheterisation = [=](Station &station, const Patient &patient) {
        SaveCathlabRequest(station, {patient.admission, {day, start}, u"ANGIOGRAM"_s, {}}, nurse);
    };
    const auto dialysis = [=](Station &station, const Patient &patient) {
        HemodialysisRequest request;
        request.day = day;
        request.start = start;
        SaveHemodialysisRequest(station, patient, request, nurse);
    };
    const auto rehabilitation = [](Station &station, const Patient &patient) {
        SavePTRequest(station, patient.admission, {}, u"GAIT TRAINING"_s, nurse);
    };
    Add("operation", {operation, {u"SCHEDULE..tbORScheduleDetails"_s, u"RecordStatus = 'C' AND RoomName <> ''"_s}});
    Add("catheterisation", {catheterisation, {u"SCHEDULE..tbCLSchedule"_s, u"RecordStatus = 'C'"_s}});
    Add("dialysis", {dialysis, {u"HEMODIALYSIS..tbHemo_Communication"_s, u"RecordStatus = 'X'"_s}});
    Add("rehabilitation", {rehabilitation, {u"STATION..tbNursePTRequestLink"_s, u"Status = 'X'"_s}});
}

void AddMedicinesAndSupplies()
{
    namespace Item = Trial::Item;
    Add("medicine", {FromStock(Dept::Pharmacy, TwoOf(Item::Medicine)), Processed()});
    Add("generic", {FromStock(Dept::Pharmacy, TwoOf(Item::Generic, true)), Processed()});
    Add("supply", {FromStock(Dept::CentralSupply, TwoOf(Item::Supply)), Processed()});
    Add("out of stock",
        {FromStock(Dept::Pharmacy, TwoOf(Item::OutOfStock)),
         {u"STATION..tbNurseCommunicationFile"_s, u"RecordStatus = 'R' AND RevokeReason = 'Not enough stock'"_s}});

    const auto takeHome = [](Station &station, const Patient &patient) {
        SendHomeMeds(station, patient, TwoOf(Item::Medicine), {}, nurse);
    };
    const Awaited issuedForHome{u"STATION..TBNURSEHOMEMEDS"_s, u"RECORDSTATUS = 'X'"_s};
    Add("to take home", {takeHome, issuedForHome});
    const auto atDischarge = [](Station &station, const Patient &patient) {
        QList<RequestLine> lines = TwoOf(Item::Medicine);
        lines.first().remarks = u"RELEASE AT DISCHARGE"_s;
        SendHomeMeds(station, patient, lines, {}, nurse);
        SendDischargeOrder(station, patient);
    };
    Add("to be released at discharge", {atDischarge, issuedForHome});

    const auto transcribe
        = [](Station &station, const Patient &patient) { SendTranscription(station, patient, TwoOf(Item::Medicine)); };
    Add("transcription", {transcribe, {u"STATION..tbNurseTranscription"_s, u"Status LIKE 'OR%'"_s}});

    const Awaited takenBack{u"INVENTORY..tbPharmaCommunication"_s, u"RecordStatus = 'X'"_s};
    Add("returned medicine", {ReturnOne(false, u"PH83003"_s, Item::OtherMedicine), takenBack});
    Add("returned supply", {ReturnOne(true, u"CS83002"_s, Item::Supply), takenBack});
}

void AddOffices()
{
    const Awaited paidAndGiven{u"BILLING..tbCashAssessment"_s, u"RecordStatus = 'G' AND ORNum <> ''"_s};
    Add("cash assessment", {Assess(NumberFor::CashAssessment, {u"N"_s}), paidAndGiven});
    Add("clinical assessment", {Assess(NumberFor::ClinicalAssessment, {u""_s, u"1"_s}), paidAndGiven});

    const auto refer = [](Station &station, const Patient &patient) {
        station.database.Query(u"UPDATE PATIENT_DATA..tbPatient2 SET PatientClass = 'S' WHERE IDNum = ?"_s,
                               patient.admission);
        SaveReferral(station, patient, {}, nurse);
    };
    Add("referral", {refer, {u"STATION..tbNurseMSSReferral"_s, u"Status IN ('I', 'C', 'D')"_s}});

    const auto transfer = [](Station &station, const Patient &patient) {
        station.settings.DisableRoomTransferNotice = true;
        TransferRoom(station, patient, u"410"_s, nurse);
    };
    Add("transfer through admitting",
        {transfer,
         {u"STATION..tbRoomTransferRequest"_s,
          u"RecordStatus = 'C' AND IDNum IN (SELECT p.IDNum FROM PATIENT_DATA..tbPatient p WHERE p.RoomID = '410')"_s}});

    Add("discharge order",
        {SendDischargeOrder,
         {u"STATION..tbNurseDischargeNotice"_s,
          u"RecordStatus = 'P' AND IDNum IN (SELECT s.IDNum FROM BILLING..tbBillClaimSlip s) "
          "AND IDNum IN (SELECT b.IDNum FROM BILLING..tbBillDailyBill b GROUP BY b.IDNum HAVING SUM(b.Amount) = 0)"_s}});
}

struct DateColumn {
    QString table, name;
    bool isOfAdmission;    // its table has the admission number
};

QList<DateColumn> DateColumns(const QString &file)
{
    QList<DateColumn> columns;
    const auto take = [](void *list, int, char **values, char **) {
        static_cast<QList<DateColumn> *>(list)->append(
            {QString::fromUtf8(values[0]), QString::fromUtf8(values[1]), *values[2] == '1'});
        return 0;
    };
    sqlite3 *connection = nullptr;
    sqlite3_open(file.toUtf8().constData(), &connection);
    sqlite3_exec(connection,
                 "SELECT t.name, c.name, EXISTS (SELECT 1 FROM pragma_table_info(t.name) WHERE name LIKE 'IDNum') "
                 "FROM sqlite_master t, pragma_table_info(t.name) c WHERE t.type = 'table' AND c.type = 'datetime'",
                 take, &columns, nullptr);
    sqlite3_close(connection);
    return columns;
}

}

Q_DECLARE_METATYPE(Errand)

// A diet and a unit dose hold as soon as they are posted: nobody waits for an answer to them
void TestTrialHospital::AnswersWithinMinutes_data()
{
    QTest::addColumn<Errand>("errand");
    AddExaminations();
    AddSchedules();
    AddMedicinesAndSupplies();
    AddOffices();
}

void TestTrialHospital::AnswersWithinMinutes()
{
    QFETCH(Errand, errand);
    Hospital hospital;
    Station &station = hospital.Station();
    const QString admission = Trial::WithIssuedItems;
    const auto count = [&](const QString &condition) {
        const QString sql = u"SELECT COUNT(*) FROM %1 WHERE IDNum = ? AND %2"_s.arg(errand.awaited.table, condition);
        return hospital.Row(sql, admission).Integer(0);
    };
    const auto stored = [&] { return count(u"1 = 1"_s); };
    const auto answered = [&] { return count(errand.awaited.isAnswered); };
    const int storedBefore = stored(), answeredBefore = answered();

    const Patient patient = hospital.Patient(admission);
    Transaction posting(station.database);
    errand.send(station, patient);
    posting.Commit();
    const int sent = stored() - storedBefore;
    QVERIFY(sent > 0);
    QCOMPARE(answered(), answeredBefore);

    for (int minute = 0; minute < 15 && answered() < answeredBefore + sent; ++minute) {
        hospital.SetClock(hospital.Inside().Now().addSecs(61));
        hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    }
    QCOMPARE(answered(), answeredBefore + sent);
}

void TestTrialHospital::WhatWasExaminedIsOnTheBillOnce()
{
    Hospital hospital;
    QCOMPARE(
        StoredRows(hospital,
                   u"SELECT c.IDNum, c.ItemID FROM STATION..tbNurseCommunicationFile c "
                   "INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = c.IDNum "
                   "WHERE p.DcrDate IS NULL AND c.ResultDate IS NOT NULL "
                   "AND (SELECT COUNT(*) FROM BILLING..tbBillDailyBill b WHERE b.RequestNum = c.RequestNum) <> 1"_s),
        QStringList());

    // What was still pending costs the same
    for (int hour = 0; hour < 2; ++hour) {
        hospital.SetClock(hospital.Inside().Now().addSecs(3600));
        hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    }
    QCOMPARE(StoredRows(hospital,
                        u"SELECT DISTINCT r.RoomClassID, b.Amount FROM BILLING..tbBillDailyBill b "
                        "INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = b.IDNum "
                        "INNER JOIN BUILD_FILE..tbCoRoom r ON r.RoomID = p.RoomID "
                        "WHERE b.RevenueID = 'LB' AND b.ItemID = 'CBC' ORDER BY r.RoomClassID"_s),
             (QStringList{u"A|280"_s, u"B|308"_s, u"C|336"_s, u"D|350"_s}));
}

// Of every medicine and supply, for all admissions and visits, as it is at first and once the departments have worked
void TestTrialHospital::BillStockCardAndMedicationSheetAgree()
{
    Hospital hospital;
    const auto sums = [&](const QString &columns, const QString &source) {
        return StoredRows(hospital,
                          u"SELECT %1 FROM %2 GROUP BY IDNum, ItemID ORDER BY IDNum, ItemID"_s.arg(columns, source));
    };
    for (int hour = 0; hour < 2; ++hour) {
        const QString quantityAndAmount = u"IDNum, ItemID, SUM(Quantity), SUM(Amount)"_s;
        QCOMPARE(sums(quantityAndAmount,
                      u"BILLING..tbBillDailyBill WHERE RevenueID IN ('PH', 'CS', 'EM', 'RS', 'PC', 'CC')"_s),
                 sums(quantityAndAmount, u"INVENTORY..PostedItems"_s));

        QStringList onTheSheets;
        for (const QString &admission :
             StoredRows(hospital, u"SELECT DISTINCT IDNum FROM INVENTORY..PostedItems ORDER BY IDNum"_s)) {
            QMap<QString, double> issued;
            for (const Medicine &medicine : GetMedicines(hospital.Station(), admission))
                issued[medicine.code] += medicine.issued;
            for (const auto &[item, quantity] : issued.asKeyValueRange())
                onTheSheets.append(u"%1|%2|%3"_s.arg(admission, item).arg(quantity));
        }
        QCOMPARE(onTheSheets,
                 sums(u"IDNum, ItemID, CONVERT(float, SUM(Quantity))"_s,
                      u"INVENTORY..PostedItems WHERE IsSupply = 0 AND ISNULL(RequestNum, 0) NOT IN "
                      "(SELECT h.REQUESTNUM FROM STATION..TBNURSEHOMEMEDS h)"_s));

        QCOMPARE(StoredRows(hospital,
                            u"SELECT IDNum, RevenueID, ItemID FROM STATION..tbNurseCommunicationFile "
                            "WHERE RevenueID IN ('PH', 'CS') AND RecordStatus = 'X' AND RequestNum NOT IN "
                            "(SELECT s.RequestNum FROM INVENTORY..tbInvStockcard s WHERE s.RequestNum IS NOT NULL)"_s),
                 QStringList());
        hospital.SetClock(hospital.Inside().Now().addSecs(3600));
        hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    }
}

void TestTrialHospital::AnotherStationAnswersATransfer_data()
{
    QTest::addColumn<QString>("destination");
    QTest::addColumn<QString>("user");
    QTest::newRow("4E") << u"4E"_s << u"NURSE2"_s;
    for (const char *station : {"PED", "OB", "ICU"})
        QTest::newRow(station) << QString::fromLatin1(station) << u"HEAD1"_s;
}

void TestTrialHospital::AnotherStationAnswersATransfer()
{
    QFETCH(QString, destination);
    QFETCH(QString, user);
    Hospital hospital;
    const QString room = hospital.Value(
        u"SELECT MIN(RoomID) FROM BUILD_FILE..tbCoRoom WHERE StationID = ? AND STATION.dbo.Quorvin_FreeBeds(RoomID) > 0"_s,
        destination);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    Station &sender = hospital.Station();
    Transaction posting(sender.database);
    QCOMPARE(TransferRoom(sender, patient, room, nurse).road, TransferRoad::ToOtherStation);
    posting.Commit();

    const QString stations
        = hospital.Value(u"SELECT Stations FROM PASSWORD..tbPasswordMain WHERE EmployeeID = ?"_s, user);
    QVERIFY(stations == u"ALL" || stations.split(u'|').contains(destination));
    frmPatientList census(hospital.Station(destination, user));
    census.show();
    census.findChild<AlertBar *>()->PollAll();
    WhenAsked<frmProcessNotification>([&](QWidget &window) {
        const QString list = u"mshflexnotification"_s;
        ClickRow(window, list, Find<ListGrid>(window, list).Count() - 1);    // the newest
        Click(window, u"cmdConfirm"_s);
        SignAs(user);
        ExpectMessage(u"Are you sure you want to confirm this transfer?"_s);
        ExpectMessage(u"Patient successfully transfered to "_s + room);
        Click(window, u"cmdSave_0"_s);
        window.close();
    });
    Click(census, u"cmdRoomTransferNotification"_s);
    QCOMPARE(hospital.Patient(Trial::Ordinary).room, room);
}

void TestTrialHospital::NothingIsDatedAheadOrBeforeItsAdmission_data()
{
    QTest::addColumn<QDateTime>("now");
    QTest::newRow("New Year") << QDateTime(QDate(2027, 1, 1), QTime(0, 5));
    QTest::newRow("early") << QDateTime(QDate(2028, 2, 29), QTime(6, 10));
    QTest::newRow("noon") << QDateTime(QDate(2027, 8, 1), QTime(12, 0));
    QTest::newRow("late") << QDateTime(QDate(2026, 12, 31), QTime(23, 55));
}

void TestTrialHospital::NothingIsDatedAheadOrBeforeItsAdmission()
{
    if (Hospital::IsOverOdbc())
        QSKIP("It makes an embedded hospital of its own.");
    QFETCH(QDateTime, now);
    const QTemporaryDir folder;
    const QString file = TrialHospitalFile(QCoreApplication::applicationDirPath() + u"/database"_s, folder.path(), now);
    const QList<DateColumn> columns = DateColumns(file);
    QVERIFY(!columns.isEmpty());

    const QStringList appointments{u"ScheduleDate"_s, u"DialysisDate"_s, u"DocDate"_s};
    EmbeddedDatabase database(file);
    QStringList wrong;
    for (const auto &[table, column, isOfAdmission] : columns) {
        if (!appointments.contains(column)
            && database.Exists(u"SELECT 1 FROM %1 WHERE [%2] > ?"_s.arg(table, column), now))
            wrong.append(u"%1.%2 is ahead"_s.arg(table, column));
        if (!isOfAdmission)
            continue;
        // The day of the admission, stored without a time, is not before it
        const QString early
            = u"SELECT t.IDNum FROM %1 t INNER JOIN PATIENT_DATA..tbPatient p ON p.IDNum = t.IDNum "
              "WHERE t.[%2] < p.AdmDate AND t.[%2] <> CONVERT(datetime, CONVERT(varchar(10), p.AdmDate, 101))"_s;
        for (const Row &row : database.Query(early.arg(table, column)))
            wrong.append(u"%1.%2 is before admission %3"_s.arg(table, column, row.Trimmed(0)));
    }
    QVERIFY2(wrong.isEmpty(), qPrintable(wrong.join(u'\n')));
}

QTEST_MAIN(TestTrialHospital)
#include "TestTrialHospital.moc"
