#include "SqlType.h"

#include "Tokens.h"
#include "platform/text/Literals.h"

#include <QHash>

QString SqlType::Name() const
{
    switch (kind) {
    case Binary:
        return u"varbinary"_s;
    case Text:
        return u"%1(%2)"_s.arg(isPadded ? u"char"_s : u"varchar"_s, size > 0 ? QString::number(size) : u"max"_s);
    case Bit:
        return u"bit"_s;
    case Int:
        return size == 3 ? u"tinyint"_s : size == 5 ? u"smallint"_s : size == 10 ? u"int"_s : u"bigint"_s;
    case Money:
        return u"money"_s;
    case Decimal:
        return u"decimal(%1, %2)"_s.arg(size).arg(scale);
    case Float:
        return u"float"_s;
    case Date:
        return u"datetime"_s;
    default:
        return u"NULL"_s;
    }
}

SqlType SqlType::FromCode(qint64 code)
{
    return {.kind = Kind(code & 0xF),
            .size = int(code >> 16),
            .scale = int(code >> 8 & 0xFF),
            .isPadded = (code & 0x10) != 0};
}

SqlType ReadType(TokenReader &text, int unsaidSize)
{
    constexpr SqlType padded{.kind = SqlType::Text, .isPadded = true};
    static const QHash<QString, SqlType> types{
        {u"varchar"_s, textType},
        {u"nvarchar"_s, textType},
        {u"text"_s, textType},
        {u"char"_s, padded},
        {u"nchar"_s, padded},
        {u"varbinary"_s, {SqlType::Binary}},
        {u"bit"_s, bitType},
        {u"tinyint"_s, {SqlType::Int, 3}},
        {u"smallint"_s, {SqlType::Int, 5}},
        {u"int"_s, intType},
        {u"integer"_s, intType},
        {u"bigint"_s, bigintType},
        {u"money"_s, moneyType},
        {u"decimal"_s, {SqlType::Decimal, 18}},
        {u"numeric"_s, {SqlType::Decimal, 18}},
        {u"float"_s, floatType},
        {u"datetime"_s, dateType},
    };
    const QString name = text.Take().text.toLower();
    if (!types.contains(name))
        text.Refuse(name);
    SqlType type = types[name];
    if (type.kind == SqlType::Text && name != u"text")
        type.size = unsaidSize;
    if ((type.IsText() || type.kind == SqlType::Decimal) && text.Accept(u"(")) {
        type.size = text.Take().text.toInt();    // "max" gives 0
        if (text.Accept(u","))
            type.scale = text.Take().text.toInt();
        text.Expect(u")");
    }
    return type;
}

SqlType Common(const SqlType &a, const SqlType &b)
{
    if (a.kind < b.kind)
        return Common(b, a);
    if (a == b)
        return a;
    if (a.kind == SqlType::Text && b.kind == SqlType::Text)
        return {SqlType::Text, a.size > 0 && b.size > 0 ? qMax(a.size, b.size) : 0};
    if ((a.kind == SqlType::Int || a.kind == SqlType::Decimal) && b.IsNumber()) {
        const int scale = qMax(a.scale, b.scale);
        return {a.kind, qMin(mostDigits, qMax(a.size - a.scale, b.size - b.scale) + scale), scale};
    }
    return a;
}
