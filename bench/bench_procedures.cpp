// A procedure call on the embedded hospital against the same statements prepared by hand on SQLite.

#include "Bench.h"
#include "platform/sql/EmbeddedDatabase.h"

#include <QTemporaryDir>

int main()
{
    const QTemporaryDir folder;
    const QString file = folder.filePath(u"bench.db"_s);
    EmbeddedDatabase database(file);
    database.Define(u"CREATE TABLE tbBed (No int NOT NULL PRIMARY KEY, Name varchar(20), Price money)"_s, u"STATION"_s);
    database.Query(u"DECLARE @no int = 0; WHILE @no < 5000 BEGIN INSERT INTO STATION..tbBed VALUES (@no, 'Bed ' + "
                   "CONVERT(varchar(5), @no), @no); SET @no = @no + 1; END"_s);
    database.Define(
        u"CREATE PROCEDURE Find1 @no int AS DECLARE @price money; SELECT @price = Price FROM STATION..tbBed WHERE "
        "No = @no; "
        "IF @price > 10 UPDATE STATION..tbBed SET Price = @price + 1 WHERE No = @no; "
        "SELECT No, Name, Price FROM STATION..tbBed WHERE No >= @no AND No < @no + 20"_s,
        u"STATION"_s);

    sqlite3 *plain = nullptr;
    sqlite3_open(file.toUtf8().constData(), &plain);
    sqlite3_exec(plain, "PRAGMA synchronous = FULL", nullptr, nullptr, nullptr);
    sqlite3_create_collation(plain, "TSQL", SQLITE_UTF8, nullptr,
                             [](void *, int, const void *, int, const void *) { return 0; });
    const auto prepare = [plain](const char *sql) {
        sqlite3_stmt *statement = nullptr;
        sqlite3_prepare_v2(plain, sql, -1, &statement, nullptr);
        return statement;
    };
    sqlite3_stmt *price = prepare("SELECT Price FROM [STATION..tbBed] WHERE No = ?1");
    sqlite3_stmt *update = prepare("UPDATE [STATION..tbBed] SET Price = ?2 WHERE No = ?1");
    sqlite3_stmt *list = prepare("SELECT No, Name, Price FROM [STATION..tbBed] WHERE No >= ?1 AND No < ?1 + 20");

    sqlite3_exec(plain, "BEGIN", nullptr, nullptr, nullptr);
    const double byHand = Microseconds(5000, [&] {
        sqlite3_bind_int(price, 1, 700);
        sqlite3_step(price);
        const double before = sqlite3_column_double(price, 0);
        sqlite3_reset(price);
        sqlite3_bind_int(update, 1, 700);
        sqlite3_bind_double(update, 2, before + 1);
        sqlite3_step(update);
        sqlite3_reset(update);
        sqlite3_bind_int(list, 1, 700);
        QList<QVariantList> rows;
        while (sqlite3_step(list) == SQLITE_ROW) {
            rows.append({sqlite3_column_int(list, 0),
                         QString::fromUtf8(reinterpret_cast<const char *>(sqlite3_column_text(list, 1))),
                         sqlite3_column_double(list, 2)});
        }
        sqlite3_reset(list);
    });
    sqlite3_exec(plain, "COMMIT", nullptr, nullptr, nullptr);

    Transaction all(database);
    const double called = Microseconds(5000, [&] { database.Call(u"STATION..Find1"_s, 700); });
    std::printf("by hand %.1f us, procedure %.1f us, ratio %.2f\n", byHand, called, called / byHand);
}
