#include "Translator.h"

#include "platform/database/Database.h"

// The part of the translator that reads expressions, from the loosest binding to the tightest.

namespace {

Term AsValue(Term term)
{
    if (term.type == conditionType)
        Reject(u"a condition in the place of a value"_s);
    return term;
}

Term AsCondition(Term term)
{
    if (term.type != conditionType)
        Reject(u"a value in the place of a condition"_s);
    return term;
}

Term Number(const QString &digits)
{
    const qsizetype point = digits.indexOf(u'.');
    if (point < 0)
        return {digits, digits.toLongLong() <= INT_MAX ? intType : bigintType};
    const int scale = int(digits.size() - point - 1);
    const int whole = digits.toDouble() < 1 ? 0 : int(point);
    return {digits, {SqlType::Decimal, qMax(1, whole + scale), scale}};
}

}

Term Translator::Value()
{
    return AsValue(Sum());
}

Term Translator::Condition()
{
    return AsCondition(Or());
}

std::vector<Term> Translator::Values()
{
    std::vector<Term> values;
    Expect(u"(");
    if (!Peek().Is(u")")) {
        do {
            values.push_back(Value());
        } while (Accept(u","));
    }
    Expect(u")");
    return values;
}

Term Translator::Or()
{
    Term term = And();
    while (Accept(u"OR"))
        term = {AsCondition(term).sql + u" OR "_s + AsCondition(And()).sql, conditionType};
    return term;
}

Term Translator::And()
{
    Term term = Not();
    while (Accept(u"AND"))
        term = {AsCondition(term).sql + u" AND "_s + AsCondition(Not()).sql, conditionType};
    return term;
}

Term Translator::Not()
{
    return Accept(u"NOT") ? Term{u"NOT "_s + AsCondition(Not()).sql, conditionType} : Comparison();
}

Term Translator::Comparison()
{
    static const QStringList signs{u"="_s, u"<>"_s, u"!="_s, u"<="_s, u">="_s, u"<"_s, u">"_s};
    const Term left = Sum();
    if (left.type == conditionType)
        return left;
    if (Peek().kind == Token::Symbol && signs.contains(Peek().text)) {
        const QString sign = Take().text;
        return Compared(left, sign, Value());
    }
    if (Accept(u"IS")) {
        const QString test = Accept(u"NOT") ? u" IS NOT NULL"_s : u" IS NULL"_s;
        Expect(u"NULL");
        return {left.sql + test, conditionType};
    }

    const bool isNegated = Accept(u"NOT");
    QString sql;
    if (Accept(u"LIKE")) {
        sql = Converted(left, textType).sql + u" LIKE "_s + Converted(Value(), textType).sql;
        if (Accept(u"ESCAPE"))
            sql += u" ESCAPE "_s + Value().sql;
    } else if (Accept(u"BETWEEN")) {
        sql = Compared(left, u">="_s, Value()).sql;
        Expect(u"AND");
        sql += u" AND "_s + Compared(left, u"<="_s, Value()).sql;
    } else if (Accept(u"IN")) {
        sql = In(left).sql;
    } else if (isNegated) {
        Refuse(Peek().text);
    } else {
        return left;
    }
    return {(isNegated ? u"NOT ("_s : u"("_s) + sql + u')', conditionType};
}

Term Translator::In(const Term &left)
{
    SqlType type;
    QStringList choices;
    if (Peek(1).Is(u"SELECT")) {
        Expect(u"(");
        const Selection selection = Subquery();
        Expect(u")");
        type = Common(left.type, selection.columns[0].type);
        choices.append(Selecting({Widened(TermsOf(selection)[0], type)}, selection));
    } else {
        const std::vector<Term> values = Values();
        if (values.empty())
            Reject(u"IN with an empty list"_s);
        type = Common(left.type, CommonType(values));
        for (const Term &value : values)
            choices.append(Widened(value, type).sql);
    }
    return {Collated(Widened(left, type)) + u" IN ("_s + choices.join(u", "_s) + u')', conditionType};
}

Term Translator::Sum()
{
    Term left = Product();
    while (Peek().Is(u"+") || Peek().Is(u"-")) {
        const QChar sign = Take().text[0];
        left = Calculated(AsValue(left), sign, AsValue(Product()));
    }
    return left;
}

Term Translator::Product()
{
    Term left = Sign();
    while (Peek().Is(u"*") || Peek().Is(u"/") || Peek().Is(u"%")) {
        const QChar sign = Take().text[0];
        left = Calculated(AsValue(left), sign, AsValue(Sign()));
    }
    return left;
}

Term Translator::Sign()
{
    if (!Accept(u"-"))
        return Primary();
    const Term term = AsValue(Sign());
    if (term.type.kind != SqlType::Null && (!term.type.IsNumber() || term.type == bitType))
        Reject(u"a minus before %1"_s.arg(term.type.Name()));
    return {u"(-"_s + term.sql + u')', term.type};
}

Term Translator::Primary()
{
    switch (Peek().kind) {
    case Token::Text: {
        const QString text = Take().text;
        return {Quoted(text), {SqlType::Text, qMax(1, int(text.size()))}};
    }
    case Token::Number:
        return Number(Take().text);
    case Token::Placeholder:
        return m_slots.At(Slots::FirstPlaceholder + Take().ordinal);
    case Token::Variable:
        return m_slots.At(m_slots.Find(Take().text));
    default:
        break;
    }

    if (Accept(u"(")) {
        Term inner;
        if (Peek().Is(u"SELECT")) {
            const Selection selection = Subquery();
            const QString sql
                = selection.hasOneRowAtMost ? selection.sql : Selecting({{u"t_only(c0)"_s, {}}}, selection);
            inner = {u'(' + sql + u')', selection.columns[0].type};
        } else {
            inner = Or();
            if (inner.type == conditionType)    // a value brings its own brackets
                inner.sql = u'(' + inner.sql + u')';
        }
        Expect(u")");
        return inner;
    }
    if (Accept(u"EXISTS")) {
        Expect(u"(");
        const QString query = Select(Place::Inner).sql;
        Expect(u")");
        return {u"EXISTS ("_s + query + u')', conditionType};
    }
    if (Accept(u"NULL"))
        return {u"NULL"_s, {}};
    if (Accept(u"CASE"))
        return Case();
    return NameOrCall();
}

Term Translator::Case()
{
    const std::optional<Term> subject = Peek().Is(u"WHEN") ? std::nullopt : std::optional(Value());
    QStringList leads;
    std::vector<Term> values;
    while (Accept(u"WHEN")) {
        leads.append(u" WHEN "_s + (subject ? Compared(*subject, u"="_s, Value()) : Condition()).sql + u" THEN "_s);
        Expect(u"THEN");
        values.push_back(Value());
    }
    if (Accept(u"ELSE")) {
        leads.append(u" ELSE "_s);
        values.push_back(Value());
    }
    Expect(u"END");

    const SqlType type = CommonType(values);
    QString sql = u"CASE"_s;
    for (const Term &value : values)
        sql += leads.takeFirst() + Widened(value, type).sql;
    return {sql + u" END"_s, type};
}

Term Translator::NameOrCall()
{
    if (Peek().kind == Token::Word && Peek(1).Is(u"("))
        return Call(Take().text.toUpper());
    if (Peek(1).Is(u".") && (Peek(2).Is(u".") || Peek(3).Is(u".")))
        return OwnFunction(TakeName());
    const QString name = TakeColumnName();
    return Accept(u".") ? FindColumn(name, TakeColumnName()) : FindColumn({}, name);
}

Term Translator::FindColumn(const QString &source, const QString &name) const
{
    for (auto scope = m_scopes.rbegin(); scope != m_scopes.rend(); ++scope) {
        std::optional<Term> found;
        bool hasSource = false;
        for (const Source &candidate : scope->sources) {
            if (!source.isEmpty() && source.compare(candidate.name, Qt::CaseInsensitive) != 0)
                continue;
            hasSource = !source.isEmpty();
            const TableColumn *column = candidate.table.Find(name);
            if (column && found)
                Reject(u"the ambiguous column %1"_s.arg(name));
            if (column)
                found = {candidate.alias + u'.' + column->sql, column->type, true};
        }
        if (found)
            return *found;
        if (hasSource)
            break;
    }
    if (m_missing.isEmpty())
        throw DatabaseError(DatabaseError::Statement,
                            u"no such column: "_s + (source.isEmpty() ? name : source + u'.' + name));
    return {u"NULL"_s, {}};
}
