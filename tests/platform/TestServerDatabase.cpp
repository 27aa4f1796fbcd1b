#include "Hospital.h"
#include "platform/ServerDatabase.h"

#include <QElapsedTimer>
#include <QTcpServer>
#include <QTest>

// The road to the hospital's own server: what the driver does when the connection or the server fails.
class TestServerDatabase : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void CarriesEveryValue();
    void AnsweredLoginsAreTold();
    void ALostConnectionIsOpenedAgain();
    void ALostCommitIsNotCalledAFailure();
    void ASlowServerIsGivenUp();

private:
    static DatabaseError::Kind KindOf(const std::function<void()> &action)
    {
        try {
            action();
        } catch (const DatabaseError &error) {
            return error.kind;
        }
        qFatal("Nothing failed");
    }
};

void TestServerDatabase::CarriesEveryValue()
{
    Hospital hospital({u"--delay"_s, u"0"_s});
    ServerDatabase database(hospital.ConnectionString());
    const QString name = u"Ñáñez-O'Brien ≥ 日本 "_s + QString(9000, u'x');
    const QDateTime moment(QDate(1966, 2, 28), QTime(23, 59, 58, 997));
    const Result result
        = database.Query(u"SELECT ? AS Name, ? AS Born, ? AS Owes, ? AS Number, ? AS Big, ? AS Part, ? AS Nothing"_s,
                         name, moment, Money::FromDouble(-1234.5678), -5, 12345678901LL, 0.25, QVariant());
    const Row row = result.First();
    QCOMPARE(row.Text(u"Name"), name);
    QCOMPARE(row.Moment(u"born"), moment);
    QCOMPARE(row.Amount(u"Owes"), Money::FromDouble(-1234.5678));
    QCOMPARE(row.Integer(u"Number"), -5);
    QCOMPARE(row.Value(u"Big").toLongLong(), 12345678901LL);
    QCOMPARE(row.Number(u"Part"), 0.25);
    QVERIFY(row.IsNull(u"Nothing"));
}

void TestServerDatabase::AnsweredLoginsAreTold()
{
    Hospital hospital({u"--password"_s, u"y"_s});
    const QString wrong = hospital.ConnectionString().replace(u"PWD=y"_s, u"PWD=secret"_s);
    try {
        ServerDatabase database(wrong);
        QFAIL("The wrong password was taken");
    } catch (const DatabaseError &error) {
        QCOMPARE(error.kind, DatabaseError::LoginRefused);
        QVERIFY(!error.Text().contains(u"secret"));
    }
    QCOMPARE(KindOf([] { ServerDatabase(u"Driver=FreeTDS;Server=127.0.0.1;Port=1;TDS_Version=7.4;UID=x;PWD=y;"_s); }),
             DatabaseError::Unreachable);

    QTcpServer silent;    // takes the connection and says nothing
    silent.listen(QHostAddress::LocalHost);
    QElapsedTimer time;
    time.start();
    QCOMPARE(KindOf([&] {
                 ServerDatabase(u"Driver=FreeTDS;Server=127.0.0.1;Port=%1;TDS_Version=7.4;UID=x;PWD=y;"_s.arg(
                     silent.serverPort()));
             }),
             DatabaseError::Unreachable);
    QVERIFY(time.elapsed() < 8000);
}

void TestServerDatabase::ALostConnectionIsOpenedAgain()
{
    Hospital hospital({u"--drop-after"_s, u"2"_s});
    ServerDatabase database(hospital.ConnectionString());
    QCOMPARE(database.Value(u"SELECT 1"_s).toInt(), 1);
    QCOMPARE(KindOf([&] { database.Value(u"SELECT 2"_s); }), DatabaseError::Lost);
    QCOMPARE(database.Value(u"SELECT 3"_s).toInt(), 3);
}

void TestServerDatabase::ALostCommitIsNotCalledAFailure()
{
    Hospital hospital({u"--drop-after"_s, u"3"_s});    // begin, delete, commit
    ServerDatabase database(hospital.ConnectionString());
    try {
        Transaction change(database);
        database.Query(u"DELETE FROM STATION..tbNurseUserRights"_s);
        change.Commit();
        QFAIL("The commit was answered");
    } catch (const DatabaseError &error) {
        QVERIFY2(error.Text().contains(u"check whether it was saved"), qPrintable(error.Text()));
    }
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseUserRights"_s), u"0"_s);
    QVERIFY(database.Exists(u"SELECT 1 FROM PATIENT_DATA..tbPatient"_s));
}

void TestServerDatabase::ASlowServerIsGivenUp()
{
    Hospital hospital({u"--delay"_s, u"1500"_s});
    ServerDatabase database(hospital.ConnectionString());
    const TimeLimit limit(database, 1);
    QCOMPARE(KindOf([&] { database.Value(u"SELECT 1"_s); }), DatabaseError::TimedOut);
}

QTEST_MAIN(TestServerDatabase)
#include "TestServerDatabase.moc"
