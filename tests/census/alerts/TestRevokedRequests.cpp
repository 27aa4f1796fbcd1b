#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "census/alerts/frmRevokedRequests.h"
#include "startup/frmTransaction_UserValidation.h"

#include <QTest>

class TestRevokedRequests : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AcknowledgesTheSelectedRequestOnce();
    void ShowsTheHospitalsOwnColumns();
};

void TestRevokedRequests::AcknowledgesTheSelectedRequestOnce()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseCommunicationFile WHERE RecordStatus = 'R'"_s);
    frmRevokedRequests window(hospital.Station(), nullptr);
    ExpectMessage(u"Please select revoked request to acknowledge."_s);
    Click(window, u"cmdAcknowledge"_s);

    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, Description, StationID, "
        "RecordStatus, RevokeDate) "
        "VALUES (?, 'LB', 'CBC', 'COMPLETE BLOOD COUNT', '3W', 'R', GETDATE()), "
        "(?, 'XR', 'CHST', 'CHEST', '3W', 'R', DATEADD(minute, -5, GETDATE()))"_s,
        Trial::Ordinary, Trial::CashBasis);
    Click(window, u"cmdRefresh"_s);
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    QCOMPARE(list.Count(), 2);
    list.SetCurrentRow(1);
    ProveSave(hospital, window, [&] {
        SignAs(u"NURSE2"_s);
        ExpectMessage(u"You have successfully acknowledged the revoked request."_s);
        Click(window, u"cmdAcknowledge"_s);
    });
    QCOMPARE(hospital.Value(u"SELECT IDNum FROM STATION..tbNurseCommunicationFile WHERE RevAcknow_UserID = 'NURSE2'"_s),
             Trial::CashBasis);

    QCOMPARE(list.CurrentRow(), 1);
    ExpectMessage(u"This revoked request was previously acknowledged."_s);
    Click(window, u"cmdAcknowledge"_s);

    // Another nurse is quicker, and stays the one who did it
    list.SetCurrentRow(0);
    WhenAsked<frmTransaction_UserValidation>([&](QWidget &dialog) {
        hospital.Inside().Query(u"UPDATE STATION..tbNurseCommunicationFile SET RevAcknow_Date = GETDATE(), "
                                "RevAcknow_UserID = 'NURSE1' WHERE RevAcknow_Date IS NULL AND RecordStatus = 'R'"_s);
        LogInAs(u"NURSE2"_s)(dialog);
    });
    ExpectMessage(u"This revoked request was previously acknowledged."_s);
    Click(window, u"cmdAcknowledge"_s);
    QCOMPARE(hospital.Value(u"SELECT IDNum FROM STATION..tbNurseCommunicationFile WHERE RevAcknow_UserID = 'NURSE1'"_s),
             Trial::Ordinary);
}

void TestRevokedRequests::ShowsTheHospitalsOwnColumns()
{
    Hospital hospital;
    hospital.Inside().Define(
        u"CREATE PROCEDURE LoadRevokedRequests @StationID varchar(6), @Mode int AS SELECT ' ' AS RequestNum, 2 AS B, 3 AS C, "
        "4 AS D, 5 AS E, 6 AS F, 7 AS G, 8 AS H, 9 AS I, 10 AS J, 11 AS K, 12 AS L, '' AS State, 14 AS N "
        "UNION ALL SELECT '1', 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, '', 14"_s,
        u"STATION"_s);
    frmRevokedRequests window(hospital.Station(), nullptr);
    QCOMPARE(Titles(Find<ListGrid>(window, u"grdList"_s)), u"B|C|D|E|F|G|H|I|J|K|L|N"_s);
    ClickRow(window, u"grdList"_s, 0);
    ExpectMessage(u"Please select revoked request to acknowledge."_s);    // it has no number
    Click(window, u"cmdAcknowledge"_s);

    ClickRow(window, u"grdList"_s, 1);    // it names no admission
    SignAs(u"NURSE2"_s);
    ExpectMessage(u"You have successfully acknowledged the revoked request."_s);
    Click(window, u"cmdAcknowledge"_s);
    QCOMPARE(
        hospital.Value(u"SELECT RequestNum FROM STATION..tbNurseCommunicationFile WHERE RevAcknow_UserID = 'NURSE2'"_s),
        u"1"_s);
}

QTEST_MAIN(TestRevokedRequests)
#include "TestRevokedRequests.moc"
