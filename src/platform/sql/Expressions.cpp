#include "Translator.h"

#include "platform/Literals.h"

// The half of the translator that reads expressions, from the loosest binding to the tightest.

namespace {

enum class Gives { Same, Text, Number };

struct Function {
    QStringView name;
    QStringView sqlite;
    Gives gives = Gives::Same;
    bool beginsWithDatePart = false;
};

// Names that begin with "t_" are ours, see Functions.cpp
constexpr Function functions[] = {
    {u"ABS", u"abs"},
    {u"AVG", u"avg"},
    {u"MAX", u"max"},
    {u"MIN", u"min"},
    {u"SUM", u"sum"},
    {u"COUNT", u"count", Gives::Number},
    {u"ROUND", u"round", Gives::Number},
    {u"ISNULL", u"ifnull"},
    {u"COALESCE", u"coalesce"},
    {u"NULLIF", u"nullif"},
    {u"LTRIM", u"ltrim", Gives::Text},
    {u"RTRIM", u"rtrim", Gives::Text},
    {u"SUBSTRING", u"substr", Gives::Text},
    {u"REPLACE", u"replace", Gives::Text},
    {u"CHAR", u"char", Gives::Text},
    {u"UPPER", u"t_upper", Gives::Text},
    {u"LOWER", u"t_lower", Gives::Text},
    {u"LEFT", u"t_left", Gives::Text},
    {u"RIGHT", u"t_right", Gives::Text},
    {u"LEN", u"t_len", Gives::Number},
    {u"REPLICATE", u"t_replicate", Gives::Text},
    {u"CHARINDEX", u"t_charindex", Gives::Number},
    {u"GETDATE", u"t_getdate"},
    {u"HOST_NAME", u"t_host_name", Gives::Text},
    {u"DATEADD", u"t_dateadd", Gives::Same, true},
    {u"DATEDIFF", u"t_datediff", Gives::Number, true},
    {u"DATEPART", u"t_datepart", Gives::Number, true},
    {u"PWDENCRYPT", u"t_pwdencrypt", Gives::Text},
    {u"PWDCOMPARE", u"t_pwdcompare", Gives::Number},
    {u"OBJECT_ID", u"t_object_id"},
    {u"SCOPE_IDENTITY", u"last_insert_rowid", Gives::Number},
};

QString Quoted(const QString &text)
{
    return u'\'' + QString(text).replace(u'\'', u"''"_s) + u'\'';
}

QString Conversion(const SqlType &type, const QString &value, const QString &style)
{
    return u"t_convert('%1', %2, "_s.arg(QString::fromStdString(type.name)).arg(type.size) + value + u", "_s + style
        + u')';
}

}

QString Translator::Expression()
{
    return Or().sql;
}

Translator::Term Translator::Or()
{
    Term term = And();
    while (Accept(u"OR"))
        term = {term.sql + u" OR "_s + And().sql};
    return term;
}

Translator::Term Translator::And()
{
    Term term = Not();
    while (Accept(u"AND"))
        term = {term.sql + u" AND "_s + Not().sql};
    return term;
}

Translator::Term Translator::Not()
{
    return Accept(u"NOT") ? Term{u"NOT "_s + Not().sql} : Comparison();
}

// Texts compare without regard to letter case and trailing blanks, whatever they come from. A column does so by
// itself, and keeps its index only when nothing more is said.
QString Translator::Collated(const Term &term)
{
    return term.kind == Number || term.kind == Column ? term.sql : term.sql + u" COLLATE TSQL"_s;
}

Translator::Term Translator::Comparison()
{
    static const QStringList operators{u"="_s, u"<>"_s, u"!="_s, u"<="_s, u">="_s, u"<"_s, u">"_s};
    Term left = Sum();
    const auto right = [&left](const Term &term) { return left.kind == Column ? term.sql : Collated(term); };
    if (Peek().kind == Token::Symbol && operators.contains(Peek().text)) {
        const QString comparison = Take().text;
        const Term other = Sum();
        const bool isPlain
            = left.kind == Column || other.kind == Column || (left.kind == other.kind && left.kind != Unknown);
        if (isPlain)
            return {left.sql + u' ' + comparison + u' ' + right(other)};
        return {u"t_compare("_s + left.sql + u", "_s + other.sql + u") "_s + comparison + u" 0"_s};
    }
    if (Accept(u"IS")) {
        const QString negation = Accept(u"NOT") ? u"NOT "_s : QString();
        Expect(u"NULL");
        return {left.sql + u" IS "_s + negation + u"NULL"_s};
    }

    const QString negation = Accept(u"NOT") ? u" NOT"_s : QString();
    if (Accept(u"LIKE")) {
        QString sql = left.sql + negation + u" LIKE "_s + Sum().sql;
        if (Accept(u"ESCAPE"))
            sql += u" ESCAPE "_s + Sum().sql;
        return {sql};
    }
    if (Accept(u"BETWEEN")) {
        const QString low = right(Sum());
        Expect(u"AND");
        return {left.sql + negation + u" BETWEEN "_s + low + u" AND "_s + right(Sum())};
    }
    if (Accept(u"IN")) {
        Expect(u"(");
        const QString values = Peek().Is(u"SELECT") ? Select() : List([this] { return Sum().sql; });
        Expect(u")");
        return {Collated(left) + negation + u" IN ("_s + values + u')'};
    }
    if (!negation.isEmpty())
        Refuse(Peek().text);
    return left;
}

// T-SQL joins texts with the sign that adds numbers
Translator::Term Translator::Sum()
{
    Term left = Product();
    while (Peek().Is(u"+") || Peek().Is(u"-")) {
        const bool isMinus = Take().Is(u"-");
        const Term right = Product();
        if (isMinus || left.kind == Number || right.kind == Number)
            left = {left.sql + (isMinus ? u" - "_s : u" + "_s) + right.sql, Number};
        else if (left.kind == Text && right.kind == Text)
            left = {u'(' + left.sql + u" || "_s + right.sql + u')', Text};
        else
            left = {u"t_plus("_s + left.sql + u", "_s + right.sql + u')',
                    left.kind == Text || right.kind == Text ? Text : Unknown};
    }
    return left;
}

Translator::Term Translator::Product()
{
    Term left = Sign();
    while (Peek().Is(u"*") || Peek().Is(u"/") || Peek().Is(u"%")) {
        const QString sign = Take().text;
        left = {left.sql + u' ' + sign + u' ' + Sign().sql, Number};
    }
    return left;
}

Translator::Term Translator::Sign()
{
    return Accept(u"-") ? Term{u"-"_s + Primary().sql, Number} : Primary();
}

Translator::Term Translator::Primary()
{
    switch (Peek().kind) {
    case Token::Text:
        return {Quoted(Take().text), Text};
    case Token::Number:
        return {Take().text, Number};
    case Token::Placeholder:
        Take();
        m_slots.placeholders.push_back(m_slots.Add(u'?' + QString::number(m_slots.placeholders.size()), {""}));
        return {u'?' + QString::number(m_slots.placeholders.back() + 1)};
    case Token::Variable: {
        const QString name = Take().text;
        if (name.compare(u"@@ROWCOUNT", Qt::CaseInsensitive) == 0)
            return {u"changes()"_s, Number};
        return {u'?' + QString::number(m_slots.Find(name) + 1)};
    }
    default:
        break;
    }

    if (Accept(u"(")) {
        const QString inner = Peek().Is(u"SELECT") ? Select() : Expression();
        Expect(u")");
        return {u'(' + inner + u')'};
    }
    if (Accept(u"EXISTS")) {
        Expect(u"(");
        const QString query = Select();
        Expect(u")");
        return {u"EXISTS ("_s + query + u')'};
    }
    if (Accept(u"*"))
        return {u"*"_s, Column};
    if (Accept(u"NULL"))
        return {u"NULL"_s};
    if (Accept(u"CASE"))
        return Case();
    return NameOrCall();
}

Translator::Term Translator::Case()
{
    QString sql = u"CASE"_s;
    if (!Peek().Is(u"WHEN"))
        sql += u' ' + Collated(Sum());
    Kind kind = Unknown;
    while (Accept(u"WHEN")) {
        sql += u" WHEN "_s + Expression();
        Expect(u"THEN");
        const Term value = Sum();
        kind = value.kind;
        sql += u" THEN "_s + value.sql;
    }
    if (Accept(u"ELSE"))
        sql += u" ELSE "_s + Sum().sql;
    Expect(u"END");
    return {sql + u" END"_s, kind};
}

Translator::Term Translator::NameOrCall()
{
    if (Peek().kind == Token::Word && (Peek(1).Is(u"(") || Peek().Is(u"CAST")))
        return Call(Take().text);
    if (IsReserved())
        Refuse(Peek().text);
    const bool isQualified = Peek(1).Is(u".") && (Peek(2).Is(u".") || Peek(3).Is(u"."));
    if (isQualified) {
        const QString function = TakeName();
        if (!Peek().Is(u"("))
            Refuse(function);
        const QStringList arguments = Arguments();
        return {u"t_call("_s + (QStringList{Quoted(function)} + arguments).join(u", "_s) + u')'};
    }
    QString sql = u'[' + Take().text + u']';
    if (Accept(u"."))
        sql += Peek().Is(u"*") ? u'.' + Take().text : u".["_s + Take().text + u']';
    return {sql, Column};
}

Translator::Term Translator::Call(const QString &name)
{
    if (name.compare(u"CONVERT", Qt::CaseInsensitive) == 0) {
        Expect(u"(");
        const SqlType type = TakeType();
        Expect(u",");
        const QString value = Expression();
        const QString style = Accept(u",") ? Take().text : u"-1"_s;
        Expect(u")");
        return {Conversion(type, value, style), type.name == "varchar" ? Text : Unknown};
    }
    if (name.compare(u"CAST", Qt::CaseInsensitive) == 0) {
        Expect(u"(");
        const QString value = Expression();
        Expect(u"AS");
        const SqlType type = TakeType();
        Expect(u")");
        return {Conversion(type, value, u"-1"_s), type.name == "varchar" ? Text : Unknown};
    }

    for (const Function &function : functions) {
        if (function.name.compare(name, Qt::CaseInsensitive) != 0)
            continue;
        QString start = function.sqlite.toString() + u'(';
        QStringList arguments;
        if (function.beginsWithDatePart) {
            Expect(u"(");
            start += Quoted(Take().text.toLower()) + u", "_s;
            Expect(u",");
            arguments = {List([this] { return Expression(); })};
            Expect(u")");
        } else {
            arguments = Arguments();
        }
        const Kind kind = function.gives == Gives::Text ? Text : function.gives == Gives::Number ? Number : Unknown;
        return {start + arguments.join(u", "_s) + u')', kind};
    }
    Refuse(name);
}

QStringList Translator::Arguments()
{
    QStringList arguments;
    Expect(u"(");
    if (!Peek().Is(u")")) {
        do {
            const QString distinct = Accept(u"DISTINCT") ? u"DISTINCT "_s : QString();
            arguments.append(distinct + Expression());
        } while (Accept(u","));
    }
    Expect(u")");
    return arguments;
}
