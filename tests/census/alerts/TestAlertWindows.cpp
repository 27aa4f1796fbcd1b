#include "AtCommit.h"
#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "census/alerts/frmAntibiotics.h"
#include "census/alerts/frmConfirmedRequests.h"
#include "census/alerts/frmDocOrders.h"
#include "census/alerts/frmPanicValues.h"
#include "census/alerts/frmRevokedRequests.h"
#include "discharge/social/frmListMSSReferrals.h"
#include "orders/schedules/frmScheduleRequestStatus.h"
#include "window/frmReportViewer.h"

#include <QPlainTextEdit>
#include <QTest>

// The lists behind the census's alerts, and that what was dealt with leaves them
class TestAlertWindows : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase() { PrintToFile(m_folder.filePath(u"printed.pdf"_s)); }
    void cleanup() { CheckExpectations(); }
    void EachAlertHasSomethingBehindIt();
    void ListsFollowATransfer_data();
    void ListsFollowATransfer();
    void APanicValueStaysUntilItIsPrinted();
    void TheCurrentPanicValueHasTheStrongestColour();
    void ANoticeThatWasShownIsLogged();
    void AntimicrobialsCountFromTheFirstRequest();
    void SchedulesAreAcknowledgedByAdmission();
    void ACorrectedComplianceHasANewAuthor();
    void AnOrderThatChangedIsNotAnswered();
    void ANameFindsNobodyElsesOrder_data();
    void ANameFindsNobodyElsesOrder();

private:
    QTemporaryDir m_folder;
};

namespace {

using Opener = std::function<std::unique_ptr<QWidget>(Station &station)>;

template <typename List>
Opener Open()
{
    return [](Station &station) { return std::make_unique<List>(station, nullptr); };
}

void Close(QWidget &viewer)
{
    Click(viewer, u"cmdClose"_s);
}

void PrintAndClose(QWidget &viewer)
{
    Click(viewer, u"cmdPrint"_s);
    Click(viewer, u"cmdClose"_s);
}

}

void TestAlertWindows::EachAlertHasSomethingBehindIt()
{
    Hospital hospital;
    for (const QString &procedure : {u"LoadNewPatients ?"_s, u"LoadRevokedRequests ?, 1"_s, u"GetLBAbnormalResult ?"_s,
                                     u"CheckOn6thDay '3', '', '', '', ?"_s, u"Nurse_CheckConfirmedCLRequests ?"_s,
                                     u"Nurse_CheckConfirmedORRequests ?"_s, u"Nurse_Get_DoctorOrders ?"_s}) {
        const auto calls = [&](const QString &station) {
            return !hospital.Inside().Query(u"EXEC STATION.."_s + procedure, station).IsEmpty();
        };
        QVERIFY2(calls(u"3W"_s) && calls(u"4E"_s), qPrintable(procedure));
        QVERIFY2(!calls(u"OB"_s), qPrintable(procedure));
    }
}

// What one station has sent is the next one's care once the patient lies there
void TestAlertWindows::ListsFollowATransfer_data()
{
    QTest::addColumn<QString>("sent");
    QTest::addColumn<QString>("list");
    const auto request = [](const QString &state) {
        return u"STATION..tbNurseCommunicationFile (IDNum, StationID, HospNum, RevenueID, ItemID, RecordStatus, "
               "RevokeDate, ResultDate) SELECT IDNum, '3W', HospNum, 'LB', 'CBC', "_s
            + state;
    };
    const QString revoked = request(u"'R', GETDATE(), NULL"_s), answered = request(u"'X', NULL, GETDATE()"_s);
    QTest::newRow("pending") << request(u"'', NULL, NULL"_s) << u"STATION..Quorvin_GetPendingRequests ?"_s;
    QTest::newRow("revoked") << revoked << u"STATION..LoadRevokedRequests ?, 1"_s;
    QTest::newRow("results") << answered << u"STATION..sp_Nurse_Get_ResultsAutoPrint ?"_s;
    QTest::newRow("operation") << u"SCHEDULE..tbORScheduleDetails (IDNum, StationID, ScheduleDate, ProcedureName) "
                                  "SELECT IDNum, '3W', GETDATE(), 'REPAIR'"_s
                               << u"SCHEDULE..sp_ListORSchedule_Request ?"_s;
    QTest::newRow("catheterisation") << u"SCHEDULE..tbCLSchedule (IDNum, StationID, ScheduleDate, ProcedureName) "
                                        "SELECT IDNum, '3W', GETDATE(), 'ANGIOGRAM'"_s
                                     << u"SCHEDULE..LoadCLScheduleRequests 'P', ?, '', '0'"_s;
    QTest::newRow("dialysis")
        << u"HEMODIALYSIS..tbHemo_Communication (IDNum, HospNum, Ward) SELECT IDNum, HospNum, '3W'"_s
        << u"HEMODIALYSIS..sp_Get_Hemodialysis_Request ?"_s;
    QTest::newRow("referral") << u"STATION..tbNurseMSSReferral (Idnum, StationID) SELECT IDNum, '3W'"_s
                              << u"STATION..GetNurseMSSReferrals ?"_s;
}

void TestAlertWindows::ListsFollowATransfer()
{
    QFETCH(QString, sent);
    QFETCH(QString, list);
    Hospital hospital;
    const auto isListed = [&](const QString &station) {
        for (const Row &row : hospital.Inside().Query(u"EXEC "_s + list, station)) {
            for (int column = 0; row.HasColumn(column); ++column) {
                if (row.Trimmed(column) == Trial::Ordinary)
                    return true;
            }
        }
        return false;
    };
    hospital.Inside().Query(u"INSERT INTO %1 FROM PATIENT_DATA..tbPatient WHERE IDNum = ?"_s.arg(sent),
                            Trial::Ordinary);
    QVERIFY(isListed(u"3W"_s));
    hospital.Inside().Query(u"UPDATE PATIENT_DATA..tbPatient SET RoomID = '401' WHERE IDNum = ?"_s, Trial::Ordinary);
    QVERIFY(isListed(u"4E"_s));
    QVERIFY(!isListed(u"3W"_s));
}

void TestAlertWindows::APanicValueStaysUntilItIsPrinted()
{
    Hospital hospital;
    frmPanicValues window(hospital.Station(), nullptr);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    const int before = list.Count();

    WhenAsked<frmReportViewer>([](QWidget &viewer) {
        const QString paper = PaperText(viewer);
        CheckPaper(paper, {u"PANIC VALUE"_s});
        QCOMPARE(paper.count(u"(panic)"_s), 1);
        Close(viewer);
    });
    Click(window, u"cmdViewResult"_s);
    QCOMPARE(list.Count(), before);

    // The laboratory adds another while the nurse reads
    const QString request = list.Record(0).Text(11);
    WhenAsked<frmReportViewer>([&](QWidget &viewer) {
        hospital.Inside().Query(u"INSERT INTO LABORATORY..tbLabResult (RequestNum, LineNum, Exam, Result, isPanic) "
                                "VALUES (?, 90, 'SODIUM', '109', 1)"_s,
                                request);
        ExpectMessage(u"The panic values of this result have changed since it was opened."_s);
        PrintAndClose(viewer);
    });
    Choose(window, u"grdList"_s, 0);
    QCOMPARE(list.Count(), before + 1);
    hospital.Inside().Query(u"DELETE FROM LABORATORY..tbLabResult WHERE LineNum = 90"_s);
    Click(window, u"cmdRefresh"_s);
    WhenAsked<frmReportViewer>(PrintAndClose);
    Choose(window, u"grdList"_s, 0);
    QCOMPARE(list.Count(), before - 1);
    QCOMPARE(hospital.Value(u"SELECT PanicPrintedBy FROM LABORATORY..tbLabLogBook WHERE PanicPrintDate IS NOT NULL"_s),
             u"NURSE1"_s);
    QCOMPARE(hospital.Value(u"SELECT RequestNum FROM LABORATORY..tbLabLogBook WHERE PanicPrintDate IS NOT NULL"_s),
             request);

    // And one more after the print
    hospital.Inside().Query(
        u"UPDATE LABORATORY..tbLabLogBook SET ResultDate = GETDATE(), PanicPrintDate = DATEADD(hour, -1, GETDATE()) "
        "WHERE RequestNum = ?"_s,
        request);
    Click(window, u"cmdRefresh"_s);
    QCOMPARE(list.Count(), before);
    WhenAsked<frmReportViewer>(PrintAndClose);
    Choose(window, u"grdList"_s, 0);
    QCOMPARE(list.Count(), before - 1);

    // A new result without its reference number cannot be opened
    hospital.Inside().Query(u"UPDATE LABORATORY..tbLabLogBook SET Reference = ''"_s);
    Click(window, u"cmdRefresh"_s);
    QVERIFY(!Find(window, u"cmdViewResult"_s)->isEnabled());
    Choose(window, u"grdList"_s, 0);
}

// Every other row is blue: a white one must not look less chosen than its neighbour
void TestAlertWindows::TheCurrentPanicValueHasTheStrongestColour()
{
    Hospital hospital;
    frmPanicValues window(hospital.Station(), nullptr);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    const auto lightness
        = [&](int row) { return list.model()->index(row, 0).data(Qt::BackgroundRole).value<QColor>().lightness(); };
    for (const int current : {0, 1}) {
        list.SetCurrentRow(current);
        QCOMPARE_LT(lightness(current), lightness(1 - current));
    }
}

void TestAlertWindows::ANoticeThatWasShownIsLogged()
{
    Hospital hospital;
    frmAntibiotics window(hospital.Station(), nullptr);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    QCOMPARE(Titles(list),
             u"Last Name|First Name|Middle Name|Exam Name (Code)|Adm. No.|Date/Time Printed|Printed By|First Day"_s);
    list.SetCurrentRow(1);
    SignAs(u"NURSE2"_s);
    ExpectReport({u"Patient: "_s + list.Record(1).Text(1), list.Record(1).Text(4), list.Record(1).Text(5),
                  list.Record(1).Text(8)});
    Click(window, u"cmdAcknowledge"_s);
    const Row log = hospital.Row(
        u"SELECT IDNum, GenericID, PrintedBy, DATEDIFF(hour, DateTimePrinted, ExpirationDate) AS Hours FROM "
        "STATION..tb6thDayABPrintLog"_s);
    QCOMPARE(log.Text(u"IDNum"), list.Record(1).Text(5));
    QCOMPARE(log.Text(u"GenericID"), list.Record(1).Text(0));
    QCOMPARE(log.Text(u"PrintedBy"), u"NURSE2"_s);
    QCOMPARE(log.Integer(u"Hours"), 24);
    QVERIFY(!list.Text(1, 6).isEmpty());

    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseLogBook (RequestNum, IDNum, RevenueID, ItemID) VALUES (?, '%1', 'PH', 'PIPTZ')"_s
            .arg(Trial::WithPendingRequests),
        list.Record(1).Text(0));
    SignAs(u"NURSE2"_s);
    WhenAsked<frmReportViewer>(PrintAndClose);
    Click(window, u"cmdAcknowledge"_s);
    QCOMPARE(hospital.Value(u"SELECT ABPrintedBy FROM STATION..tbNurseLogBook WHERE ABPrintDate IS NOT NULL"_s),
             u"NURSE2"_s);
}

void TestAlertWindows::AntimicrobialsCountFromTheFirstRequest()
{
    Hospital hospital;
    EmbeddedDatabase &inside = hospital.Inside();
    const auto request = [&](const QString &item, int daysAgo) {
        inside.Query(
            u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, StationID, RequestDate) "
            "VALUES ('%1', 'PH', ?, '3W', DATEADD(day, ?, GETDATE()))"_s.arg(Trial::AlsoWithPendingRequests),
            item, -daysAgo);
    };
    const auto isOnSixthDay = [&](const QString &item) {
        return !inside.Call(u"STATION..CheckOn6thDay"_s, u"0"_s, Trial::AlsoWithPendingRequests, QString(), item)
                    .IsEmpty();
    };
    request(u"PIPTZ"_s, 5);
    request(u"PIPTZ"_s, 0);
    request(u"AMPSU"_s, 6);
    request(u"AMPSU"_s, 5);
    request(u"PARA5"_s, 5);
    QVERIFY(isOnSixthDay(u"PIPTZ"_s));
    QVERIFY(!isOnSixthDay(u"AMPSU"_s));    // its sixth day was yesterday
    QVERIFY(!isOnSixthDay(u"PARA5"_s));
}

void TestAlertWindows::SchedulesAreAcknowledgedByAdmission()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"INSERT INTO SCHEDULE..tbORScheduleDetails (IDNum, ScheduleDate, ProcedureName, RecordStatus) "
        "VALUES (?, GETDATE(), 'SECOND LOOK', 'C'), (?, GETDATE(), 'NOT CONFIRMED', '')"_s,
        Trial::NoBalanceBilling, Trial::NoBalanceBilling);
    frmConfirmedRequests window(hospital.Station(), Scheduler::OperatingRoom, nullptr);
    QCOMPARE(window.windowTitle(), u"OR CONFIRMED REQUEST"_s);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    ClickRow(window, u"grdList"_s, 0);
    TypeKeys(window, list.Record(1).Text(u"Doctor"));
    QCOMPARE(list.CurrentRow(), -1);    // the doctor is no patient
    ClickRow(window, u"grdList"_s, 2);
    Click(window, u"cmdRefresh"_s);
    QCOMPARE(list.CurrentRow(), 2);    // or she would acknowledge another patient's
    ClickRow(window, u"grdList"_s, 0);
    ProveSave(hospital, window, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Succesfully Acknowledged"_s);
        Click(window, u"cmdAcknowledge_0"_s);
    });
    QCOMPARE(hospital.Value(
                 u"SELECT COUNT(*) FROM SCHEDULE..tbORScheduleDetails WHERE IDNum = ? AND acknowledgedBy = 'NURSE2'"_s,
                 Trial::NoBalanceBilling),
             u"2"_s);
    QCOMPARE(window.Count(), 1);
    ClickRow(window, u"grdList"_s, 0);

    // The operation is moved while she signs: she has to see it
    ChangeAtCommit(hospital,
                   u"UPDATE SCHEDULE..tbORScheduleDetails SET ScheduleDate = DATEADD(day, 1, ScheduleDate)"_s);
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"nothing was acknowledged."_s);
    Click(window, u"cmdAcknowledge_0"_s);
    QCOMPARE(window.Count(), 1);

    hospital.Inside().Query(u"DELETE FROM SCHEDULE..tbCLSchedule"_s);
    frmConfirmedRequests empty(hospital.Station(), Scheduler::Cathlab, nullptr);
    ExpectMessage(u"Please select request to acknowledge."_s);
    Click(empty, u"cmdAcknowledge_0"_s);
}

void TestAlertWindows::ACorrectedComplianceHasANewAuthor()
{
    Hospital hospital;
    const QString note = u"SELECT NurseID + ': ' + NurseNote FROM DOCTORS..DOC_ORDERS WHERE IDNum = '%1'"_s.arg(
        Trial::DropletIsolation);
    frmDocOrders window(hospital.Station(), nullptr);
    Click(window, u"cmdRefresh"_s);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    const auto write = [&](const QString &text, const QString &user) {
        int row = 0;
        while (list.Record(row).Text(1) != Trial::DropletIsolation)
            ++row;
        WhenAsked("frmDocCompliance", [&](QWidget &compliance) {
            if (!Find(compliance, u"cmdInput_1"_s)->isEnabled())    // the answer is to be corrected
                Click(compliance, u"cmdInput_2"_s);
            Type(compliance, u"txtNurseCompliance"_s, text);
            ExpectMessage(u"Please verify that the text entered are true and correct."_s);
            SignAs(user);
            ExpectMessage(u"Nurse Notes Successfuly Saved!"_s);
            Click(compliance, u"cmdInput_1"_s);
        });
        Choose(window, u"grdList"_s, row);
    };
    write(u"O2 at 2 L, María's saturation 96 %"_s, u"NURSE2"_s);
    QCOMPARE(hospital.Value(note), u"NURSE2: O2 at 2 L, María's saturation 96 %"_s);
    write(u"O2 at 3 L"_s, u"NURSE1"_s);
    QCOMPARE(hospital.Value(note), u"NURSE1: O2 at 3 L"_s);
    const QString answer = u"SELECT ISNULL(NurseNote, '') FROM DOCTORS..DOC_ORDERS WHERE TransNum = ?"_s;
    for (int row = 0; row < list.Count(); ++row) {
        QCOMPARE(list.model()->index(row, 0).data(Qt::BackgroundRole).isValid(),
                 !hospital.Value(answer, list.Record(row).Text(7)).isEmpty());
    }

    WhenAsked("frmDocCompliance", [&](QWidget &compliance) {
        Type(compliance, u"txtNurseCompliance"_s, u"  "_s);
        ExpectMessage(u"Can't save blank data."_s);
        Click(compliance, u"cmdInput_1"_s);
        ExpectMessage(u"Are you sure you want to leave Doc Orders?"_s, Answer::No);
        Click(compliance, u"cmdInput_0"_s);
        QVERIFY(compliance.isVisible());
        ExpectMessage(u"Your entries are not saved"_s);
        Press(compliance, Qt::Key_Escape);
    });
    Choose(window, u"grdList"_s, 0);
}

void TestAlertWindows::AnOrderThatChangedIsNotAnswered()
{
    Hospital hospital;
    frmDocOrders window(hospital.Station(), nullptr);
    const Row order = Find<ListGrid>(window, u"grdList"_s).Record(0);
    WhenAsked("frmDocCompliance", [&](QWidget &compliance) {
        Click(compliance, u"cmdInput_2"_s);
        Type(compliance, u"txtNurseCompliance"_s, u"Given"_s);
        hospital.Inside().Query(u"UPDATE DOCTORS..DOC_ORDERS SET DocOrder = 'Hold the insulin' WHERE TransNum = ?"_s,
                                order.Text(7));
        ExpectMessage(u"Please verify that the text entered are true and correct."_s);
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"Hold the insulin"_s);
        Click(compliance, u"cmdInput_1"_s);
        QVERIFY(compliance.isVisible());
        ExpectMessage(u"Are you sure you want to leave Doc Orders?"_s);
        Click(compliance, u"cmdInput_0"_s);
    });
    Choose(window, u"grdList"_s, 0);
    QCOMPARE(
        hospital.Value(u"SELECT ISNULL(NurseNote, '') FROM DOCTORS..DOC_ORDERS WHERE TransNum = ?"_s, order.Text(7)),
        QString());
}

void TestAlertWindows::ANameFindsNobodyElsesOrder_data()
{
    QTest::addColumn<Opener>("open");
    QTest::addColumn<QString>("name");
    QTest::addColumn<int>("row");
    QTest::newRow("his own") << Open<frmDocOrders>() << u"lacson"_s << 1;
    QTest::newRow("a doctor's") << Open<frmDocOrders>() << u"ledesma"_s << -1;
    QTest::newRow("a surgeon's") << Open<frmScheduleRequestStatus>() << u"basilio"_s << -1;
    QTest::newRow("a nurse's") << Open<frmListMSSReferrals>() << u"cruz"_s << -1;
    QTest::newRow("a middle name") << Open<frmRevokedRequests>() << u"santos"_s << -1;
    QTest::newRow("of an antibiotic") << Open<frmAntibiotics>() << u"flores"_s << -1;
    QTest::newRow("of a panic value") << Open<frmPanicValues>() << u"garcia"_s << -1;
}

void TestAlertWindows::ANameFindsNobodyElsesOrder()
{
    QFETCH(Opener, open);
    QFETCH(QString, name);
    Hospital hospital;
    const auto window = open(hospital.Station());
    auto &list = Find<ListGrid>(*window, u"grdList"_s);
    list.keyboardSearch(name);
    QTEST(list.CurrentRow(), "row");
}

QTEST_MAIN(TestAlertWindows)
#include "TestAlertWindows.moc"
