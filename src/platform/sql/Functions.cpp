#include "Functions.h"

#include "Collation.h"
#include "Conversion.h"
#include "EmbeddedDatabase.h"
#include "SqlDate.h"

#include <QCryptographicHash>
#include <QRandomGenerator>

#include <cmath>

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

SqlType TypeOf(const SqlValue &code)
{
    return SqlType::FromCode(WholeNumberOf(code));
}

double Divisor(const SqlValue &value)
{
    if (NumberOf(value) == 0)
        throw DatabaseError(DatabaseError::Statement, u"Divide by zero error encountered."_s);
    return NumberOf(value);
}

// A server cuts a quotient off, where it rounds a product
SqlValue Quotient(const SqlValue &left, const SqlValue &right, const SqlType &type)
{
    const double quotient = NumberOf(left) / Divisor(right);
    if (type.kind == SqlType::Int)
        return WholeNumberOf(left) / WholeNumberOf(right);
    return type.IsExactFraction() ? Truncated(quotient, type.scale) : quotient;
}

SqlValue Remainder(const SqlValue &left, const SqlValue &right, const SqlType &type)
{
    const double times = Truncated(NumberOf(left) / Divisor(right), 0);
    if (type.kind == SqlType::Int)
        return WholeNumberOf(left) % WholeNumberOf(right);
    return Rounded(NumberOf(left) - times * NumberOf(right), type.scale);
}

SqlValue Round(const SqlValue &number, int decimals)
{
    const double rounded = Rounded(NumberOf(number), decimals);
    return std::holds_alternative<qint64>(number) ? SqlValue(qint64(rounded)) : SqlValue(rounded);
}

qint64 Length(const SqlValue &value)
{
    if (WholeNumberOf(value) < 0)
        throw DatabaseError(DatabaseError::Statement,
                            u"Invalid length parameter passed to LEFT, RIGHT or SUBSTRING."_s);
    return WholeNumberOf(value);
}

// Positions before the first letter count towards the length
SqlValue Substring(const QString &text, qint64 start, qint64 length)
{
    const qint64 first = qMax<qint64>(start, 1);
    return Utf8(text.mid(first - 1, qMax<qint64>(0, start + length - first)));
}

SqlValue Replaced(QString text, const QString &wanted, const QString &other)
{
    return Utf8(wanted.isEmpty() ? text : text.replace(wanted, other, Qt::CaseInsensitive));
}

SqlValue Character(qint64 code)
{
    return code < 0 || code > 255 ? SqlValue() : Utf8(QString(QChar(int(code))));
}

SqlValue CallFunction(EmbeddedDatabase &database, const Values &values)
{
    std::vector<TypedValue> arguments;
    for (size_t i = 1; i + 1 < values.size(); i += 2)
        arguments.push_back({values[i], TypeOf(values[i + 1])});
    return database.CallFunction(Utf16(values[0]), arguments);
}

QDateTime Moment(const SqlValue &value)
{
    return ReadSqlDate(TextOf(value));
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
    if (times < 0)
        return {};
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
    {"t_divide", 3, false, [](EmbeddedDatabase &, const Values &v) { return Quotient(v[0], v[1], TypeOf(v[2])); }},
    {"t_remainder", 3, false, [](EmbeddedDatabase &, const Values &v) { return Remainder(v[0], v[1], TypeOf(v[2])); }},
    {"t_round", 2, false, [](EmbeddedDatabase &, const Values &v) { return Round(v[0], int(WholeNumberOf(v[1]))); }},
    {"t_substring", 3, false,
     [](EmbeddedDatabase &, const Values &v) { return Substring(Utf16(v[0]), WholeNumberOf(v[1]), Length(v[2])); }},
    {"t_replace", 3, false,
     [](EmbeddedDatabase &, const Values &v) { return Replaced(Utf16(v[0]), Utf16(v[1]), Utf16(v[2])); }},
    {"t_char", 1, false, [](EmbeddedDatabase &, const Values &v) { return Character(WholeNumberOf(v[0])); }},
    {"t_pad", 2, false,
     [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).leftJustified(Length(v[1]))); }},
    {"t_upper", 1, false, [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).toUpper()); }},
    {"t_lower", 1, false, [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).toLower()); }},
    {"t_left", 2, false, [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).left(Length(v[1]))); }},
    {"t_right", 2, false, [](EmbeddedDatabase &, const Values &v) { return Utf8(Utf16(v[0]).right(Length(v[1]))); }},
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
         const QString wanted = Utf16(v[0]);
         return SqlValue(qint64(wanted.isEmpty() ? 0 : Utf16(v[1]).indexOf(wanted, 0, Qt::CaseInsensitive) + 1));
     }},
    {"t_getdate", 0, false,
     [](EmbeddedDatabase &database, const Values &) { return SqlValue(ToSqlDate(database.Clock())); }},
    {"t_host_name", 0, false, [](EmbeddedDatabase &database, const Values &) { return Utf8(database.HostName()); }},
    {"t_dateadd", 3, false,
     [](EmbeddedDatabase &, const Values &v) { return DateAdd(TextOf(v[0]), WholeNumberOf(v[1]), Moment(v[2])); }},
    {"t_datediff", 3, false,
     [](EmbeddedDatabase &, const Values &v) { return DateDiff(TextOf(v[0]), Moment(v[1]), Moment(v[2])); }},
    {"t_datepart", 2, false, [](EmbeddedDatabase &, const Values &v) { return DatePart(TextOf(v[0]), Moment(v[1])); }},
    {"t_convert", 4, false,
     [](EmbeddedDatabase &, const Values &v) {
         return Convert(v[0], TypeOf(v[1]), TypeOf(v[2]), int(WholeNumberOf(v[3])));
     }},
    {"t_pwdencrypt", 1, false, [](EmbeddedDatabase &, const Values &v) { return Encrypt(Utf16(v[0])); }},
    {"t_pwdcompare", 2, false, [](EmbeddedDatabase &, const Values &v) { return Matches(Utf16(v[0]), TextOf(v[1])); }},
    {"t_object_id", 1, false,
     [](EmbeddedDatabase &database, const Values &v) { return database.FindObject(Utf16(v[0])); }},
    {"t_call", -1, true, CallFunction},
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

// The aggregate t_only gives the value of a subquery's one row
void TakeOnlyRow(sqlite3_context *context, int, sqlite3_value **arguments)
{
    auto **kept = static_cast<sqlite3_value **>(sqlite3_aggregate_context(context, sizeof(sqlite3_value *)));
    if (!kept)
        sqlite3_result_error_nomem(context);
    else if (*kept)
        sqlite3_result_error(context, "Subquery returned more than 1 value.", -1);
    else
        *kept = sqlite3_value_dup(arguments[0]);
}

void GiveOnlyRow(sqlite3_context *context)
{
    auto **kept = static_cast<sqlite3_value **>(sqlite3_aggregate_context(context, 0));
    if (kept && *kept) {
        sqlite3_result_value(context, *kept);
        sqlite3_value_free(*kept);
    }
}

// SQLite works such a function out once for each statement where its arguments do not depend on the row
bool IsSteady(std::string_view function)
{
    return function != "t_call" && function != "t_pwdencrypt";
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
    sqlite3_create_function(connection, "t_only", 1, SQLITE_UTF8, nullptr, nullptr, TakeOnlyRow, GiveOnlyRow);
    for (const Definition &definition : definitions) {
        const int flags = SQLITE_UTF8 | (IsSteady(definition.name) ? SQLITE_DETERMINISTIC : 0);
        sqlite3_create_function_v2(connection, definition.name, definition.arguments, flags,
                                   new Registered{definition, database}, Run, nullptr, nullptr,
                                   [](void *registered) { delete static_cast<Registered *>(registered); });
    }
}
