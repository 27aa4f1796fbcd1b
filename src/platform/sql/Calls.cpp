#include "Translator.h"

#include "Conversion.h"
#include "platform/text/Literals.h"

// The part of the translator that reads calls of functions.

namespace {

// Names that begin with "t_" are ours, see Functions.cpp
struct Function {
    QStringView name;
    QStringView sqlite;
    std::vector<SqlType> takes;
    SqlType gives;    // "asGiven": a text no longer than the first argument
};

constexpr SqlType asGiven;
constexpr SqlType datePart{SqlType::Condition};    // no value has this type

const Function functions[] = {
    {u"LTRIM", u"ltrim", {textType}, asGiven},
    {u"RTRIM", u"rtrim", {textType}, asGiven},
    {u"UPPER", u"t_upper", {textType}, asGiven},
    {u"LOWER", u"t_lower", {textType}, asGiven},
    {u"LEFT", u"t_left", {textType, intType}, asGiven},
    {u"RIGHT", u"t_right", {textType, intType}, asGiven},
    {u"SUBSTRING", u"t_substring", {textType, intType, intType}, asGiven},
    {u"REPLACE", u"t_replace", {textType, textType, textType}, textType},
    {u"REPLICATE", u"t_replicate", {textType, intType}, textType},
    {u"CHAR", u"t_char", {intType}, {SqlType::Text, 1}},
    {u"LEN", u"t_len", {textType}, intType},
    {u"CHARINDEX", u"t_charindex", {textType, textType}, intType},
    {u"GETDATE", u"t_getdate", {}, dateType},
    {u"DATEADD", u"t_dateadd", {datePart, intType, dateType}, dateType},
    {u"DATEDIFF", u"t_datediff", {datePart, dateType, dateType}, intType},
    {u"DATEPART", u"t_datepart", {datePart, dateType}, intType},
    {u"HOST_NAME", u"t_host_name", {}, textType},
    {u"PWDENCRYPT", u"t_pwdencrypt", {textType}, {SqlType::Binary}},
    {u"PWDCOMPARE", u"t_pwdcompare", {textType, textType}, intType},
    {u"OBJECT_ID", u"t_object_id", {textType}, intType},
};

// Where a number is wanted, a text or a bit is taken as a float
Term AsNumber(const Term &term)
{
    return term.type.IsNumber() && term.type != bitType ? term : Widened(term, floatType);
}

SqlType TotalType(const SqlType &type)
{
    if (type.kind == SqlType::Decimal)
        return {SqlType::Decimal, mostDigits, type.scale};
    return type.kind == SqlType::Int ? Common(type, intType) : type;
}

}

Term Translator::Call(const QString &name)
{
    if (name == u"CONVERT" || name == u"CAST")
        return Conversion(name == u"CAST");
    if (name == u"COUNT" || name == u"SUM" || name == u"AVG" || name == u"MIN" || name == u"MAX")
        return Aggregate(name);
    if (name == u"ISNULL" || name == u"COALESCE" || name == u"NULLIF")
        return Choice(name);
    if (name == u"SCOPE_IDENTITY" && Values().empty())
        return m_slots.At(Slots::LastIdentity);
    if (name == u"ABS" || name == u"ROUND") {
        const std::vector<Term> values = Values();
        if (values.size() != (name == u"ABS" ? 1 : 2))
            Refuse(u"%1 with %2 arguments"_s.arg(name).arg(values.size()));
        const Term number = AsNumber(values[0]);
        if (name == u"ABS")
            return {u"abs("_s + number.sql + u')', number.type};
        return {u"t_round("_s + number.sql + u", "_s + Stored(values[1], intType).sql + u')', number.type};
    }

    const auto function = std::ranges::find(functions, QStringView(name), &Function::name);
    if (function == std::end(functions))
        Refuse(name);
    QStringList arguments;
    SqlType type = function->gives;
    Expect(u"(");
    for (const SqlType &wanted : function->takes) {
        if (!arguments.isEmpty())
            Expect(u",");
        const Term given = wanted == datePart ? Term{Quoted(Take().text.toLower()), datePart} : Value();
        if (type == asGiven)
            type = {SqlType::Text, given.type.IsText() ? given.type.size : 0};
        arguments.append(Stored(given, wanted).sql);
    }
    Expect(u")");
    if (function->gives == asGiven && arguments.last().toInt() > 0)    // LEFT(x, 3) is a varchar(3)
        type.size = qMin(arguments.last().toInt(), type.size > 0 ? type.size : INT_MAX);
    return {function->sqlite.toString() + u'(' + arguments.join(u", "_s) + u')', type};
}

Term Translator::Conversion(bool isCast)
{
    constexpr int unsaidSize = 30;
    Term value;
    SqlType type;
    int style = 0;
    Expect(u"(");
    if (isCast) {
        value = Value();
        Expect(u"AS");
        type = ReadType(*this, unsaidSize);
    } else {
        type = ReadType(*this, unsaidSize);
        Expect(u",");
        value = Value();
        if (Accept(u",")) {
            if (Peek().kind != Token::Number || value.type == floatType)
                Refuse(u"this style"_s);
            style = Take().text.toInt();
        }
    }
    Expect(u")");
    return Converted(value, type, style);
}

Term Translator::Aggregate(const QString &name)
{
    Expect(u"(");
    const QString distinct = Accept(u"DISTINCT") ? u"DISTINCT "_s : QString();
    const Term value = name == u"COUNT" && Accept(u"*") ? Term{u"*"_s, {}} : Value();
    Expect(u")");
    const bool adds = name == u"SUM" || name == u"AVG";
    const bool isAddable = value.type.IsNumber() || value.type.kind == SqlType::Null;
    if ((value.type == bitType && name != u"COUNT") || (adds && !isAddable))
        Reject(u"%1 of %2"_s.arg(name, value.type.Name()));
    if (m_scopes.empty() || value.sql.contains(u"(SELECT "))
        Reject(u"%1 of a subquery, or outside a query"_s.arg(name));

    const auto call = [&](const QString &function) {
        m_scopes.back().grouped.append(function + u'(' + distinct + Collated(value) + u')');
        return m_scopes.back().grouped.last();
    };
    if (!adds)
        return {call(name), name == u"COUNT" ? intType : value.type};
    SqlType type = TotalType(value.type);
    QString sum = call(u"SUM"_s);
    if (type.IsExactFraction())
        sum = u"t_round("_s + sum + u", %1)"_s.arg(type.scale);
    if (name == u"SUM")
        return {sum, type};
    if (type.kind == SqlType::Decimal)
        type.scale = qMax(type.scale, 6);
    return {u"t_divide("_s + sum + u", "_s + call(u"COUNT"_s) + u", %1)"_s.arg(type.Code()), type};
}

// ISNULL and NULLIF have the type of their first argument, COALESCE the highest of all
Term Translator::Choice(const QString &name)
{
    const std::vector<Term> values = Values();
    if (values.size() < 2 || (values.size() > 2 && name != u"COALESCE"))
        Reject(u"%1 with %2 arguments"_s.arg(name).arg(values.size()));
    const Term &first = values[0];
    if (name == u"NULLIF")
        return {u"CASE WHEN "_s + Compared(first, u"="_s, values[1]).sql + u" THEN NULL ELSE "_s + first.sql
                    + u" END"_s,
                first.type};
    if (name == u"ISNULL" && first.type.kind != SqlType::Null) {
        RequireSilentConversion(values[1].type, first.type);
        return {u"ifnull("_s + first.sql + u", "_s + Converted(values[1], first.type).sql + u')', first.type};
    }
    const SqlType type = CommonType(values);
    QStringList choices;
    for (const Term &value : values)
        choices.append(Widened(value, type).sql);
    return {u"coalesce("_s + choices.join(u", "_s) + u')', type};
}

// A function of the hospital; each argument is followed by its type
Term Translator::OwnFunction(const QString &name)
{
    if (!Peek().Is(u"("))
        Refuse(name);
    QString sql = u"t_call("_s + Quoted(name);
    for (const Term &value : Values())
        sql += u", "_s + value.sql + u", "_s + QString::number(value.type.Code());
    const std::optional<SqlType> type = m_catalogue.ReturnType(name);
    if (!type && m_missing.isEmpty())
        m_missing = name;
    return {sql + u')', type.value_or(SqlType())};
}
