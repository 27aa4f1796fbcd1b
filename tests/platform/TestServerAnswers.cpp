#include "platform/sql/EmbeddedDatabase.h"

#include <QTest>

namespace {

QString Told(const Row &row, int column)
{
    if (row.Value(column).userType() == QMetaType::Bool)
        return row.Flag(column) ? u"true"_s : u"false"_s;
    return row.IsNull(column) ? u"NULL"_s : row.Text(column);
}

// An answer is its rows with "; " between them, and their values with "|"
QString Told(const Result &result)
{
    QStringList rows;
    for (const Row &row : result) {
        QStringList values;
        for (int column = 0; column < result.Columns().size(); ++column)
            values.append(Told(row, column));
        rows.append(values.join(u'|'));
    }
    return rows.join(u"; "_s);
}

void Case(const char *sql, const char *expected)
{
    QTest::newRow(sql) << QString::fromUtf8(sql) << QString::fromUtf8(expected);
}

}

// Where SQLite by itself would answer otherwise than a SQL Server, the embedded hospital answers as the server's
// documentation says, or refuses.
class TestServerAnswers : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void init();
    void Answers_data();
    void Answers();
    void Refusals_data();
    void Refusals();
    void BoundValuesHaveTheirTypes();
    void ComputedColumnsHaveTheirTypes();
    void AMissingTableFailsOnlyItsOwnStatement();

private:
    static void Dates();
    static void Amounts();
    static void Conversions();
    static void Texts();
    static void Queries();

    std::unique_ptr<EmbeddedDatabase> m_database;
};

void TestServerAnswers::init()
{
    m_database = std::make_unique<EmbeddedDatabase>(u":memory:"_s);
    for (
        const char16_t *definition : {
            u"CREATE VIEW Dear AS SELECT Code, Price * 2 AS Twice, Since FROM S..Item WHERE Price > 1",
            u"CREATE TABLE Item (No int IDENTITY(100, 1), Code varchar(3), Name varchar(8), Price money, Since datetime, IsFree bit)",
            u"CREATE TABLE Kept (Whole int, Cents decimal(9, 2), Amount money, Day datetime, Flag bit, Words varchar(8), Fixed char(3))",
            u"CREATE PROCEDURE Show @whole int, @words varchar(11) = 'none' AS SELECT @whole, @words",
            u"CREATE FUNCTION Half (@amount money) RETURNS int AS BEGIN RETURN @amount / 2 END",
        })
        m_database->Define(QString::fromUtf16(definition), u"S"_s);
    m_database->Query(u"INSERT INTO S..Item VALUES ('007', 'apple', 1.10, '2026-03-05', 1), "
                      "('8', 'Pear', 0.20, '2026-03-05 14:30', 0), ('10', 'APPLE', 0.10, '2025-12-31', 0)"_s);
}

void TestServerAnswers::Dates()
{
    Case("SELECT Code FROM S..Item WHERE Since >= '01/01/2999'", "");
    Case("SELECT Code FROM S..Item WHERE Since = '03/05/2026'", "007");
    Case("SELECT Code FROM S..Item WHERE Since BETWEEN '1/1/26' AND '20260305 2:30 PM'", "007; 8");
    Case("SELECT Code FROM S..Item WHERE Since IN ('Dec 31 2025', '2026-03-05T14:30:00')", "8; 10");
    Case("SELECT Code FROM S..Dear WHERE '03/04/2026' < Since", "007");
    Case("SELECT Since + 1, Since - 0.5 FROM S..Item WHERE No = 100", "03/06/2026|03/04/2026 12:00:00 PM");
    Case("SELECT CONVERT(datetime, '03/05/2026', 103)", "05/03/2026");
    Case("SELECT CONVERT(varchar, Since, 103), CONVERT(varchar, Since) FROM S..Item WHERE No = 101",
         "05/03/2026|Mar  5 2026  2:30PM");
    Case("SELECT CONVERT(varchar, CONVERT(datetime, '2026-12-31 23:59:59.999'), 121)", "2027-01-01 00:00:00.000");
    Case("SELECT DATEADD(day, DATEDIFF(day, 0, '03/05/2026 12:10 AM'), 0)", "03/05/2026");
    Case("SELECT CONVERT(varchar(10), '2026-03-05 00:00:00.000', 101)", "2026-03-05");
}

void TestServerAnswers::Amounts()
{
    Case("IF 0.1 + 0.2 - 0.3 = 0 SELECT 'exact'", "exact");
    Case("SELECT Code FROM S..Item WHERE Price * 3 = 3.30", "007");
    Case("SELECT COUNT(*) FROM S..Item WHERE Price < 1 HAVING SUM(Price) = 0.3", "2");
    Case("SELECT CONVERT(decimal(9, 2), 1.005), CONVERT(decimal, 2.5), ROUND(-2.675, 2)", "1.01|3|-2.68");
    Case("SELECT CONVERT(int, CONVERT(money, 2.7)), CONVERT(int, 2.7), S.dbo.Half(3)", "3|2|2");
    Case("SELECT ROUND(1255, -1), ROUND(1255, -1) / 100, ROUND(44.9, -1)", "1260|12|40");
    Case("SELECT 7 / 2, -7 % 2, 7 / 2.0, 7.5 % 2, CONVERT(money, 2) / 3", "3|-1|3.5|1.5|0.6666");
    Case("SELECT AVG(No + LEN(Code)), AVG(Price) FROM S..Item WHERE No < 102", "102|0.65");
    Case(
        "SELECT CONVERT(varchar, Price), CONVERT(varchar, Price * 1000, 1), CONVERT(varchar, 1.50) FROM S..Item WHERE No = 100",
        "1.10|1,100.00|1.50");
    Case("SELECT CASE WHEN 1 = 1 THEN 1 ELSE 0.5 END / 2", "0.5");
}

void TestServerAnswers::Conversions()
{
    Case("INSERT INTO S..Kept VALUES ('', '1', '', '', 'True', 12, 'a') SELECT * FROM S..Kept",
         "0|1|0|01/01/1900|true|12|a  ");
    Case("INSERT INTO S..Kept SELECT 2.7, 1.005, 1.00005, '03/05/2026', 5, 1.50, NULL SELECT * FROM S..Kept",
         "2|1.01|1.0001|03/05/2026|true|1.50|NULL");
    Case(
        "UPDATE S..Item SET Since = '', IsFree = 'false', Price = '1,250.5' SELECT DISTINCT Since, Price FROM S..Item WHERE IsFree = 0",
        "01/01/1900|1250.5");
    Case("SELECT Name FROM S..Item WHERE Code = 7", "apple");
    Case("SELECT Code FROM S..Item WHERE Code > 7 AND IsFree = 'False'", "8; 10");
    Case("SELECT Code FROM S..Item WHERE Code IN (SELECT No - 93 FROM S..Item)", "007; 8");
    Case("SELECT '1' + 2, '1' + '2', '6' / 4", "3|12|1");
    Case(
        "DECLARE @n int, @d datetime, @t varchar(2) SELECT ISNULL(@n, ''), ISNULL(@n, 2.7), ISNULL(@d, ''), ISNULL(@t, 'none'), COALESCE(@t, 'none')",
        "0|2|01/01/1900|no|none");
    Case("SELECT '007' UNION SELECT 7", "7");
    Case("DECLARE @t varchar = 'abc' SELECT @t, CONVERT(varchar(2), 123)", "a|*");
    Case("DECLARE @d datetime = '03/05/2026' EXEC S..Show @words = @d, @whole = '-4'", "-4|Mar  5 2026");
}

void TestServerAnswers::Texts()
{
    Case("SELECT REPLACE('aXbx', 'x', '-'), NULLIF('ABC', 'abc '), CHARINDEX('', 'a')", "a-b-|NULL|0");
    Case("SELECT MAX(Name + '!'), COUNT(DISTINCT RTRIM(Name)) FROM S..Item", "Pear!|2");
    Case(
        "SELECT SUBSTRING('abcdef', 0, 3), SUBSTRING('abcdef', -1, 3), SUBSTRING('abcdef', -5, 3), SUBSTRING('abc', 5, 1)",
        "ab|a||");
    Case("SELECT COUNT(*) FROM (SELECT NULL AS N UNION SELECT 'a' UNION SELECT 'A') u WHERE N = 'A'", "1");
}

void TestServerAnswers::Queries()
{
    Case("DECLARE @no int SELECT @no = No FROM S..Item WHERE IsFree = 0 SELECT @@ROWCOUNT, @no", "2|102");
    Case("DECLARE @no int UPDATE S..Item SET Price = 0 SELECT @no = No FROM S..Item WHERE No = 0 SELECT @@ROWCOUNT",
         "0");
    Case("UPDATE S..Item SET Price = 0 IF @@ROWCOUNT = 3 SELECT @@ROWCOUNT", "0");
    Case(
        "UPDATE S..Item SET Price = (SELECT SUM(o.Price) FROM S..Item o WHERE o.No <= Item.No) SELECT Price, @@ROWCOUNT FROM S..Item",
        "1.1|3; 1.3|3; 1.4|3");
    Case("INSERT INTO S..Item (Code) VALUES ('x') SELECT SCOPE_IDENTITY()", "103");
    Case("DECLARE @all varchar(20) = '' SELECT @all = @all + Code + ',' FROM S..Item ORDER BY Price SELECT @all",
         "10,8,007,");
    Case("SELECT LEN(Name) + 1 AS Size, COUNT(*) FROM S..Item GROUP BY LEN(Name) ORDER BY Size DESC", "6|2; 5|1");
    Case("SELECT (SELECT Twice FROM S..Dear d WHERE d.Code = Item.Code) FROM S..Item ORDER BY No", "2.2; NULL; NULL");
    Case("SELECT TOP 1 Code FROM S..Item UNION ALL SELECT 'z' UNION ALL SELECT 'B' ORDER BY Code DESC", "z; B; 007");
}

void TestServerAnswers::Answers_data()
{
    QTest::addColumn<QString>("sql");
    QTest::addColumn<QString>("expected");
    Dates();
    Amounts();
    Conversions();
    Texts();
    Queries();
}

void TestServerAnswers::Answers()
{
    QFETCH(QString, sql);
    QFETCH(QString, expected);
    try {
        QCOMPARE(Told(m_database->Query(sql)), expected);
    } catch (const DatabaseError &error) {
        QFAIL(error.what());
    }
}

void TestServerAnswers::Refusals_data()
{
    QTest::addColumn<QString>("sql");
    QTest::addColumn<QString>("why");
    Case("SELECT 'No. ' + 7", "cannot be converted to int");
    Case("SELECT No FROM S..Item WHERE Name = 7", "cannot be converted to int");
    Case("SELECT CASE WHEN 1 = 1 THEN 'none' ELSE 0 END", "cannot be converted to int");
    Case("SELECT CONVERT(int, '2.7')", "cannot be converted to int");
    Case("SELECT CONVERT(tinyint, 256)", "cannot be converted to tinyint");
    Case("INSERT INTO S..Kept (Cents) VALUES ('')", "cannot be converted to decimal");
    Case("INSERT INTO S..Kept (Cents) VALUES (10000000)", "cannot be converted to decimal");
    Case("INSERT INTO S..Kept (Whole) VALUES (GETDATE())", "without CONVERT");
    Case("SELECT No FROM S..Item WHERE Since > '13/01/2026'", "cannot be converted to datetime");
    Case("SELECT CONVERT(varchar, GETDATE(), 130)", "date style 130");
    Case("SELECT Price / 0 FROM S..Item", "Divide by zero");
    Case("SELECT 1 % 0", "Divide by zero");
    Case("SELECT LEFT('abc', -1)", "Invalid length");
    Case("SELECT SUBSTRING('abc', 2, -1)", "Invalid length");
    Case("SELECT 1e3", "the number");
    Case("SELECT (SELECT Code FROM S..Item)", "more than 1 value");
    Case("SELECT Code, COUNT(*) FROM S..Item", "neither in GROUP BY");
    Case("SELECT Name FROM S..Item GROUP BY LEN(Name)", "neither in GROUP BY");
    Case("SELECT Name FROM S..Item GROUP BY Name ORDER BY No", "neither in GROUP BY");
    Case("SELECT Name FROM S..Item GROUP BY 1", "GROUP BY a constant");
    Case("SELECT DISTINCT Name FROM S..Item ORDER BY No", "does not select");
    Case("SELECT No AS Number FROM S..Item WHERE Number = 1", "no such column");
    Case("SELECT Code FROM S..Item, S..Dear", "ambiguous");
    Case("SELECT * FROM (SELECT No FROM S..Item)", "without an alias");
    Case("SELECT * FROM (SELECT No + 1 FROM S..Item) d", "no name");
    Case("SELECT * FROM (SELECT No FROM S..Item ORDER BY No) d", "without TOP");
    Case("SELECT No FROM S..Item WHERE IsFree", "in the place of a condition");
    Case("SELECT (No > 1) FROM S..Item", "in the place of a value");
    Case("SELECT SUM(Code) FROM S..Item", "SUM of varchar");
    Case("SELECT MAX(IsFree) FROM S..Item", "MAX of bit");
    Case("SELECT No AS Key FROM S..Item", "reserved word Key");
    Case("INSERT INTO S..Item (No) VALUES (1)", "identity column");
    Case("DECLARE @a int, @b int SELECT @a = 1, @b = @a", "after the same SELECT");
    Case("EXEC S..Show 1 + 1", "an expression as an argument");
    Case("EXEC S..Show 1, @other = 2", "@other is not a parameter");
    Case("EXEC S..Show @words = 'x'", "expects parameter '@whole'");
}

void TestServerAnswers::Refusals()
{
    QFETCH(QString, sql);
    QFETCH(QString, why);
    try {
        QFAIL(qPrintable(u"It answers: "_s + Told(m_database->Query(sql))));
    } catch (const DatabaseError &error) {
        QVERIFY2(error.Text().contains(why), error.what());
    }
}

void TestServerAnswers::BoundValuesHaveTheirTypes()
{
    const QString byCode = u"SELECT ? + Name FROM S..Item WHERE Code = ?"_s;
    QCOMPARE(Told(m_database->Query(byCode, u"an ", u"7")), u""_s);
    QCOMPARE(Told(m_database->Query(byCode, u"an ", 7)), u"an apple"_s);
    QCOMPARE(Told(m_database->Query(u"SELECT Code FROM S..Item WHERE Since < ?"_s, u"01/01/2026")), u"10"_s);
    QCOMPARE(Told(m_database->Call(u"S..Show"_s, u"", QDateTime())), u"0|NULL"_s);
}

void TestServerAnswers::ComputedColumnsHaveTheirTypes()
{
    const Result result = m_database->Query(
        u"SELECT SUM(Price), MAX(Since), CONVERT(varchar, MAX(Since), 121), CONVERT(bit, 2), CONVERT(decimal, 2) FROM S..Item"_s);
    const Row row = result.First();
    QCOMPARE(row.Value(0).value<Money>(), Money::FromDouble(1.4));
    QCOMPARE(row.Value(1), QVariant(QDateTime(QDate(2026, 3, 5), QTime(14, 30))));
    QCOMPARE(row.Value(2).userType(), QMetaType::QString);
    QCOMPARE(row.Value(3).userType(), QMetaType::Bool);
    QCOMPARE(row.Value(4), QVariant(2));
    QCOMPARE(result.Columns().join(u""), u""_s);
}

void TestServerAnswers::AMissingTableFailsOnlyItsOwnStatement()
{
    m_database->Define(
        u"CREATE PROCEDURE Read1 @later bit AS IF @later = 1 SELECT *, Size + 1 FROM S..Later ELSE SELECT 0"_s, u"S"_s);
    QCOMPARE(Told(m_database->Call(u"S..Read1"_s, false)), u"0"_s);
    QVERIFY_THROWS_EXCEPTION(DatabaseError, m_database->Call(u"S..Read1"_s, true));

    m_database->Define(u"CREATE TABLE Later (Size int DEFAULT '4', Name varchar(3))"_s, u"S"_s);
    m_database->Query(u"INSERT INTO S..Later (Name) VALUES ('new')"_s);
    QCOMPARE(Told(m_database->Call(u"S..Read1"_s, true)), u"4|new|5"_s);
}

QTEST_GUILESS_MAIN(TestServerAnswers)
#include "TestServerAnswers.moc"
