#include "platform/sql/EmbeddedDatabase.h"

#include <QTemporaryDir>
#include <QTest>

// The T-SQL that the hospital speaks, on the embedded engine. What a SQL Server does is the measure.
class TestEmbeddedDatabase : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void Expressions_data();
    void Expressions();
    void Refusals_data();
    void Refusals();
    void ColumnsKeepWhatAServerWould();
    void ProceduresTakeDefaultsAndNames();
    void AFailedProcedureLeavesNothing();
    void VariablesKeepTheirValueWithoutARow();
    void TwoProgramsWriteAtOnce();
    void ANewDefinitionHoldsForEveryProgram();

private:
    QString Fail(const std::function<void()> &action) const;

    std::unique_ptr<QTemporaryDir> m_folder;
    std::unique_ptr<EmbeddedDatabase> m_database;
};

void TestEmbeddedDatabase::init()
{
    m_database.reset();
    m_folder = std::make_unique<QTemporaryDir>();
    m_database = std::make_unique<EmbeddedDatabase>(m_folder->filePath(u"hospital.db"_s), u"WARD-PC"_s);
    m_database->SetClock(QDateTime(QDate(2026, 2, 28), QTime(17, 5, 9, 123)));
    m_database->Define(
        u"CREATE TABLE tbBed (No int IDENTITY(1, 1), Name varchar(8) NOT NULL, Price money, Since datetime, IsFree "
        "bit DEFAULT 1)"_s,
        u"STATION"_s);
    m_database->Query(
        u"INSERT INTO STATION..tbBed (Name, Price, Since) VALUES ('Muñoz', 10.5, GETDATE()), ('muñoz ', NULL, "
        "NULL), ('Munoz', 3, NULL)"_s);
}

QString TestEmbeddedDatabase::Fail(const std::function<void()> &action) const
{
    try {
        action();
    } catch (const DatabaseError &error) {
        return error.Text();
    }
    return {};
}

void TestEmbeddedDatabase::Expressions_data()
{
    QTest::addColumn<QString>("expected");
    const auto row = [](const char *sql, const QString &expected) { QTest::newRow(sql) << expected; };
    row("'a' + 'b' + CONVERT(varchar(3), 12)", u"ab12"_s);
    row("1 + 2 * 3 - 4 / 2", u"5"_s);
    row("ISNULL(NULL, 'x') + RTRIM('y  ') + LEFT('abc', 2) + RIGHT('abc', 1)", u"xyabc"_s);
    row("CASE WHEN 'ABC ' = 'abc' THEN 'same' ELSE 'other' END", u"same"_s);
    row("CASE 'b' WHEN 'A' THEN 1 WHEN 'B' THEN 2 END", u"2"_s);
    row("CASE WHEN 'Munoz' = 'Muñoz' THEN 'same' ELSE 'other' END", u"other"_s);
    row("CASE WHEN 'O''Brien' LIKE 'o_b[a-r]%' THEN 1 ELSE 0 END", u"1"_s);
    row("CASE WHEN 'x' NOT IN ('A', 'X') OR NULL = NULL THEN 1 ELSE 0 END", u"0"_s);
    row("LEN('ab  ') + CHARINDEX('B', 'abc')", u"4"_s);
    row("CONVERT(varchar(10), GETDATE(), 101)", u"02/28/2026"_s);
    row("CONVERT(varchar(19), GETDATE(), 121)", u"2026-02-28 17:05:09"_s);
    row("DATEADD(month, 1, CONVERT(datetime, '01/31/2026 05:06:07 PM'))", u"02/28/2026 05:06:07 PM"_s);
    row("DATEDIFF(day, '2026-02-27 23:59:00', GETDATE())", u"1"_s);
    row("DATEPART(dw, GETDATE())", u"7"_s);
    row("HOST_NAME()", u"WARD-PC"_s);
    row("CONVERT(money, '1,250.50') * 2", u"2501"_s);
    row("(SELECT COUNT(*) FROM STATION.dbo.tbBed b WHERE b.Name = 'MUÑOZ')", u"2"_s);
    row("(SELECT TOP 1 Name FROM station..tbbed WHERE Price BETWEEN 1 AND 5 ORDER BY No DESC)", u"Munoz"_s);
    row("(SELECT Price / 2 FROM STATION..tbBed WHERE No = 3)", u"1.5"_s);
    row("(SELECT TOP 1 COUNT(*) FROM STATION..tbBed GROUP BY LTRIM(Name) ORDER BY LTRIM(Name) DESC)", u"2"_s);
    row("CASE WHEN ISNULL(NULL, '9') > 10 OR ISNULL(NULL, 1) <> '1' THEN 'as texts' ELSE 'as numbers' END",
        u"as numbers"_s);
    row("CASE WHEN CONVERT(datetime, '2026-02-28') = '02/28/2026' THEN 'as dates' ELSE 'as texts' END", u"as dates"_s);
    row("PWDCOMPARE('secret', PWDENCRYPT('secret')) + PWDCOMPARE('Secret', PWDENCRYPT('secret'))", u"1"_s);
}

void TestEmbeddedDatabase::Expressions()
{
    QFETCH(QString, expected);
    const Result result = m_database->Query(u"SELECT "_s + QString::fromUtf8(QTest::currentDataTag()) + u" AS Value"_s);
    QCOMPARE(result.First().Text(u"value"), expected);
}

void TestEmbeddedDatabase::Refusals_data()
{
    QTest::addColumn<QString>("why");
    const auto row = [](const char *sql, const QString &why) { QTest::newRow(sql) << why; };
    row("SELECT SOUNDEX('x')", u"SOUNDEX"_s);
    row("SELECT Title = Name FROM STATION..tbBed", u"\"=\""_s);
    row("UPDATE STATION..tbBed SET Price = 1 FROM STATION..tbBed", u"UPDATE ... FROM"_s);
    row("BEGIN TRANSACTION", u"BEGIN TRANSACTION"_s);
    row("RAISERROR('x', 16, 1) SELECT 1", u"RAISERROR without RETURN"_s);
    row("SELECT @missing", u"@missing was not declared"_s);
    row("SELECT CONVERT(int, 'ten')", u"cannot be converted to int"_s);
    row("SELECT Nothing FROM STATION..tbBed", u"no such column"_s);
}

void TestEmbeddedDatabase::Refusals()
{
    QFETCH(QString, why);
    const QString error = Fail([this] { m_database->Query(QString::fromUtf8(QTest::currentDataTag())); });
    QVERIFY2(error.contains(why), qPrintable(error));
}

void TestEmbeddedDatabase::ColumnsKeepWhatAServerWould()
{
    const Row bed
        = m_database->Query(u"SELECT * FROM STATION..tbBed WHERE Price = ?"_s, Money::FromDouble(10.5)).First();
    QCOMPARE(bed.Value(u"Price").userType(), qMetaTypeId<Money>());
    QCOMPARE(bed.Value(u"IsFree"), QVariant(true));
    QCOMPARE(bed.Moment(u"Since"), QDateTime(QDate(2026, 2, 28), QTime(17, 5, 9, 123)));

    m_database->Query(u"UPDATE STATION..tbBed SET Price = Price * 1.1 / 3 WHERE No = 1"_s);
    QCOMPARE(m_database->Value(u"SELECT SUM(Price) * 10000 FROM STATION..tbBed WHERE No = 1"_s).value<Money>(),
             Money::FromDouble(38500));

    QVERIFY(Fail([this] {
                m_database->Query(u"INSERT INTO STATION..tbBed (Name) VALUES ('123456789')"_s);
            }).contains(u"too short"));
    m_database->Query(u"UPDATE STATION..tbBed SET Price = '1,250.50' WHERE No = 1"_s);
    QCOMPARE(m_database->Value(u"SELECT Price FROM STATION..tbBed WHERE No = 1"_s).value<Money>(),
             Money::FromDouble(1250.5));
    QVERIFY(Fail([this] {
                m_database->Query(u"UPDATE STATION..tbBed SET IsFree = 'yes'"_s);
            }).contains(u"cannot be converted to bit"));
    QVERIFY(Fail([this] {
                m_database->Query(u"UPDATE STATION..tbBed SET Price = 'ten'"_s);
            }).contains(u"cannot be converted"));
    QVERIFY(Fail([this] {
                m_database->Query(u"UPDATE STATION..tbBed SET Since = '02/30/2026'"_s);
            }).contains(u"cannot be converted to datetime"));
}

void TestEmbeddedDatabase::ProceduresTakeDefaultsAndNames()
{
    m_database->Define(
        u"CREATE PROCEDURE Inner1 @a int, @b varchar(3) = 'bbb', @c datetime = NULL AS SELECT @a AS A, @b AS B, @c "
        "AS C"_s,
        u"STATION"_s);
    m_database->Define(
        u"CREATE PROCEDURE Outer1 @a int AS DECLARE @twice int = @a * 2; EXEC STATION..Inner1 @twice, @c = "
        "'12/31/2026'"_s,
        u"STATION"_s);

    const Row direct = m_database->Call(u"station.dbo.inner1"_s, u"7"_s, u"abcdef"_s).First();
    QCOMPARE(direct.Text(u"A") + direct.Text(u"B") + direct.Text(u"C"), u"7abc"_s);
    const Row nested = m_database->Call(u"STATION..Outer1"_s, 4).First();
    QCOMPARE(nested.Text(u"A") + nested.Text(u"B") + nested.Text(u"C"), u"8bbb12/31/2026"_s);

    QVERIFY(Fail([this] { m_database->Call(u"STATION..Inner1"_s); }).contains(u"expects parameter '@a'"));
    QVERIFY(Fail([this] { m_database->Call(u"STATION..Inner1"_s, 1, 2, 3, 4); }).contains(u"too many arguments"));
    QCOMPARE(m_database
                 ->Value(u"SELECT COUNT(*) FROM STATION.INFORMATION_SCHEMA.PARAMETERS WHERE SPECIFIC_NAME = 'inner1'"_s)
                 .toInt(),
             3);
}

void TestEmbeddedDatabase::AFailedProcedureLeavesNothing()
{
    m_database->Define(
        u"CREATE PROCEDURE Move1 @to varchar(8) AS UPDATE STATION..tbBed SET Name = @to; "
        "IF @to = '' BEGIN RAISERROR('No name', 16, 1); RETURN; END DELETE STATION..tbBed WHERE No > 1"_s,
        u"STATION"_s);
    QCOMPARE(Fail([this] { m_database->Call(u"STATION..Move1"_s, u""_s); }), u"No name"_s);
    QCOMPARE(m_database->Value(u"SELECT COUNT(*) FROM STATION..tbBed WHERE Name = ''"_s).toInt(), 0);
    m_database->Call(u"STATION..Move1"_s, u"x"_s);
    QCOMPARE(m_database->Value(u"SELECT COUNT(*) FROM STATION..tbBed"_s).toInt(), 1);

    {
        const Transaction undone(*m_database);
        m_database->Query(u"DELETE FROM STATION..tbBed"_s);
        QVERIFY(Fail([this] { const Transaction second(*m_database); }).contains(u"open already"));
    }
    QCOMPARE(m_database->Value(u"SELECT COUNT(*) FROM STATION..tbBed"_s).toInt(), 1);
}

void TestEmbeddedDatabase::VariablesKeepTheirValueWithoutARow()
{
    const Result result = m_database->Query(
        u"DECLARE @name varchar(8) = 'kept', @count int; SELECT @name = Name FROM STATION..tbBed WHERE No = ?; "
        "SET @count = 0; WHILE @count < 3 SET @count = @count + 1; UPDATE STATION..tbBed SET Price = 0; SELECT @name AS N, @count AS C, @@ROWCOUNT AS R"_s,
        99);
    QCOMPARE(result.First().Text(u"N") + result.First().Text(u"C") + result.First().Text(u"R"), u"kept33"_s);
}

void TestEmbeddedDatabase::TwoProgramsWriteAtOnce()
{
    EmbeddedDatabase other(m_folder->filePath(u"hospital.db"_s));
    const auto add = [](Database &database) {
        for (int i = 0; i < 50; ++i) {
            Transaction change(database);
            const int next = database.Value(u"SELECT MAX(No) FROM STATION..tbBed"_s).toInt() + 1;
            database.Query(u"INSERT INTO STATION..tbBed (Name) VALUES (?)"_s, QString::number(next));
            change.Commit();
        }
    };
    const std::unique_ptr<QThread> second(QThread::create([&] { add(other); }));
    second->start();
    add(*m_database);
    second->wait();
    QCOMPARE(m_database->Value(u"SELECT COUNT(DISTINCT Name) FROM STATION..tbBed WHERE No > 3"_s).toInt(), 100);
}

void TestEmbeddedDatabase::ANewDefinitionHoldsForEveryProgram()
{
    EmbeddedDatabase other(m_folder->filePath(u"hospital.db"_s));
    for (const int answer : {1, 2}) {
        m_database->Define(u"CREATE PROCEDURE GetAnswer AS SELECT %1 AS Answer"_s.arg(answer), u"STATION"_s);
        m_database->Define(u"CREATE VIEW Answers AS SELECT %1 AS Answer"_s.arg(answer), u"STATION"_s);
        for (Database *program : {m_database.get(), &other}) {
            QCOMPARE(program->Call(u"STATION..GetAnswer"_s).First().Integer(0), answer);
            QCOMPARE(program->Value(u"SELECT Answer FROM STATION..Answers"_s).toInt(), answer);
        }
    }
}

QTEST_MAIN(TestEmbeddedDatabase)
#include "TestEmbeddedDatabase.moc"
