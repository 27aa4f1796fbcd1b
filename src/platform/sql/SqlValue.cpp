#include "SqlValue.h"

#include "SqlDate.h"
#include "platform/text/Formats.h"
#include "platform/text/Money.h"

TypedValue FromVariant(const QVariant &value)
{
    if (value.isNull())
        return {};
    if (value.userType() == qMetaTypeId<Money>())
        return {value.value<Money>().ToDouble(), {SqlType::Decimal, 19, 4}};    // as it is sent to a server
    switch (value.userType()) {
    case QMetaType::Bool:
        return {value.toLongLong(), bitType};
    case QMetaType::Int:
        return {value.toLongLong(), intType};
    case QMetaType::UInt:
    case QMetaType::LongLong:
        return {value.toLongLong(), bigintType};
    case QMetaType::Double:
        return {value.toDouble(), floatType};
    case QMetaType::QDateTime:
    case QMetaType::QDate:
        return {ToSqlDate(value.toDateTime()), dateType};
    default:
        return {value.toString().toStdString(), textType};
    }
}

QVariant ReadColumn(sqlite3_stmt *statement, int column, const SqlType &type)
{
    sqlite3_value *value = sqlite3_column_value(statement, column);
    if (sqlite3_value_type(value) == SQLITE_NULL)
        return {};
    const bool isWhole = type.kind == SqlType::Decimal && type.scale == 0;
    switch (isWhole ? SqlType::Int : type.kind) {
    case SqlType::Bit:
        return sqlite3_value_int(value) != 0;
    case SqlType::Int: {
        const qint64 number = sqlite3_value_int64(value);
        return number == int(number) ? QVariant(int(number)) : QVariant(number);
    }
    case SqlType::Money:
    case SqlType::Decimal:
        return QVariant::fromValue(Money::FromDouble(sqlite3_value_double(value)));
    case SqlType::Float:
        return sqlite3_value_double(value);
    default: {
        const auto text = reinterpret_cast<const char *>(sqlite3_value_text(value));
        if (type.kind == SqlType::Date)
            return ReadSqlDate(text, Qt::LocalTime);
        return QString::fromUtf8(text, sqlite3_value_bytes(value));
    }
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
        return PlainNumber(*real).toStdString();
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
