#include "Hospital.h"
#include "Nurse.h"
#include "data/Errors.h"
#include "platform/database/ServerDatabase.h"

#include <QElapsedTimer>
#include <QTcpServer>
#include <QTemporaryFile>
#include <QTest>

#include <malloc.h>

// The road to the hospital's own server: what the driver does when the connection or the server fails.
class TestServerDatabase : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void CarriesEveryValue();
    void AnsweredLoginsAreTold();
    void ARefusedLoginLeavesNothingBehind();
    void ALostConnectionIsOpenedAgain();
    void ALostCommitIsNotCalledAFailure();
    void ASaveThatWasLostMaySaveAgain();
    void ASlowServerIsGivenUp();
    void AFailedConnectionSaysWhy();
    void TakesAnyPassword();
    void ASilentServerFreezesNoTransaction();
    void ATimeOutEndsTheConnection();
    void AFailedTransactionTakesNothingMore();
    void ARefusedCommitIsAFailure();
    void BindsTextsAsTheKeysAre();
    void AValueReadsTheSameInEveryType();
    void AWholeNumberIsNoAmount();
    void ACharComesWithoutItsBlanks();
    void KnowsWhetherARowChanged();
    void TellsTheHospitalsErrorWhole();
    void ADeadlocksVictimMaySaveAgain();

private:
    static std::optional<DatabaseError::Kind> KindOf(const std::function<void()> &action)
    {
        try {
            action();
        } catch (const DatabaseError &error) {
            return error.kind;
        }
        return std::nullopt;
    }

    static QString TextOf(const std::function<void()> &action)
    {
        try {
            action();
        } catch (const DatabaseError &error) {
            return error.Text();
        }
        return u"Nothing failed"_s;
    }

    static QStringList Answering(const QString &text, const QString &json) { return {u"--answer"_s, text, json}; }

    static inline const QString deleteRights = u"DELETE FROM STATION..tbNurseUserRights"_s;
    static inline const QString hasRights = u"SELECT 1 FROM STATION..tbNurseUserRights"_s;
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

void TestServerDatabase::ARefusedLoginLeavesNothingBehind()
{
    Hospital hospital({u"--password"_s, u"y"_s});
    const QString wrong = hospital.ConnectionString().replace(u"PWD=y"_s, u"PWD=secret"_s);
    const auto useAfterLogins = [&](int logins) {
        for (int login = 0; login < logins; ++login)
            KindOf([&] { ServerDatabase database(wrong); });
        return qint64(mallinfo2().uordblks);
    };
    const qint64 before = useAfterLogins(2);    // the first ones load the driver
    constexpr int handleSize = 50'000;          // bytes, at the least
    QVERIFY(useAfterLogins(5) - before < handleSize);
}

void TestServerDatabase::ALostConnectionIsOpenedAgain()
{
    Hospital hospital({u"--drop-after"_s, u"2"_s});
    ServerDatabase database(hospital.ConnectionString());
    QCOMPARE(database.ServerName(), u"127.0.0.1"_s);    // which the stations show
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
        QCOMPARE(error.kind, DatabaseError::InDoubt);
        Hospital another;
        ExpectMessage(error.Text() + u" Please check whether it was saved before you repeat it."_s);
        ReportError(another.Station(), nullptr, error);
    }
    QCOMPARE(hospital.Value(u"SELECT COUNT(*) FROM STATION..tbNurseUserRights"_s), u"0"_s);
    QVERIFY(database.Exists(u"SELECT 1 FROM PATIENT_DATA..tbPatient"_s));
}

void TestServerDatabase::ASaveThatWasLostMaySaveAgain()
{
    Hospital hospital({u"--drop-after"_s, u"2"_s});    // begin, delete
    ServerDatabase database(hospital.ConnectionString());
    {
        const Transaction change(database);
        QCOMPARE(KindOf([&] { database.Query(deleteRights); }), DatabaseError::Undone);
    }
    QVERIFY(database.Exists(hasRights));
}

void TestServerDatabase::ASlowServerIsGivenUp()
{
    Hospital hospital({u"--delay"_s, u"1500"_s});
    ServerDatabase database(hospital.ConnectionString());
    const TimeLimit limit(database, 1);
    QCOMPARE(KindOf([&] { database.Value(u"SELECT 1"_s); }), DatabaseError::TimedOut);
}

void TestServerDatabase::AFailedConnectionSaysWhy()
{
    QVERIFY(TextOf([] { ServerDatabase(u"DSN=Nowhere"_s); }).contains(u"Data source name not found"));
    QVERIFY(TextOf([] { ServerDatabase(u"Driver=Missing"_s); }).contains(u"Can't open lib 'Missing'"));

    Hospital hospital({u"--password"_s, u"y"_s});    // the stand-in cannot encrypt
    QCOMPARE(KindOf([&] { ServerDatabase(hospital.ConnectionString() + u"Encryption=require;"_s); }),
             DatabaseError::Unreachable);
}

void TestServerDatabase::TakesAnyPassword()
{
    for (const QString &password : {u"a}b"_s, u"end}"_s, u"a;b=c"_s, u"{open"_s, u" blank "_s}) {
        Hospital hospital({u"--password"_s, password});
        const QString connection = hospital.ConnectionString().section(u"PWD="_s, 0, 0);
        QCOMPARE(KindOf([&] { ServerDatabase database(connection); }), DatabaseError::LoginRefused);
        QCOMPARE(password + TextOf([&] { ServerDatabase(WithPassword(connection, password)); }),
                 password + u"Nothing failed"_s);
    }
}

void TestServerDatabase::ASilentServerFreezesNoTransaction()
{
    const struct {
        int silentFrom;    // begin, delete, and commit or rollback
        bool commits;
        QString told;
    } cases[] = {{1, true, u"did not answer in time"_s},
                 {3, true, u"lost at the end of the save"_s},
                 {3, false, u"Nothing failed"_s}};
    for (const auto &each : cases) {
        Hospital hospital({u"--silent-from"_s, QString::number(each.silentFrom)});
        ServerDatabase database(hospital.ConnectionString());
        const QString told = TextOf([&] {
            const TimeLimit limit(database, 2);
            Transaction change(database);
            database.Query(deleteRights);
            if (each.commits)
                change.Commit();
        });
        QVERIFY2(told.contains(each.told), qPrintable(told));
        QVERIFY(database.Exists(hasRights));
    }
}

void TestServerDatabase::ATimeOutEndsTheConnection()
{
    Hospital hospital({u"--delay"_s, u"1500"_s});
    ServerDatabase database(hospital.ConnectionString());
    database.Query(u"BEGIN TRANSACTION"_s);    // as a procedure does that is then given up
    QCOMPARE(KindOf([&] {
                 const TimeLimit limit(database, 1);
                 database.Value(u"SELECT 1"_s);
             }),
             DatabaseError::TimedOut);
    database.Query(deleteRights);
    QVERIFY(!hospital.Inside().Exists(hasRights));    // saved, not waiting in that transaction
}

void TestServerDatabase::AFailedTransactionTakesNothingMore()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    {
        Transaction change(database);
        database.Query(deleteRights);
        QCOMPARE(KindOf([&] { database.Call(u"STATION..NoSuchProcedure"_s); }), DatabaseError::Statement);
        QVERIFY(TextOf([&] { database.Query(deleteRights); }).contains(u"Nothing was saved"));
        QVERIFY(TextOf([&] { change.Commit(); }).contains(u"Nothing was saved"));
    }
    Transaction next(database);
    QVERIFY(database.Exists(hasRights));
    next.Commit();
}

void TestServerDatabase::ARefusedCommitIsAFailure()
{
    Hospital hospital(Answering(u"commit"_s, uR"({"error": [3930, "The transaction cannot be committed."]})"_s));
    ServerDatabase database(hospital.ConnectionString());
    QCOMPARE(KindOf([&] {
                 Transaction change(database);
                 database.Query(deleteRights);
                 change.Commit();
             }),
             DatabaseError::Statement);
    QVERIFY(database.Exists(hasRights));
}

void TestServerDatabase::BindsTextsAsTheKeysAre()
{
    QTemporaryFile log;
    QVERIFY(log.open());
    Hospital hospital({u"--log"_s, log.fileName()});
    ServerDatabase database(hospital.ConnectionString());
    const QString longest(9000, u'x');
    const Row row = database
                        .Query(u"SELECT ? AS A, ? AS B, ? AS C, ? AS D, ? AS E"_s, u"3W"_s, u""_s, u"Cariño"_s, longest,
                               QDateTime())
                        .First();
    QCOMPARE((QStringList{row.Text(u"A"), row.Text(u"B"), row.Text(u"C"), row.Text(u"D")}),
             (QStringList{u"3W"_s, u""_s, u"Cariño"_s, longest}));
    QVERIFY(!row.IsNull(u"B") && row.IsNull(u"E"));
    const QByteArray request = log.readAll();
    QVERIFY2(request.contains("@P1 VARCHAR(8000),@P2 VARCHAR(8000),@P3 NVARCHAR(4000)"), request.right(200));
}

void TestServerDatabase::AValueReadsTheSameInEveryType()
{
    for (const QString &type : {u"money"_s, u"decimal"_s, u"float"_s, u"int"_s, u"bit"_s}) {
        Hospital hospital(
            Answering(u"Computed"_s, uR"({"results": [{"columns": [["", "%1"]], "rows": [[1]]}]})"_s.arg(type)));
        ServerDatabase database(hospital.ConnectionString());
        const QVariant value = database.Value(u"SELECT Computed"_s);
        QCOMPARE(value.toString() + type, u'1' + type);
        QVERIFY(value.toInt() == 1 && value.toDouble() == 1 && value.toBool());
        QCOMPARE(value.value<Money>(), Money::FromDouble(1));
        const Row row = database.Query(u"SELECT Computed"_s).First();
        QCOMPARE(row.Text(0) + type, u'1' + type);
        QVERIFY2(row.Flag(0) && row.Integer(0) == 1 && row.Amount(0) == Money::FromDouble(1), qPrintable(type));
    }
}

// A hospital may keep the numbers of its patients as decimals, and lists show an amount as "8,000,148.00"
void TestServerDatabase::AWholeNumberIsNoAmount()
{
    Hospital hospital(Answering(
        u"tbPatient"_s,
        uR"({"results": [{"columns": [["No", "decimal"], ["Long", "decimal"], ["Owes", "money"], ["None", "decimal"]], )"
        uR"("rows": [[8000148, "12345678901234567890", 25, null]]}]})"_s));
    const Row row
        = ServerDatabase(hospital.ConnectionString()).Query(u"SELECT * FROM PATIENT_DATA..tbPatient"_s).First();
    QCOMPARE(row.Value(u"No"), QVariant(8000148));
    QCOMPARE(row.Value(u"Long"), QVariant(u"12345678901234567890"_s));
    QCOMPARE(row.Value(u"Owes"), QVariant::fromValue(Money::FromDouble(25)));
    QVERIFY(row.IsNull(u"None"));
}

// Or the shift that is proposed would be none of those listed
void TestServerDatabase::ACharComesWithoutItsBlanks()
{
    Hospital hospital(Answering(
        u"tbNurseShifts"_s,
        uR"=({"results": [{"columns": [["Shift", "char(12)"]], "rows": [["6AM-2PM"], [" 2PM"], [""], [null]]}]})="_s));
    ServerDatabase database(hospital.ConnectionString());
    QStringList shifts;
    for (const Row &row : database.Query(u"SELECT Shift FROM STATION..tbNurseShifts"_s))
        shifts.append(row.IsNull(0) ? u"none"_s : row.Text(0));
    QCOMPARE(shifts, (QStringList{u"6AM-2PM"_s, u" 2PM"_s, u""_s, u"none"_s}));
}

void TestServerDatabase::KnowsWhetherARowChanged()
{
    Hospital hospital;
    Database &database = hospital.Station().database;
    const QString rename = u"UPDATE STATION..tbNurseUserRights SET EmployeeRights = '|1' WHERE EmployeeID = ?"_s;
    QVERIFY(database.Change(rename, u"NURSE1"_s));
    QVERIFY(!database.Change(rename, u"NOBODY"_s));

    // A trigger has counted rows of its own and sent a result
    Hospital triggered(Answering(
        u"tbNurseUserRights"_s,
        uR"({"results": [{"affected": 0}, {"affected": 3}, )"
        uR"({"columns": [["Changed", "int"]], "rows": [[3]]}, {"columns": [["Changed", "int"]], "rows": [[0]]}]})"_s));
    QVERIFY(!ServerDatabase(triggered.ConnectionString()).Change(deleteRights));
}

void TestServerDatabase::TellsTheHospitalsErrorWhole()
{
    Hospital hospital(Answering(u"Issue"_s,
                                uR"({"results": [{"info": [0, "checking"]}, {"affected": 1}], )"
                                uR"("error": [50000, "[Ward] Stock of [PARACETAMOL] is too low"]})"_s));
    ServerDatabase database(hospital.ConnectionString());
    QCOMPARE(TextOf([&] { database.Call(u"INVENTORY..Issue"_s, 1); }), u"[Ward] Stock of [PARACETAMOL] is too low"_s);
}

void TestServerDatabase::ADeadlocksVictimMaySaveAgain()
{
    Hospital hospital(
        Answering(u"tbNurseUserRights"_s,
                  uR"({"error": [1205, "Transaction (Process ID 53) was deadlocked on lock resources."]})"_s));
    ServerDatabase database(hospital.ConnectionString());
    const auto write = [&] { database.Query(deleteRights); };
    QCOMPARE(KindOf(write), DatabaseError::Deadlocked);
    const Transaction change(database);
    QCOMPARE(KindOf(write), DatabaseError::Undone);
}

QTEST_MAIN(TestServerDatabase)
#include "TestServerDatabase.moc"
