#include "FailOn.h"
#include "SignAs.h"
#include "Stored.h"
#include "chart/notes/NursesNotesPage.h"
#include "nursing/codeblue/frmCodeBlue.h"
#include "orders/requests/frmPTRequestEntry.h"
#include "orders/schedules/frmNotificationforHemodialysis.h"

#include <QTabWidget>
#include <QTest>

#include <sqlite3.h>

using Save = std::function<void(Hospital &)>;
Q_DECLARE_METATYPE(Save)

// The station's activity log beside the records that it tells of
class TestStationLog : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ItsFailureUndoesNoSave_data();
    void ItsFailureUndoesNoSave();
    void ALongRemarkIsCutToTheColumn();
};

namespace {

void EnterCodeBlue(Hospital &hospital)
{
    frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Click(log, u"cmdNew"_s);
    Type(log, u"txtRemarks"_s, u"Revived"_s);
    SignAs();
    ExpectMessage(u"Successfully added new record."_s);
    Click(log, u"cmdSave"_s);
}

void CorrectCodeBlue(Hospital &hospital)
{
    frmCodeBlue log(hospital.Station(), hospital.Patient(Trial::Expired), nullptr);
    ClickRow(log, u"grdCodeBlue"_s, 1);
    Click(log, u"cmdEdit"_s);
    Type(log, u"txtRemarks"_s, u"Intubated"_s);
    SignAs();
    ExpectMessage(u"Successfully updated record."_s);
    Click(log, u"cmdSave"_s);
}

void RevokeHemodialysis(Hospital &hospital)
{
    hospital.Inside().Query(
        u"INSERT INTO HEMODIALYSIS..tbHemo_Communication (HospNum, IDNum, Ward, RoomID, Transdate, DialysisDate, "
        "Treatment, Priority, RecordStatus) VALUES ('410017', ?, '3W', '301', GETDATE(), '11/19/2026', '0', '0', '')"_s,
        Trial::Ordinary);
    frmNotificationforHemodialysis window(hospital.Station(), hospital.Patient(Trial::Ordinary), nullptr);
    Click(window, u"cmdList"_s);
    auto &list = Find<ListGrid>(window, u"mshflexLsitHemodialysis"_s);
    QTRY_COMPARE(list.visibleRegion().boundingRect().height(), list.height());
    ExpectMessage(u"Are you sure you want to revoke this request?"_s);
    SignAs();
    ExpectMessage(u"Request successfully revoked."_s);
    Choose(window, u"mshflexLsitHemodialysis"_s, 0);
}

void CancelRehabilitation(Hospital &hospital)
{
    frmPTRequestEntry window(hospital.Station(), hospital.Patient(u"2600035"_s), nullptr);
    ClickRow(window, u"mshflexList"_s, 0);
    SignAs();
    ExpectMessage(u"Item was successfully canceled."_s);
    Click(window, u"cmdRevoke"_s);
}

}

void TestStationLog::ItsFailureUndoesNoSave_data()
{
    QTest::addColumn<Save>("save");
    QTest::addColumn<QString>("record");
    QTest::addColumn<QString>("stored");

    QTest::newRow("new code blue") << Save(EnterCodeBlue)
                                   << u"SELECT Remarks FROM STATION..tbNurseCodeBlue WHERE IDNum = '2600017'"_s
                                   << u"Revived"_s;
    QTest::newRow("edited code blue") << Save(CorrectCodeBlue)
                                      << u"SELECT Remarks FROM STATION..tbNurseCodeBlue WHERE SequenceNo = 1"_s
                                      << u"Intubated"_s;
    QTest::newRow("revoked hemodialysis")
        << Save(RevokeHemodialysis)
        << u"SELECT RecordStatus FROM HEMODIALYSIS..tbHemo_Communication WHERE IDNum = '2600017'"_s << u"R"_s;
    QTest::newRow("canceled rehabilitation")
        << Save(CancelRehabilitation)
        << u"SELECT Status FROM STATION..tbNursePTRequestLink WHERE RequestDocID = 'D007'"_s << u"C"_s;
}

// The record stands, and the error log tells of the missing row
void TestStationLog::ItsFailureUndoesNoSave()
{
    QFETCH(const Save, save);
    QFETCH(const QString, record);
    QFETCH(const QString, stored);
    Hospital hospital;
    QVERIFY(Stored(hospital, record) != stored);
    FailOn(hospital.Station(), u"Quorvin_WriteStationLog"_s);
    save(hospital);
    QCOMPARE(Stored(hospital, record), stored);
    QVERIFY(Stored(hospital, u"SELECT Source FROM STATION..tbNurseErrLog"_s).startsWith(u"Activity log: "));
}

// A deleted note leaves its only trace in the log, which other hospitals keep in shorter columns
void TestStationLog::ALongRemarkIsCutToTheColumn()
{
    Hospital hospital;
    sqlite3 *file = nullptr;
    sqlite3_open(hospital.File().toUtf8().constData(), &file);
    QCOMPARE(sqlite3_exec(file, "DROP TABLE [STATION..tbStationLogs]", nullptr, nullptr, nullptr), SQLITE_OK);
    sqlite3_close(file);
    hospital.Inside().Define(u"CREATE TABLE tbStationLogs (TransNum int IDENTITY(1, 1) PRIMARY KEY, Idnum varchar(10), "
                             "Transdate datetime, Remarks varchar(255), UserID varchar(10), Hostname varchar(2), "
                             "StationID varchar(6))"_s,
                             u"STATION"_s);
    const QString note = u"Slept badly. "_s.repeated(40);
    hospital.Inside().Query(u"UPDATE STATION..tbNurseNotes SET Notes = ? WHERE IDNum = ?"_s, note, Trial::Ordinary);

    NursesNotesPage page(hospital.Station(), hospital.Patient(Trial::Ordinary), ChartPage::Editable, nullptr);
    page.Load();
    Find<QTabWidget>(page, u"SSNotebookNotes"_s).setCurrentIndex(1);
    ClickRow(page, u"mshflexPrevNotes"_s, 0);
    const int notes = Find<ListGrid>(page, u"mshflexPrevNotes"_s).Count();
    ExpectMessage(u"Are you sure to delete this note?"_s);
    SignAs();
    Click(page, u"cmdDeleteNote"_s);
    QCOMPARE(Find<ListGrid>(page, u"mshflexPrevNotes"_s).Count(), notes - 1);
    QCOMPARE(Stored(hospital, u"SELECT Idnum, Remarks, UserID, LEN(Hostname), StationID FROM STATION..tbStationLogs"_s),
             u"2600017|%1|NURSE1|2|3W"_s.arg((u"DELETED NURSE NOTES: "_s + note).left(255)));
}

QTEST_MAIN(TestStationLog)
#include "TestStationLog.moc"
