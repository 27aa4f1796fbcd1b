#include "Conversion.h"

#include "SqlDate.h"
#include "platform/database/Database.h"

#include <QLocale>

#include <cmath>

namespace {

double ToDecimals(double number, int decimals, double (*toWhole)(double))
{
    const double unit = std::pow(10.0, std::abs(decimals));
    const double scaled = decimals < 0 ? number / unit : number * unit;
    if (std::abs(scaled) >= 1e14)
        return number;
    // 1.005 is a hair less as a double, and must still round up
    const double whole = toWhole(scaled * (1 + 1e-15)) + 0.0;    // and -0 is 0
    return decimals < 0 ? whole * unit : whole / unit;
}

[[noreturn]] void RefuseConversion(const SqlValue &value, const SqlType &to)
{
    throw DatabaseError(DatabaseError::Statement,
                        u"\"%1\" cannot be converted to %2."_s.arg(QString::fromStdString(TextOf(value)), to.Name()));
}

QString Written(const SqlValue &value, const SqlType &from, int style)
{
    switch (from.kind) {
    case SqlType::Date:
        return StyledDate(ReadSqlDate(TextOf(value)), style);
    case SqlType::Money:
        if (style == 1)
            return QLocale(QLocale::English, QLocale::UnitedStates).toString(Rounded(NumberOf(value), 2), 'f', 2);
        return style == 2 ? QString::number(NumberOf(value), 'f', 4)
                          : QString::number(Rounded(NumberOf(value), 2), 'f', 2);
    case SqlType::Decimal:
        return QString::number(NumberOf(value), 'f', from.scale);
    case SqlType::Float: {
        QString text = QString::number(NumberOf(value), 'g', 6);
        if (const qsizetype exponent = text.indexOf(u'e'); exponent >= 0)
            text.insert(exponent + 2, u'0');    // "1e+006"
        return text;
    }
    default:
        return QString::fromStdString(TextOf(value));
    }
}

SqlValue ToText(const SqlValue &value, const SqlType &from, const SqlType &to, int style)
{
    if (from.IsText() && !to.isPadded && (to.size == 0 || TextOf(value).size() <= size_t(to.size)))
        return value;
    QString text = Written(value, from, style);
    if (to.size > 0 && text.size() > to.size) {
        if (from.IsNumber() && (from.kind != SqlType::Int || from == bigintType))
            RefuseConversion(value, to);
        text = from.IsNumber() ? u"*"_s : text.left(to.size);    // a server writes "*" for an int that is too long
    }
    return (to.isPadded ? text.leftJustified(to.size) : text).toStdString();
}

SqlValue ToDate(const SqlValue &value, const SqlType &from, int style)
{
    if (from.kind == SqlType::Date)
        return value;
    const QDateTime moment
        = from.IsText() ? DateFromText(QString::fromStdString(TextOf(value)), style) : DateFromDays(NumberOf(value));
    if (!moment.isValid())
        RefuseConversion(value, dateType);
    return ToSqlDate(moment);
}

// Each type reads texts in its own way: only money knows commas, an int no point, and a decimal no empty text
SqlValue NumberFromText(const SqlValue &value, const SqlType &to)
{
    QString text = QString::fromStdString(TextOf(value)).trimmed().toLower();
    if (text.isEmpty() && to.kind != SqlType::Decimal)
        return qint64(0);
    if (to.kind == SqlType::Bit && (text == u"true" || text == u"false"))
        return qint64(text == u"true");
    if (to.kind == SqlType::Money)
        text.remove(u',');
    bool isNumber = false;
    const SqlValue number
        = to.kind <= SqlType::Int ? SqlValue(text.toLongLong(&isNumber)) : SqlValue(text.toDouble(&isNumber));
    if (!isNumber || !std::isfinite(NumberOf(number)) || (to.IsExactFraction() && text.contains(u'e')))
        RefuseConversion(value, to);
    return number;
}

bool Fits(double number, const SqlType &type)
{
    if (type.kind == SqlType::Decimal)
        return std::abs(number) < std::pow(10.0, type.size - type.scale);
    if (type.kind == SqlType::Money)
        return std::abs(number) < 0x1p63 / 10'000;
    if (type.size == 3)
        return number >= 0 && number <= 255;
    const double limit = type.size == 5 ? 0x1p15 : type.size == 10 ? 0x1p31 : 0x1p63;
    return number >= -limit && number < limit;
}

SqlValue ToNumber(const SqlValue &value, const SqlType &from, const SqlType &to)
{
    const SqlValue given = from.IsText() ? NumberFromText(value, to) : value;
    double number = from.kind == SqlType::Date ? DaysOf(ReadSqlDate(TextOf(value))) : NumberOf(given);
    if (to.kind == SqlType::Bit)
        return qint64(number != 0);
    if (to.kind == SqlType::Float)
        return number;
    const bool isCut = to.kind == SqlType::Int && from.kind != SqlType::Money && from.kind != SqlType::Date;
    number = isCut ? std::trunc(number) : Rounded(number, to.scale);
    if (!Fits(number, to))
        RefuseConversion(value, to);
    if (to.kind != SqlType::Int)
        return number;
    return std::holds_alternative<qint64>(given) ? given : qint64(number);
}

}

SqlValue Convert(const SqlValue &value, const SqlType &from, const SqlType &to, int style)
{
    if (IsNull(value))
        return {};
    if (to.IsText())
        return ToText(value, from, to, style);
    return to.kind == SqlType::Date ? ToDate(value, from, style) : ToNumber(value, from, to);
}

void RequireSilentConversion(const SqlType &from, const SqlType &to)
{
    if (from.kind == SqlType::Date && to.IsNumber())
        throw DatabaseError(DatabaseError::Statement,
                            u"A datetime does not become %1 without CONVERT."_s.arg(to.Name()));
}

SqlValue ConvertSilently(const SqlValue &value, const SqlType &from, const SqlType &to)
{
    RequireSilentConversion(from, to);
    return Convert(value, from, to);
}

double Rounded(double number, int decimals)
{
    return ToDecimals(number, decimals, std::round);
}

double Truncated(double number, int decimals)
{
    return ToDecimals(number, decimals, std::trunc);
}
