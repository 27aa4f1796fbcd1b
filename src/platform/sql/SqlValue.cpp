#include "SqlValue.h"

#include "platform/Database.h"
#include "platform/Formats.h"

#include <cmath>

namespace {

std::string ToUtf8(const QString &text)
{
    return text.toStdString();
}

[[noreturn]] void RefuseConversion(const SqlValue &value, std::string_view type)
{
    throw DatabaseError(
        DatabaseError::Statement,
        u"\"%1\" cannot be converted to %2."_s.arg(QString::fromStdString(TextOf(value)),
                                                   QString::fromUtf8(type.data(), qsizetype(type.size()))));
}

std::string StyledDate(const QDateTime &moment, int style, const SqlValue &value)
{
    switch (style) {
    case 101:
        return ToUtf8(DateText(moment.date()));
    case 108:
        return ToUtf8(moment.toString(u"HH:mm:ss"));
    case 112:
        return ToUtf8(moment.toString(u"yyyyMMdd"));
    case 120:
        return ToUtf8(moment.toString(u"yyyy-MM-dd HH:mm:ss"));
    case 121:
        return ToUtf8(moment.toString(dateForm));
    default:
        RefuseConversion(value, "text without a known date style");
    }
}

void CutTo(std::string &text, int size)
{
    if (size <= 0 || text.size() <= size_t(size))
        return;
    const QString whole = QString::fromStdString(text);
    if (whole.size() > size)
        text = whole.left(size).toStdString();
}

}

SqlValue ToSqlValue(const QVariant &value)
{
    if (value.isNull())
        return {};
    if (value.userType() == qMetaTypeId<Money>())
        return value.value<Money>().ToDouble();
    switch (value.userType()) {
    case QMetaType::Bool:
    case QMetaType::Int:
    case QMetaType::UInt:
    case QMetaType::LongLong:
        return value.toLongLong();
    case QMetaType::Double:
        return value.toDouble();
    case QMetaType::QDateTime:
        return ToSqlDate(value.toDateTime());
    case QMetaType::QDate:
        return ToSqlDate(value.toDate().startOfDay());
    default:
        return ToUtf8(value.toString());
    }
}

SqlValue ReadValue(sqlite3_value *value)
{
    switch (sqlite3_value_type(value)) {
    case SQLITE_INTEGER:
        return qint64(sqlite3_value_int64(value));
    case SQLITE_FLOAT:
        return sqlite3_value_double(value);
    case SQLITE_NULL:
        return {};
    default: {
        const auto text = reinterpret_cast<const char *>(sqlite3_value_text(value));
        return std::string(text, size_t(sqlite3_value_bytes(value)));
    }
    }
}

void Bind(sqlite3_stmt *statement, int position, const SqlValue &value)
{
    if (const auto number = std::get_if<qint64>(&value))
        sqlite3_bind_int64(statement, position, *number);
    else if (const auto real = std::get_if<double>(&value))
        sqlite3_bind_double(statement, position, *real);
    else if (const auto text = std::get_if<std::string>(&value))
        sqlite3_bind_text(statement, position, text->data(), int(text->size()), SQLITE_TRANSIENT);
    else
        sqlite3_bind_null(statement, position);
}

void SetResult(sqlite3_context *context, const SqlValue &value)
{
    if (const auto number = std::get_if<qint64>(&value))
        sqlite3_result_int64(context, *number);
    else if (const auto real = std::get_if<double>(&value))
        sqlite3_result_double(context, *real);
    else if (const auto text = std::get_if<std::string>(&value))
        sqlite3_result_text(context, text->data(), int(text->size()), SQLITE_TRANSIENT);
    else
        sqlite3_result_null(context);
}

bool IsNull(const SqlValue &value)
{
    return std::holds_alternative<std::monostate>(value);
}

bool IsTrue(const SqlValue &value)
{
    return NumberOf(value) != 0;
}

std::string TextOf(const SqlValue &value)
{
    if (const auto text = std::get_if<std::string>(&value))
        return *text;
    if (const auto number = std::get_if<qint64>(&value))
        return std::to_string(*number);
    if (const auto real = std::get_if<double>(&value))
        return ToUtf8(PlainNumber(*real));
    return {};
}

double NumberOf(const SqlValue &value)
{
    if (const auto number = std::get_if<qint64>(&value))
        return double(*number);
    if (const auto real = std::get_if<double>(&value))
        return *real;
    if (const auto text = std::get_if<std::string>(&value))
        return LeadingNumber(QString::fromStdString(*text));
    return 0;
}

qint64 WholeNumberOf(const SqlValue &value)
{
    const auto number = std::get_if<qint64>(&value);
    return number ? *number : qint64(NumberOf(value));
}

// A SQL Server keeps time in steps of 1/300 second, so its milliseconds end in 0, 3 or 7
std::string ToSqlDate(const QDateTime &moment)
{
    if (!moment.isValid())
        return {};
    const qint64 start = moment.toMSecsSinceEpoch();
    const qint64 steps = std::llround((start % 1000) * 0.3);
    return ToUtf8(moment.addMSecs(std::llround(steps / 0.3) - start % 1000).toString(dateForm));
}

bool IsSqlDate(std::string_view text)
{
    static constexpr std::string_view shape = "0000-00-00 00:00:00.000";
    if (text.size() != shape.size())
        return false;
    for (size_t i = 0; i < shape.size(); ++i) {
        if (shape[i] == '0' ? text[i] < '0' || text[i] > '9' : text[i] != shape[i])
            return false;
    }
    return true;
}

QDateTime ReadSqlDate(std::string_view text)
{
    if (!IsSqlDate(text))
        return {};
    const auto number = [text](size_t from, size_t digits) {
        int value = 0;
        for (size_t i = from; i < from + digits; ++i)
            value = value * 10 + (text[i] - '0');
        return value;
    };
    return QDateTime(QDate(number(0, 4), number(5, 2), number(8, 2)),
                     QTime(number(11, 2), number(14, 2), number(17, 2), number(20, 3)));
}

SqlValue ConvertTo(std::string_view type, int size, const SqlValue &value, int style)
{
    if (IsNull(value))
        return {};
    const auto given = std::get_if<std::string>(&value);

    if (type == "varchar" || type == "nvarchar" || type == "char" || type == "nchar") {
        std::string text = TextOf(value);
        if (given && IsSqlDate(*given) && style >= 0)
            text = StyledDate(ReadSqlDate(*given), style, value);
        CutTo(text, size);
        return text;
    }
    if (type == "datetime") {
        const auto moment = given ? ParseDateTime(QString::fromStdString(*given)) : std::nullopt;
        if (given && QString::fromStdString(*given).trimmed().isEmpty())
            return ToSqlDate(QDate(1900, 1, 1).startOfDay());    // as a SQL Server reads an empty text
        if (!moment)
            RefuseConversion(value, type);
        return ToSqlDate(*moment);
    }

    double number = 0;
    if (given) {
        const QString text = QString::fromStdString(*given).trimmed();
        bool isNumber = text.isEmpty();
        if (const auto amount = Money::FromText(text)) {
            number = amount->ToDouble();
            isNumber = true;
        }
        if (type == "bit" && !isNumber) {
            number = text.compare(u"true", Qt::CaseInsensitive) == 0;
            isNumber = number != 0 || text.compare(u"false", Qt::CaseInsensitive) == 0;
        }
        if (!isNumber)
            RefuseConversion(value, type);
    } else {
        number = NumberOf(value);
    }
    if (type == "bit")
        return qint64(number != 0);
    if (type == "money")
        return Money::FromDouble(number).ToDouble();
    if (type == "float")
        return number;
    return qint64(number);    // int
}
