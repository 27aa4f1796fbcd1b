#include "Hospital.h"
#include "Nurse.h"
#include "Requests.h"
#include "SignAs.h"
#include "Stored.h"
#include "charges/pharmacy/SendRequests.h"
#include "discharge/social/Referrals.h"
#include "nursing/codeblue/CodeBlue.h"
#include "orders/OrderList.h"
#include "orders/PostOrders.h"
#include "orders/SaveOrders.h"
#include "orders/requests/PTRequests.h"
#include "orders/schedules/Cathlab.h"
#include "orders/schedules/Hemodialysis.h"
#include "orders/schedules/Operations.h"
#include "platform/database/ServerDatabase.h"
#include "window/Posting.h"

#include <QTest>

#include <sys/wait.h>
#include <unistd.h>

// What the departments, the bill and the request form have after the nurse has sent her orders.
class TestPosting : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void EveryDepartmentHasItsRequestAndChargesItOnce();
    void DirectChargingWaitsForOtherStations();
    void AnApprovalBelongsToItsOwnLine();
    void WhatIsLeftOffTheFormIsNotChargedAtOnce();
    void AFailureAnywhereSendsNothing();
    void AProgramKilledInTheMiddleSendsNothing();
    void ALostSaveIsNotTakenForAnotherStations_data();
    void ALostSaveIsNotTakenForAnotherStations();
};

namespace {

const QStringList departments{u"LB"_s, u"XR"_s, u"US"_s, u"CT"_s, u"HS"_s, u"NU"_s, u"PT"_s, u"PA"_s, u"AU"_s, u"NE"_s};
const Doctor doctor{u"D001"_s, u"Alvarado, Renato"_s};

OrderLine Line(const QString &department, const QString &code, double price)
{
    OrderLine line;
    line.exam = {department, department == u"LB" ? u"HEM"_s : QString(), code, department + u" EXAMINATION "_s + code};
    if (price > 0)
        line.price = Money::FromDouble(price);
    return line;
}

QList<OrderLine> OneOfEach()
{
    QList<OrderLine> lines;
    for (const QString &department : departments)
        lines.append(Line(department, u"SAME"_s, 100));
    return lines;
}

void ChargeAtOnce(Hospital &hospital)
{
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbHospitalInfo SET IsLBDirectCharging = 1, IsXRDirectCharging = 1, "
                            "IsUSDirectCharging = 1, "
                            "IsCTDirectCharging = 1, IsHSDirectCharging = 1"_s);
}

PostedOrders Post(Station &station, const Patient &patient, const QList<OrderLine> &lines, const Doctor &orderedBy,
                  const QString &userId)
{
    Transaction change(station.database);
    const PostedOrders posted = PostOrderList(station, patient, lines, orderedBy, userId);
    change.Commit();
    return posted;
}

int Count(Hospital &hospital, const QString &from)
{
    return hospital.Value(u"SELECT COUNT(*) FROM "_s + from).toInt();
}

// So that every request on a bill is the test's own
void UnbillEarlierRequests(Hospital &hospital)
{
    hospital.Inside().Query(u"DELETE FROM BILLING..tbBillDailyBill WHERE RequestNum > 0"_s);
}

}

void TestPosting::EveryDepartmentHasItsRequestAndChargesItOnce()
{
    Hospital hospital;
    UnbillEarlierRequests(hospital);
    ChargeAtOnce(hospital);
    const QDateTime eight(QDate(2026, 3, 1), QTime(8, 0));
    hospital.SetClock(eight);
    QList<OrderLine> lines = OneOfEach();
    lines[0].specimen = u"6"_s;
    lines[0].isAmPickUpTicked = lines[2].isAmPickUpTicked = lines[2].isStat = true;
    lines[1].quantity = 2;
    lines.append(Line(u"XR"_s, u"OPEN"_s, 0));    // the department prices it
    Station &station = hospital.Station();
    const PostedOrders posted = Post(station, hospital.Patient(Trial::Ordinary), lines, doctor, u"NURSE2"_s);
    QVERIFY(posted.hasLabForm && posted.labReference.startsWith(u"LB"));

    const QStringList atOnce = departments.mid(0, 5);
    for (const QString &department : departments) {
        const QString where
            = u" WHERE IDNum = '%1' AND ItemID = 'SAME' AND RevenueID = '%2'"_s.arg(Trial::Ordinary).arg(department);
        const Row request = hospital.Row(
            u"SELECT RequestNum, RecordStatus, Amount, RequestBy, StationID, DoctorName, RequestDate, ReferenceNum, "
            "AMPickUp FROM STATION..tbNurseCommunicationFile"_s
            + where);
        QCOMPARE(request.Text(u"RecordStatus"), QString());
        QCOMPARE(request.Text(u"Amount"), department == u"XR" ? u"200"_s : u"100"_s);
        QCOMPARE(request.Text(u"RequestBy") + request.Text(u"StationID") + request.Text(u"DoctorName"),
                 u"NURSE23WAlvarado, Renato"_s);
        QCOMPARE(request.Moment(u"RequestDate"), eight);
        QCOMPARE(request.Text(u"AMPickUp"), department == u"LB" ? u"1"_s : u"0"_s);    // what is urgent does not wait
        QCOMPARE(Count(hospital,
                       u"STATION..tbNurseLogBook"_s + where + u" AND RequestNum = "_s + request.Text(u"RequestNum")),
                 1);
        QCOMPARE(Count(hospital, u"BILLING..tbBillDailyBill"_s + where), int(atOnce.contains(department)));
    }
    QCOMPARE(
        Stored(hospital,
               u"SELECT ExamID, SpecimenID, SectionID, UserID, Stat, StationID FROM STATION..tbNurse_StatRequest"_s),
        u"SAME|6|HEM|NURSE2|N|3W"_s);
    QCOMPARE(Count(hospital, u"BILLING..tbBillDailyBill WHERE ItemID = 'OPEN'"_s), 0);

    const QString revoked = hospital.Value(
        u"SELECT RequestNum FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'SAME' AND RevenueID = 'CT'"_s);
    for (int time = 0; time < 2; ++time)
        hospital.Inside().Call(u"BILLING..Bill_RevokeRequest"_s, revoked, u"NURSE2"_s);
    QCOMPARE(hospital.Value(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE RequestNum = "_s + revoked),
             u"0"_s);
    hospital.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET RecordStatus = 'R' WHERE RequestNum = ?"_s,
                            revoked);

    Post(station, hospital.Patient(Trial::Ordinary), {Line(u"XR"_s, u"MORE"_s, 70)}, doctor, u"NURSE2"_s);
    hospital.SetClock(eight.addSecs(300));
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    hospital.Inside().Call(u"TRIAL..PlayDepartments"_s);
    QCOMPARE(Count(hospital, u"BILLING..tbBillDailyBill WHERE IDNum = '%1' AND RequestNum > 0"_s.arg(Trial::Ordinary)),
             13);
    QCOMPARE(hospital.Value(
                 u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE RequestNum > 0 AND IDNum = ? AND ItemID <> "
                 "'OPEN'"_s,
                 Trial::Ordinary),
             u"1070"_s);
}

// A department that charges at once reads the rows of all users' postings: without the lock two stations could each
// hold what the other one reads
void TestPosting::DirectChargingWaitsForOtherStations()
{
    Hospital hospital;
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const auto locksFirst = [&] {
        QStringList sent;
        station.database.watch = [&sent](const QString &statement) { sent.append(statement); };
        Post(station, patient, {Line(u"PT"_s, u"SAME"_s, 100)}, doctor, u"NURSE2"_s);
        station.database.watch = nullptr;
        return sent.first(sent.indexOf(QRegularExpression(u"DELETE.*"_s))).contains(u"STATION..Quorvin_LockNumber"_s);
    };
    Settings &settings = station.settings;
    settings.IsLBDirectCharging = settings.IsXRDirectCharging = false;
    QVERIFY(!locksFirst());
    for (const auto setting : {&Settings::IsLBDirectCharging, &Settings::IsHSDirectCharging}) {
        settings.*setting = true;
        QVERIFY(locksFirst());
        settings.*setting = false;
    }
}

void TestPosting::AnApprovalBelongsToItsOwnLine()
{
    Hospital hospital;
    Station &station = hospital.Station();
    QList<OrderLine> lines{Line(u"LB"_s, u"CBC"_s, 385.5), Line(u"XR"_s, u"CHPA"_s, 350)};
    lines[1].approval = Approval{u"HEAD1"_s, u"Allowed RELATIVES ARE ON THEIR WAY"_s};
    Post(station, hospital.Patient(Trial::CashBasis), lines, doctor, u"NURSE1"_s);
    Post(station, hospital.Patient(Trial::Ordinary), {Line(u"CT"_s, u"BRPL"_s, 5200)}, doctor, u"NURSE1"_s);

    QCOMPARE(Count(hospital, u"BILLING..tbBillAdjustInfo WHERE RevenueID <> 'PC'"_s), 1);
    const Row note = hospital.Row(
        u"SELECT IDNum, ItemID, Amount, SupervisorID, Refnum, Remarks FROM BILLING..tbBillAdjustInfo WHERE RevenueID <> 'PC'"_s);
    QCOMPARE(note.Text(u"IDNum") + note.Text(u"ItemID") + note.Text(u"SupervisorID") + note.Text(u"Amount"),
             u"2600018CHPAHEAD1350"_s);
    QCOMPARE(note.Text(u"Refnum"),
             hospital.Value(
                 u"SELECT RequestNum FROM STATION..tbNurseCommunicationFile WHERE ItemID = 'CHPA' AND IDNum = ?"_s,
                 Trial::CashBasis));
    QCOMPARE(note.Text(u"Remarks"),
             u"Allowed Note: Bypass cash-basis condition For STAT request. RELATIVES ARE ON THEIR WAY"_s);
}

void TestPosting::WhatIsLeftOffTheFormIsNotChargedAtOnce()
{
    Hospital hospital;
    UnbillEarlierRequests(hospital);
    hospital.SetSite(Site::QRHC);
    hospital.Set(u"DontPrintToInclude"_s, u"1"_s);
    QList<OrderLine> lines{Line(u"LB"_s, u"CBC"_s, 300), Line(u"LB"_s, u"PLT"_s, 150)};
    lines[1].toInclude = true;
    Station &station = hospital.Station();
    QVERIFY(Post(station, hospital.Patient(Trial::Ordinary), lines, doctor, u"NURSE1"_s).hasLabForm);
    QCOMPARE(hospital.Value(u"SELECT ItemID FROM BILLING..tbBillDailyBill WHERE RequestNum > 0 AND RevenueID = 'LB'"_s),
             u"CBC"_s);
    QCOMPARE(Count(hospital, u"BILLING..tbBillDailyBill WHERE RequestNum > 0 AND RevenueID = 'LB'"_s), 1);
    QVERIFY(!Post(station, hospital.Patient(Trial::Ordinary), {lines[1]}, doctor, u"NURSE1"_s).hasLabForm);
}

void TestPosting::AFailureAnywhereSendsNothing()
{
    Hospital hospital;
    ChargeAtOnce(hospital);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    Station &station = hospital.Station();
    OrderList orders;
    for (OrderLine line : OneOfEach().mid(0, 3)) {
        line.approval = Approval{u"HEAD1"_s, u"Allowed "_s};
        orders.Add(line);
    }
    QWidget window;
    Posting posting(station, &window);
    ProveSave(hospital, window, [&] {
        AcceptProposedDoctor();
        SignAs();
        WhenAsked("frmReportViewer", [](QWidget &viewer) { Click(viewer, u"cmdClose"_s); });
        const bool isSent = SaveOrders(station, patient, orders, posting, &window);
        QCOMPARE(orders.Count(), isSent ? 0 : 3);
    });
    QCOMPARE(orders.Count(), 0);
}

void TestPosting::AProgramKilledInTheMiddleSendsNothing()
{
    Hospital hospital;
    ChargeAtOnce(hospital);
    const Patient patient = hospital.Patient(Trial::Ordinary);
    const QByteArray before = hospital.Fingerprint();
    for (const QString &last :
         {u"STATION..sp_Nurse_SaveStatRequest"_s, u"STATION..sp_Nurse_Save_USCharging"_s, u"COMMIT"_s}) {
        const pid_t program = fork();
        if (program == 0) {
            std::unique_ptr<Database> database;
            if (Hospital::IsOverOdbc())
                database = std::make_unique<ServerDatabase>(hospital.ConnectionString());
            else
                database = std::make_unique<EmbeddedDatabase>(hospital.File());
            Station station{*database, {}, LoadSettings(*database), u"3W"_s, {}};
            database->watch = [&last](const QString &statement) {
                if (statement == last)
                    raise(SIGKILL);
            };
            Post(station, patient, OneOfEach(), doctor, u"NURSE1"_s);
            _exit(0);
        }
        int status = 0;
        waitpid(program, &status, 0);
        QVERIFY2(WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL, qPrintable(last));
        QCOMPARE(hospital.Fingerprint(), before);
    }
    Post(hospital.Station(), patient, OneOfEach(), doctor,
         u"NURSE1"_s);    // the dead program holds nothing up
}

using Save = std::function<Receipt(Station &station, const Patient &patient, const QString &what, const QString &user)>;
Q_DECLARE_METATYPE(Save)

void TestPosting::ALostSaveIsNotTakenForAnotherStations_data()
{
    QTest::addColumn<Save>("save");
    const QDateTime start(QDate(2031, 3, 4), QTime(14, 0));
    QTest::newRow("operation") << Save([=](auto &station, auto &patient, auto &what, auto &user) {
        OperationRequest request;
        request.procedure = what;
        request.day = start.date();
        request.start = start.time();
        return SaveOperationRequest(station, patient, request, user);
    });
    QTest::newRow("catheterisation") << Save([=](auto &station, auto &patient, auto &what, auto &user) {
        return SaveCathlabRequest(station, {patient.admission, start, what, {}}, user);
    });
    QTest::newRow("hemodialysis") << Save([=](auto &station, auto &patient, auto &what, auto &user) {
        HemodialysisRequest request;
        request.day = start.date();
        request.start = start.time();
        request.others = what;
        return SaveHemodialysisRequest(station, patient, request, user);
    });
    QTest::newRow("referral") << Save([](auto &station, auto &patient, auto &what, auto &user) {
        return SaveReferral(station, patient, {.others = what}, user);
    });
    QTest::newRow("rehabilitation") << Save([](auto &station, auto &patient, auto &what, auto &user) {
        return SavePTRequest(station, patient.admission, {u"D001"_s, {}}, what, user);
    });
    QTest::newRow("code blue") << Save([](auto &station, auto &patient, auto &what, auto &user) {
        return AddCodeBlue(station, patient.admission, {.attended = station.database.Now(), .remarks = what}, user)
            .receipt;
    });
    // Both draw the same number, since the first one's was rolled back
    QTest::newRow("transcription") << Save([](auto &station, auto &patient, auto &what, auto &) {
        RequestLine line;
        line.code = line.description = what;
        line.quantity = 1;
        return SendTranscription(station, patient, {line}).receipt;
    });
}

void TestPosting::ALostSaveIsNotTakenForAnotherStations()
{
    QFETCH(Save, save);
    Hospital hospital;
    hospital.SetClock({QDate(2031, 3, 1), QTime(8, 0)});
    Station &station = hospital.Station();
    const Patient patient = hospital.Patient(u"2600025"_s);
    QWidget window;
    Posting posting(station, &window);
    station.database.watch = [isLost = false](const QString &statement) mutable {
        isLost |= statement == u"COMMIT"_s;
        if (isLost)
            throw DatabaseError(DatabaseError::Lost, u"The cable was pulled."_s);
    };
    QVERIFY(!posting.Post([&] { return save(station, patient, u"FIRST"_s, u"NURSE2"_s); }, [] { QFAIL("Not saved"); }));
    station.database.watch = nullptr;

    hospital.SetClock({QDate(2031, 3, 1), QTime(8, 1)});
    Transaction change(station.database);
    save(station, patient, u"OTHER"_s, u"NURSE2"_s);    // the same nurse, for another order
    change.Commit();
    ExpectMessage(u"Nothing was saved; please save again."_s);
    Click(window, u"cmdCheckAgain"_s);
}

QTEST_MAIN(TestPosting)
#include "TestPosting.moc"
