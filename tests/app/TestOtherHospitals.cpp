#include "Hospital.h"
#include "Nurse.h"
#include "Stored.h"
#include "app/StartUp.h"
#include "chart/frmPostDiet.h"
#include "data/Errors.h"
#include "discharge/transfer/Transfer.h"
#include "meds/Medicines.h"
#include "nursing/PatientProfile.h"
#include "nursing/Precautions.h"

#include <QInputDialog>
#include <QSettings>
#include <QTest>

// A hospital's server is not the trial hospital: it lacks tables and columns, and has rows that we would not write.
class TestOtherHospitals : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void initTestCase();
    void cleanup() { CheckExpectations(); }
    void ReadsOnlyWhatTheSettingsCallFor();
    void TakesTheFirstOfTwoCourses();
    void AFailedStartSaysWhy();
    void AsksForTheServersPassword();
    void KeepsAnErrorInItsLog();

private:
    QTemporaryDir m_home;
};

void TestOtherHospitals::initTestCase()
{
    qputenv("XDG_CONFIG_HOME", m_home.path().toUtf8());
    QCoreApplication::setOrganizationName(u"Quorvin"_s);
}

void TestOtherHospitals::ReadsOnlyWhatTheSettingsCallFor()
{
    Hospital hospital;
    const Patient patient = hospital.Patient(Trial::WithResults);
    Station &station = hospital.Station();
    for (const auto setting : {&Settings::UseBuildPrecaution, &Settings::showDietCounsel, &Settings::AdmMedsAdvQty,
                               &Settings::DisableRoomTransferNotice})
        station.settings.*setting = false;
    station.settings.IsAllowRoomTransferWithPendingRequest = true;
    QStringList sent;
    station.database.watch = [&sent](const QString &statement) { sent.append(statement); };

    QVERIFY(FindPrecaution(station, patient.admission));
    const frmPostDiet diet(station, patient, nullptr);
    for (const Medicine &medicine : GetMedicines(station, patient.admission))
        GetMedicineLeft(station, patient.admission, medicine);
    QVERIFY(!CheckTransfer(station, patient.admission));
    QCOMPARE(
        sent.filter(QRegularExpression(u"tbCoPrecautions|isDietCounseling|tbAdvMedicineQty|tbRoomTransferRequest"_s)),
        QStringList());
}

void TestOtherHospitals::TakesTheFirstOfTwoCourses()
{
    Hospital hospital;
    hospital.Inside().Query(u"DELETE FROM STATION..tbCourseWard"_s);
    hospital.Inside().Query(u"INSERT INTO STATION..tbCourseWard (IDNum, ACTION) VALUES (?, 'FIRST'), (?, 'SECOND')"_s,
                            Trial::Ordinary, Trial::Ordinary);
    Station &station = hospital.Station();
    station.settings.UseCourseWardTable = true;
    QCOMPARE(ReadPatientProfile(station, Trial::Ordinary).texts[u"txtCourseWard"], u"FIRST"_s);
}

void TestOtherHospitals::AFailedStartSaysWhy()
{
    QSettings().setValue(u"MainSettings/Server"_s, u"Nowhere"_s);
    StartUp start;
    ExpectMessage(u"connected to the network.\n\nThe database server cannot be reached.\nData source name not found"_s);
    QVERIFY(!start.Connect());

    Hospital hospital;
    Station &station = hospital.Station();
    station.database.watch
        = [](const QString &) { throw DatabaseError(DatabaseError::Statement, u"Invalid object name."_s); };
    ExpectMessage(u"connected to the network.\n\nInvalid object name."_s);
    QVERIFY(!start.PassMaintenance(station));
}

void TestOtherHospitals::AsksForTheServersPassword()
{
    Hospital hospital({u"--password"_s, u"se}cret"_s});
    QSettings().setValue(u"MainSettings/Server"_s, hospital.ConnectionString().section(u"PWD="_s, 0, 0));
    const auto typing = [](const QString &keys) { return [keys](QWidget &prompt) { TypeKeys(prompt, keys); }; };
    StartUp start;

    WhenAsked<QInputDialog>([](QWidget &prompt) { Press(prompt, Qt::Key_Escape); });
    QVERIFY(!start.Connect());

    WhenAsked<QInputDialog>(typing(u"wrong\n"_s));
    ExpectMessage(u"refused the login"_s);
    QVERIFY(!start.Connect());

    WhenAsked<QInputDialog>(typing(u"se}cret\n"_s));
    QVERIFY(start.Connect());
}

void TestOtherHospitals::KeepsAnErrorInItsLog()
{
    Hospital hospital;
    WriteErrorLog(hospital.Station(), u"It failed."_s, u"Here"_s);
    QCOMPARE(Stored(hospital, u"SELECT ModuleName, UserID, Description, Source FROM STATION..tbNurseErrLog"_s),
             u"Quorvin|NURSE1|It failed.|Here"_s);
}

QTEST_MAIN(TestOtherHospitals)
#include "TestOtherHospitals.moc"
