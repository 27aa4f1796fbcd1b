#include "Functions.h"

#include "Collation.h"
#include "EmbeddedDatabase.h"
#include "SqlValue.h"
#include "platform/Database.h"
#include "platform/Formats.h"

#include <QCryptographicHash>
#include <QRandomGenerator>

namespace {

using Values = std::vector<SqlValue>;

QString Utf16(const SqlValue &value)
{
    return QString::fromStdString(TextOf(value));
}

SqlValue Utf8(const QString &text)
{
    return text.toStdString();
}

bool HasNull(const Values &values)
{
    return std::any_of(values.begin(), values.end(), IsNull);
}

SqlValue Plus(const SqlValue &left, const SqlValue &right)
{
    const bool leftIsText = std::holds_alternative<std::string>(left);
    if (leftIsText != std::holds_alternative<std::string>(right))
        throw DatabaseError(DatabaseError::Statement, u"A text and a number cannot be joined without CONVERT."_s);
    if (leftIsText)
        return TextOf(left) + TextOf(right);
    const auto a = std::get_if<qint64>(&left);
    const auto b = std::get_if<qint64>(&right);
    return a && b ? SqlValue(*a + *b) : SqlValue(NumberOf(left) + NumberOf(right));
}

// A text that meets a number is read as one, and one that meets a date as a date
SqlValue Compare(const SqlValue &left, const SqlValue &right)
{
    const auto a = std::get_if<std::string>(&left);
    const auto b = std::get_if<std::string>(&right);
    if (a && b) {
        const bool isMixed
            = IsSqlDate(*a) != IsSqlDate(*b) && ParseDateTime(QString::fromStdString(IsSqlDate(*a) ? *b : *a));
        return qint64(
            isMixed ? CompareTexts(TextOf(ConvertTo("datetime", 0, left)), TextOf(ConvertTo("datetime", 0, right)))
                    : CompareTexts(*a, *b));
    }
    const double x = NumberOf(a ? ConvertTo("float", 0, left) : left);
    const double y = NumberOf(b ? ConvertTo("float", 0, right) : right);
    return qint64(x > y) - qint64(x < y);
}

QDateTime Moment(const SqlValue &value)
{
    return ReadSqlDate(TextOf(ConvertTo("datetime", 0, value)));
}

[[noreturn]] void RefusePart(const std::string &part)
{
    throw DatabaseError(
        DatabaseError::Statement,
        u"The embedded hospital does not know the date part \"%1\"."_s.arg(QString::fromStdString(part)));
}

SqlValue DateAdd(const std::string &part, qint64 number, const QDateTime &moment)
{
    if (part == "year" || part == "yy")
        return ToSqlDate(moment.addYears(int(number)));
    if (part == "month" || part == "mm")
        return ToSqlDate(moment.addMonths(int(number)));
    if (part == "day" || part == "dd")
        return ToSqlDate(moment.addDays(number));
    if (part == "hour" || part == "hh")
        return ToSqlDate(moment.addSecs(number * 3600));
    if (part == "minute" || part == "mi")
        return ToSqlDate(moment.addSecs(number * 60));
    if (part == "second" || part == "ss")
        return ToSqlDate(moment.addSecs(number));
    RefusePart(part);
}

// How many borders of the part lie between the two, as a SQL Server counts
SqlValue DateDiff(const std::string &part, const QDateTime &from, const QDateTime &to)
{
    const qint64 days = from.date().daysTo(to.date());
    if (part == "year" || part == "yy")
        return qint64(to.date().year() - from.date().year());
    if (part == "month" || part == "mm")
        return qint64((to.date().year() - from.date().year()) * 12 + to.date().month() - from.date().month());
    if (part == "day" || part == "dd")
        return days;
    if (part == "hour" || part == "hh")
        return days * 24 + to.time().hour() - from.time().hour();
    const qint64 minutes
        = days * 24 * 60 + (to.time().hour() - from.time().hour()) * 60 + to.time().minute() - from.time().minute();
    if (part == "minute" || part == "mi")
        return minutes;
    if (part == "second" || part == "ss")
        return minutes * 60 + to.time().second() - from.time().second();
    RefusePart(part);
}

SqlValue DatePart(const std::string &part, const QDateTime &moment)
{
    if (part == "year" || part == "yy")
        return qint64(moment.date().year());
    if (part == "month" || part == "mm")
        return qint64(moment.date().month());
    if (part == "day" || part == "dd")
        return qint64(moment.date().day());
    if (part == "weekday" || part == "dw")
        return qint64(moment.date().dayOfWeek() % 7 + 1);    // Sunday is 1
    if (part == "hour" || part == "hh")
        return qint64(moment.time().hour());
    if (part == "minute" || part == "mi")
        return qint64(moment.time().minute());
    RefusePart(part);
}

QByteArray HashOf(const QString &code, const QByteArray &salt)
{
    const QByteArray bytes(reinterpret_cast<const char *>(code.utf16()), code.size() * 2);
    return "0x0200" + salt.toHex() + QCryptographicHash::hash(bytes + salt, QCryptographicHash::Sha512).toHex();
}

SqlValue Encrypt(const QString &code)
{
    const quint32 salt = QRandomGenerator::system()->generate();
    return HashOf(code, QByteArray(reinterpret_cast<const char *>(&salt), 4)).toStdString();
}

SqlValue Matches(const QString &code, const std::string &hash)
{
    const QByteArray salt = QByteArray::fromHex(QByteArray::fromStdString(hash).mid(6, 8));
    return qint64(HashOf(code, salt).toStdString() == hash);
}

SqlValue Repeated(const std::string &text, qint64 times)
{
    std::string result;
    for (qint64 i = 0; i < times; ++i)
        result += text;
    return result;
}

struct Definition {
    const char *name;
    int arguments;
    bool takesNull;
    SqlValue (*run)(EmbeddedDatabase &database, const Values &values);
};

const Definition definitions[] = {
    {"t_plus", 2, false, [](EmbeddedDatabase &, const Values &v) { return Plus(v[0], v[1]); }},
    {"t_compare", 2, false, [](EmbeddedDatabase &, const Values &v) { return Compare(v[0], v[1]); }},
    {"t_upper", 1, false, [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).toUpper()); }},
    {"t_lower", 1, false, [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).toLower()); }},
    {"t_left", 2, false,
     [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).left(int(WholeNumberOf(v[1])))); }},
    {"t_right", 2, false,
     [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).right(int(WholeNumberOf(v[1])))); }},
    {"t_len", 1, false,
     [](EmbeddedDatabase &, const Values &v) {
         QString text = Utf16(v[0]);
         while (text.endsWith(u' '))
             text.chop(1);
         return SqlValue(qint64(text.size()));
     }},
    {"t_replicate", 2, false,
     [](EmbeddedDatabase &, const Values &v) { return Repeated(TextOf(v[0]), WholeNumberOf(v[1])); }},
    {"t_charindex", 2, false,
     [](EmbeddedDatabase &, const Values &v) {
         return SqlValue(qint64(Utf16(v[1]).indexOf(Utf16(v[0]), 0, Qt::CaseInsensitive) + 1));
     }},
    {"t_getdate", 0, false,
     [](EmbeddedDatabase &database, const Values &) { return SqlValue(ToSqlDate(database.Clock())); }},
    {"t_host_name", 0, false, [](EmbeddedDatabase &database, const Values &) { return Utf8(database.HostName()); }},
    {"t_dateadd", 3, false,
     [](EmbeddedDatabase &, const Values &v) { return DateAdd(TextOf(v[0]), WholeNumberOf(v[1]), Moment(v[2])); }},
    {"t_datediff", 3, false,
     [](EmbeddedDatabase &, const Values &v) { return DateDiff(TextOf(v[0]), Moment(v[1]), Moment(v[2])); }},
    {"t_datepart", 2, false, [](EmbeddedDatabase &, const Values &v) { return DatePart(TextOf(v[0]), Moment(v[1])); }},
    {"t_convert", 4, true,
     [](EmbeddedDatabase &, const Values &v) {
         return ConvertTo(TextOf(v[0]), int(WholeNumberOf(v[1])), v[2], int(WholeNumberOf(v[3])));
     }},
    {"t_pwdencrypt", 1, false, [](EmbeddedDatabase &, const Values &v) { return Encrypt(Utf16(v[0])); }},
    {"t_pwdcompare", 2, false, [](EmbeddedDatabase &, const Values &v) { return Matches(Utf16(v[0]), TextOf(v[1])); }},
    {"t_object_id", 1, false,
     [](EmbeddedDatabase &database, const Values &v) { return database.FindObject(Utf16(v[0])); }},
    {"t_call", -1, true,
     [](EmbeddedDatabase &database, const Values &v) {
         return database.CallFunction(Utf16(v[0]), {v.begin() + 1, v.end()});
     }},
    {"like", 2, false,
     [](EmbeddedDatabase &, const Values &v) { return SqlValue(qint64(MatchesPattern(TextOf(v[1]), TextOf(v[0])))); }},
    {"like", 3, false,
     [](EmbeddedDatabase &, const Values &v) {
         const QList<uint> escape = Utf16(v[2]).toUcs4();
         return SqlValue(qint64(MatchesPattern(TextOf(v[1]), TextOf(v[0]), escape.value(0))));
     }},
};

struct Registered {
    const Definition &definition;
    EmbeddedDatabase &database;
};

void Run(sqlite3_context *context, int count, sqlite3_value **arguments)
{
    const auto &function = *static_cast<const Registered *>(sqlite3_user_data(context));
    try {
        Values values;
        values.reserve(size_t(count));
        for (int i = 0; i < count; ++i)
            values.push_back(ReadValue(arguments[i]));
        if (!function.definition.takesNull && HasNull(values))
            return sqlite3_result_null(context);
        SetResult(context, function.definition.run(function.database, values));
    } catch (const std::exception &error) {
        sqlite3_result_error(context, error.what(), -1);
    }
}

int Collate(void *, int leftSize, const void *left, int rightSize, const void *right)
{
    return CompareTexts({static_cast<const char *>(left), size_t(leftSize)},
                        {static_cast<const char *>(right), size_t(rightSize)});
}

}

void RegisterFunctions(sqlite3 *connection, EmbeddedDatabase &database)
{
    sqlite3_create_collation(connection, "TSQL", SQLITE_UTF8, nullptr, Collate);
    for (const Definition &definition : definitions) {
        sqlite3_create_function_v2(connection, definition.name, definition.arguments, SQLITE_UTF8,
                                   new Registered{definition, database}, Run, nullptr, nullptr,
                                   [](void *registered) { delete static_cast<Registered *>(registered); });
    }
}
