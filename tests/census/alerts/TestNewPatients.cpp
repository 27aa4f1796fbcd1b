#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "census/alerts/frmNewPatients.h"

#include <QTest>

// NewFromEmergency came through the emergency room (visit 2500078B: 750.50 charged, 300 paid), the other new patients
// did not
class TestNewPatients : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void AcknowledgesWithFeeAndBillOnce();
    void TellsWhenTheBillStaysBehind();
    void ChargesNothingForWhomAnotherStationTook();
    void ClosesWhenNobodyWaits();
    void TellsOfTheBillWhenTheAnswerIsLost();
    void FindsANameTypedBehindTheButton();
};

namespace {

const QString charged = u"SELECT Amount FROM BILLING..tbBillDailyBill WHERE ItemID = 'ERBILL' AND IDNum = '%1'"_s.arg(
    Trial::NewFromEmergency);
const QString fees = u"SELECT COUNT(*) FROM BILLING..tbBillDailyBill WHERE ItemID = 'ERFEE'"_s;

void Acknowledge(QWidget &window, const QString &name)
{
    auto &list = Find<ListGrid>(window, u"grdList"_s);
    int row = 0;
    while (row < list.Count() && !list.Text(row, 2).startsWith(name))
        ++row;
    list.SetCurrentRow(row);
    SignAs(u"NURSE2"_s);
    Click(window, u"cmdAcknowledge"_s);
}

}

void TestNewPatients::AcknowledgesWithFeeAndBillOnce()
{
    Hospital hospital;
    frmNewPatients window(hospital.Station(), nullptr);
    Click(window, u"cmdRefresh"_s);
    ProveSave(hospital, window, [&] {
        ExpectMessage(u"You have successfully acknowledged patient OLAGUER, TERESITA RIVERA to the station."_s);
        Acknowledge(window, u"OLAGUER"_s);
    });
    QCOMPARE(hospital.Value(u"SELECT NurseAcknowledgedBy FROM PATIENT_DATA..tbPatient2 WHERE IDNum = ?"_s,
                            Trial::NewFromEmergency),
             u"NURSE2"_s);
    QCOMPARE(hospital.Value(charged), u"1100.5"_s);    // with the fee of 650
    QCOMPARE(hospital.Value(fees), u"1"_s);
    QCOMPARE(
        hospital.Value(u"SELECT COUNT(*) FROM STATION..tbStationLogs WHERE Idnum = ? AND Remarks = 'PX ACKNOWLEDGED'"_s,
                       Trial::NewFromEmergency),
        u"1"_s);

    ExpectMessage(u"successfully acknowledged patient PANGILINAN"_s);
    Acknowledge(window, u"PANGILINAN"_s);
    QCOMPARE(hospital.Value(fees), u"1"_s);
}

void TestNewPatients::TellsWhenTheBillStaysBehind()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmNewPatients window(station, nullptr);
    Click(window, u"cmdRefresh"_s);
    station.database.watch = [](const QString &statement) {
        if (statement.contains(u"sp_BILLING_Consolidate"))
            throw DatabaseError(DatabaseError::Deadlocked, u"Please try again."_s);
    };
    ExpectMessage(
        u"was acknowledged to the station.\n\n"
        "Another station was saving at the same moment.\n\nPlease notify"_s);    // and not "Nothing was saved"
    ExpectMessage(u"the emergency room bill (2500078B) may not have been added to the patient's account"_s);
    Acknowledge(window, u"OLAGUER"_s);
    QCOMPARE(hospital.Value(
                 u"SELECT COUNT(*) FROM STATION..tbStationLogs WHERE Remarks = 'ER BILL MAY BE MISSING: 2500078B'"_s),
             u"1"_s);
    QCOMPARE(Find<ListGrid>(window, u"grdList"_s).Count(), 2);
}

void TestNewPatients::ChargesNothingForWhomAnotherStationTook()
{
    Hospital hospital;
    frmNewPatients window(hospital.Station(), nullptr);
    Click(window, u"cmdRefresh"_s);
    hospital.Inside().Call(u"STATION..SaveAcknowledgement"_s, Trial::NewFromEmergency, u"HEAD1"_s);
    const QByteArray before = hospital.Fingerprint();
    ExpectMessage(u"was acknowledged or moved in the meantime"_s);
    Acknowledge(window, u"OLAGUER"_s);
    QCOMPARE(hospital.Fingerprint(), before);
}

void TestNewPatients::ClosesWhenNobodyWaits()
{
    Hospital hospital;
    hospital.Inside().Query(
        u"UPDATE PATIENT_DATA..tbPatient2 SET NurseAcknowledged = GETDATE() WHERE IDNum IN (?, ?)"_s,
        Trial::NewFromEmergency, Trial::New);
    frmNewPatients window(hospital.Station(), nullptr);
    WhenAsked<frmNewPatients>([](QWidget &opened) {
        ExpectMessage(u"successfully acknowledged patient QUIRINO"_s);
        ExpectMessage(u"There are no new patients as of this moment. \n\nThis window will be closed."_s);
        Acknowledge(opened, u"QUIRINO"_s);
    });
    window.exec();
    QVERIFY(!window.isVisible());

    ExpectMessage(u"There are no new patients as of this moment."_s);
    window.exec();
}

void TestNewPatients::TellsOfTheBillWhenTheAnswerIsLost()
{
    Hospital hospital;
    Station &station = hospital.Station();
    frmNewPatients window(station, nullptr);
    Click(window, u"cmdRefresh"_s);
    station.database.watch = [](const QString &statement) {
        if (statement == u"COMMITTED")
            throw DatabaseError(DatabaseError::Lost, u"gone"_s);
    };
    ExpectMessage(u"the emergency room bill (2500078B) may not have been added"_s);
    Acknowledge(window, u"OLAGUER"_s);
    QCOMPARE(hospital.Value(
                 u"SELECT Idnum FROM STATION..tbStationLogs WHERE Remarks = 'ER BILL MAY BE MISSING: 2500078B'"_s),
             Trial::NewFromEmergency);
    QCOMPARE(Find<ListGrid>(window, u"grdList"_s).Count(), 2);
}

void TestNewPatients::FindsANameTypedBehindTheButton()
{
    Hospital hospital;
    frmNewPatients window(hospital.Station(), nullptr);
    WhenAsked<frmNewPatients>([](QWidget &opened) {
        ExpectMessage(u"successfully acknowledged patient OLAGUER"_s);
        SignAs(u"NURSE2"_s);
        TypeKeys(opened, u"\tolaguer\t\n"_s);
        Press(opened, Qt::Key_Escape);
    });
    window.exec();
}

QTEST_MAIN(TestNewPatients)
#include "TestNewPatients.moc"
