#include "Hospital.h"
#include "Nurse.h"
#include "Paper.h"
#include "SignAs.h"
#include "chart/RequestStatusPage.h"
#include "data/Requests.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>

// One patient with the requests of the test and no others
class Ward : public Hospital
{
public:
    void Clear() { Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile"_s); }

    QString Request(const QString &department, const QString &state = {}, const QString &description = u"CHEST"_s,
                    const QString &station = u"3W"_s)
    {
        Inside().Query(
            u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, Description, Quantity, "
            "StationID, RecordStatus, "
            "RequestDate, RequestBy, ProcessDate, ProcessBy) VALUES ('%1', ?, 'CHST', ?, 1, ?, ?, GETDATE(), "
            "'NURSE1', GETDATE(), 'DEPT')"_s.arg(Trial::Ordinary),
            department, description, station, state);
        return Value(u"SELECT MAX(RequestNum) FROM STATION..tbNurseCommunicationFile"_s);
    }
    QString StateOf(const QString &request)
    {
        return Value(u"SELECT RecordStatus FROM STATION..tbNurseCommunicationFile WHERE RequestNum = "_s + request);
    }
};

class TestRequestStatus : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init() { m_ward.Clear(); }
    void cleanup() { CheckExpectations(); }
    void ShowsWhatBecameOfEachRequest();
    void CancelsAPendingRequest();
    void RefusesToCancel_data();
    void RefusesToCancel();
    void KeepsARequestThatWasProcessedMeanwhile();
    void ShowsNothingWhereItCouldNotRead();
    void KnowsPendingRequestsOrFails();
    void PrintsItsReports();

private:
    Ward m_ward;
};

void TestRequestStatus::ShowsWhatBecameOfEachRequest()
{
    m_ward.Request(u"XR"_s, {}, u""_s);    // one without a name is a request all the same
    m_ward.Request(u"XR"_s, {}, u"SKULL"_s);
    m_ward.Request(u"XR"_s, u"R"_s);
    const QString answered = m_ward.Request(u"XR"_s, u"X"_s, u"HAND"_s);
    m_ward.Request(u"PH"_s, u"X"_s, u"PARACETAMOL"_s);
    m_ward.Inside().Query(
        u"UPDATE STATION..tbNurseCommunicationFile SET ResultDate = GETDATE(), ResultBy = 'DOCTOR1' WHERE "
        "RequestNum = ?"_s,
        answered);

    RequestStatusPage page(m_ward.Station(), m_ward.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();
    const auto &pending = Find<ListGrid>(page, u"mshflexProcessed_1"_s);
    QCOMPARE(pending.Count(), 2);
    QCOMPARE(pending.Text(0, 0), u"SKULL"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_0"_s).Count(), 2);
    const auto &results = Find<ListGrid>(page, u"mshflexProcessed_2"_s);
    QCOMPARE(results.Count(), 1);
    QCOMPARE(results.Text(0, 10), u"Alvarado, Renato"_s);

    Click(page, u"imgRequest_2"_s);
    QVERIFY(!Find(page, u"mshflexProcessed_0"_s)->isVisible());
    Click(page, u"imgRequest_2"_s);
    QVERIFY(Find(page, u"mshflexProcessed_0"_s)->isVisible());
}

void TestRequestStatus::CancelsAPendingRequest()
{
    const QString request = m_ward.Request(u"XR"_s);
    RequestStatusPage page(m_ward.Station(), m_ward.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();

    ExpectMessage(u"Are you sure you want to cancel CHEST?"_s);
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { static_cast<QDialog &>(dialog).reject(); });
    ExpectMessage(u"Request was not canceled. \nAre you sure you want to cancel CHEST?"_s, Answer::No);
    Choose(page, u"mshflexProcessed_1"_s, 0);
    QCOMPARE(m_ward.StateOf(request), u""_s);

    // Charged as soon as it was sent
    m_ward.Inside().Query(
        u"INSERT INTO BILLING..tbBillDailyBill (IDNum, TransDate, RevenueID, Quantity, Amount, RequestNum) "
        "VALUES ('%1', GETDATE(), 'XR', 1, 360, ?)"_s.arg(Trial::Ordinary),
        request);
    ProveSave(m_ward, page, [&] {
        ExpectMessage(u"Are you sure you want to cancel CHEST?"_s);
        SignAs(u"NURSE2"_s, u"wrong side"_s);
        Choose(page, u"mshflexProcessed_1"_s, 0);
    });
    const Row revoked
        = m_ward.Row(u"SELECT RecordStatus, RevokeBy, RevokeReason FROM STATION..tbNurseCommunicationFile"_s);
    QCOMPARE(revoked.Text(0) + u'|' + revoked.Text(1) + u'|' + revoked.Text(2), u"R|NURSE2|wrong side"_s);
    QCOMPARE(m_ward.Value(u"SELECT SUM(Amount) FROM BILLING..tbBillDailyBill WHERE RequestNum = "_s + request), u"0"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_1"_s).Count(), 0);
}

void TestRequestStatus::RefusesToCancel_data()
{
    QTest::addColumn<QString>("department");
    QTest::addColumn<QString>("owner");
    QTest::addColumn<QString>("user");
    QTest::addColumn<QString>("change");    // behind the nurse's back
    QTest::addColumn<QString>("message");
    const QString change = u"UPDATE STATION..tbNurseCommunicationFile SET "_s;

    QTest::newRow("laboratory") << u"LB"_s << u"3W"_s << u"NURSE1"_s << QString()
                                << u"Sorry, cancellation of laboratory requests was disabled"_s;
    QTest::newRow("without the right") << u"XR"_s << u"3W"_s << u"STUDENT1"_s << QString()
                                       << u"Sorry, you don't have access right to cancel requested exams."_s;
    QTest::newRow("another station's") << u"XR"_s << u"4E"_s << u"NURSE1"_s << QString()
                                       << u"You can't revoke items requested from station: 4E"_s;
    QTest::newRow("processed, whatever the station")
        << u"XR"_s << u"4E"_s << u"NURSE1"_s << change + u"RecordStatus = 'X', ProcessBy = 'RADTECH'"_s
        << u"Items requested has been processed by: RADTECH at"_s;
    QTest::newRow("revoked") << u"XR"_s << u"3W"_s << u"NURSE1"_s
                             << change
            + u"RecordStatus = 'R', RevokeBy = 'NURSE2', RevokeDate = CONVERT(datetime, '2026-12-26 17:30:00')"_s
                             << u"has been revoked by: NURSE2 at 12/26/2026 05:30:00 PM"_s;
}

void TestRequestStatus::RefusesToCancel()
{
    QFETCH(QString, department);
    QFETCH(QString, owner);
    QFETCH(QString, user);
    QFETCH(QString, change);
    QFETCH(QString, message);
    m_ward.Request(department, {}, u"CHEST"_s, owner);
    Station &station = m_ward.Station(u"3W"_s, user);
    station.settings.DisableLBCancellation = true;
    RequestStatusPage page(station, m_ward.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();
    if (!change.isEmpty())
        m_ward.Inside().Query(change);
    const QByteArray before = m_ward.Fingerprint();

    ExpectMessage(message);
    Choose(page, u"mshflexProcessed_1"_s, 0);
    QCOMPARE(m_ward.Fingerprint(), before);
}

void TestRequestStatus::KeepsARequestThatWasProcessedMeanwhile()
{
    const QString request = m_ward.Request(u"XR"_s);
    RequestStatusPage page(m_ward.Station(), m_ward.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();

    ExpectMessage(u"Are you sure you want to cancel CHEST?"_s);
    WhenAsked<frmTransaction_UserValidation>([this](QWidget &dialog) {
        m_ward.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET RecordStatus = 'X'"_s);
        LogInAs(u"NURSE1"_s, u"wrong side"_s)(dialog);
    });
    ExpectMessage(u"Items requested has been processed by: DEPT"_s);
    Choose(page, u"mshflexProcessed_1"_s, 0);
    QCOMPARE(m_ward.StateOf(request), u"X"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_1"_s).Count(), 0);
}

void TestRequestStatus::ShowsNothingWhereItCouldNotRead()
{
    m_ward.Request(u"XR"_s);
    Station &station = m_ward.Station();
    RequestStatusPage page(station, m_ward.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();
    station.database.watch = [](const QString &) { throw DatabaseError(DatabaseError::Lost, u"The line is dead."_s); };
    ExpectMessage(u"The line is dead."_s);
    Click(page, u"cmdView_0"_s);
    station.database.watch = nullptr;
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_1"_s).Count(), 0);
    QVERIFY(Find(page, u"cmdView_0"_s)->isEnabled());
    Click(page, u"cmdView_0"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexProcessed_1"_s).Count(), 1);
}

void TestRequestStatus::KnowsPendingRequestsOrFails()
{
    Station &station = m_ward.Station();
    m_ward.Request(u"XR"_s, u"X"_s);
    QVERIFY(!HasPendingRequests(station, Trial::Ordinary));
    m_ward.Request(u"XR"_s, u" "_s, u""_s);
    QVERIFY(HasPendingRequests(station, u"%1 "_s.arg(Trial::Ordinary)));
    station.database.watch = [](const QString &) { throw DatabaseError(DatabaseError::TimedOut, u"Too late."_s); };
    QVERIFY_EXCEPTION_THROWN(HasPendingRequests(station, Trial::Ordinary), DatabaseError);
    station.database.watch = nullptr;
}

void TestRequestStatus::PrintsItsReports()
{
    m_ward.Request(u"XR"_s);
    m_ward.Request(u"XR"_s, {}, u"SKULL"_s, u"4E"_s);    // before he was transferred
    m_ward.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET IDNum = ? WHERE RequestNum = ?"_s,
                          Trial::TransferringIn, m_ward.Request(u"XR"_s, {}, u"AWAY"_s));
    m_ward.Request(u"XR"_s, u"X"_s, u"HAND"_s);
    RequestStatusPage page(m_ward.Station(), m_ward.Patient(Trial::Ordinary), ChartPage::ReadOnly, nullptr);
    page.Load();
    const QStringList ofStation{Trial::Ordinary + u" XR CHEST 1"_s, Trial::Ordinary + u" XR SKULL 1"_s};
    ExpectReport(ofStation, {u"AWAY"_s, u"HAND"_s});
    Click(page, u"imgPendingRequest_0"_s);
    ExpectReport(ofStation + QStringList{Trial::TransferringIn + u" XR AWAY 1"_s}, {u"HAND"_s});
    Click(page, u"imgPendingRequest_1"_s);
    ExpectReport({m_ward.Patient(Trial::Ordinary).name, u"X-ray HAND 1 "_s}, {u"CHEST"_s, u"SKULL"_s});
    Find(page, u"mshflexReports"_s)->setFocus();
    TypeKeys(page, u"Processed\n"_s);

    Choose(page, u"mshflexProcessed_1"_s, 0);    // a past admission's page changes nothing
}

QTEST_MAIN(TestRequestStatus)
#include "TestRequestStatus.moc"
