#include "Hospital.h"
#include "app/TrialHospital.h"

#include <QDir>
#include <QTest>

// The trial hospital's file, which several programs share and any of them may be killed over.
class TestHospitalFile : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void AKilledProgramLeavesItWhole();
    void IsMadeAnewBesideTheOldOne();
    void TheOtherDepartmentsWork();
};

void TestHospitalFile::AKilledProgramLeavesItWhole()
{
    Hospital hospital;
    QProcess program;
    const auto send = [&](const QByteArray &request) {
        program.write(request + "\n");
        program.waitForReadyRead(5000);
        return program.readAll();
    };
    program.start(QCoreApplication::applicationDirPath() + u"/engine"_s, {hospital.File()});
    send(R"({"sql": "UPDATE STATION..tbNurseUserRights SET EmployeeRights = 'committed'"})");
    send(R"({"tran": "begin"})");
    QVERIFY(send(R"({"sql": "DELETE FROM STATION..tbNurseUserRights"})").contains("affected"));
    program.kill();
    program.waitForFinished();

    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseUserRights WHERE EmployeeRights = 'committed'"_s),
             u"5"_s);
    Transaction change(hospital.Inside());    // the dead program's lock is gone
    hospital.Inside().Query(u"DELETE FROM STATION..tbNurseUserRights"_s);
    change.Commit();
}

void TestHospitalFile::IsMadeAnewBesideTheOldOne()
{
    const QTemporaryDir folder;
    const QString database = folder.filePath(u"database"_s);
    QDir().mkpath(database + u"/hospital/STATION"_s);
    const auto write = [&](const QByteArray &sql) {
        QFile file(database + u"/hospital/STATION/tbBed.sql"_s);
        QVERIFY(file.open(QIODevice::WriteOnly));
        file.write(sql);
    };
    write("CREATE TABLE tbBed (No int)");
    const QString first = TrialHospitalFile(database, folder.path());
    QCOMPARE(TrialHospitalFile(database, folder.path()), first);
    write("CREATE TABLE tbBed (No int, Name varchar(10))");
    const QString second = TrialHospitalFile(database, folder.path());
    QVERIFY(second != first && QFile::exists(first) && QFile::exists(second));

    write("CREATE TABLE tbBed (No inch)");
    QVERIFY_EXCEPTION_THROWN(TrialHospitalFile(database, folder.path()), std::runtime_error);
}

void TestHospitalFile::TheOtherDepartmentsWork()
{
    Hospital hospital;
    hospital.SetClock(QDateTime(QDate(2026, 3, 1), QTime(8, 0)));
    hospital.Inside().Query(
        u"INSERT INTO STATION..tbNurseCommunicationFile (IDNum, RevenueID, ItemID, RecordStatus, RequestDate) "
        "VALUES ('TEST', 'LB', 'CBC', '', GETDATE())"_s);
    const auto play = [&](int hour, int minute) {
        hospital.SetClock(QDateTime(QDate(2026, 3, 1), QTime(hour, minute)));
        hospital.Inside().Call(u"TRIAL..PlayDepartments"_s, 40);
        return hospital.Value(
            u"SELECT ISNULL(RecordStatus, '') + CASE WHEN ResultDate IS NULL THEN '' ELSE ' result' END "
            "FROM STATION..tbNurseCommunicationFile WHERE IDNum = 'TEST'"_s);
    };
    QCOMPARE(play(8, 0), QString());
    QCOMPARE(play(8, 2), u"X"_s);
    QCOMPARE(play(8, 5), u"X result"_s);
}

QTEST_MAIN(TestHospitalFile)
#include "TestHospitalFile.moc"
