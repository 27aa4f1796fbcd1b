#include "Term.h"

#include "Conversion.h"
#include "Tokens.h"
#include "platform/text/Literals.h"

namespace {

// Beside a decimal, a whole number that is written out has only as many digits as it shows
SqlType AsDecimal(const Term &term)
{
    bool isWrittenOut = false;
    term.sql.toInt(&isWrittenOut);
    return {SqlType::Decimal, isWrittenOut ? int(term.sql.size()) : term.type.size, term.type.scale};
}

SqlType DecimalResult(const SqlType &a, QChar sign, const SqlType &b)
{
    int scale = qMax(a.scale, b.scale);
    int whole = qMax(a.size - a.scale, b.size - b.scale) + 1;
    if (sign == u'*') {
        scale = a.scale + b.scale;
        whole = a.size + b.size + 1 - scale;
    } else if (sign == u'/') {
        scale = qMax(6, a.scale + b.size + 1);
        whole = a.size - a.scale + b.scale;
    }
    if (whole + scale > mostDigits)
        scale = qMax(qMin(scale, 6), mostDigits - whole);
    return {SqlType::Decimal, qMin(whole + scale, mostDigits), scale};
}

Term Joined(const Term &left, const Term &right)
{
    const bool isBounded = left.type.size > 0 && right.type.size > 0;
    return {u'(' + left.sql + u" || "_s + right.sql + u')',
            {SqlType::Text, isBounded ? left.type.size + right.type.size : 0}};
}

Term Days(const Term &term)
{
    return Converted(term.type.IsText() ? Converted(term, dateType) : term, floatType);
}

}

QString Quoted(const QString &text)
{
    return u'\'' + QString(text).replace(u'\'', u"''"_s) + u'\'';
}

SqlType CommonType(const std::vector<Term> &terms)
{
    SqlType type;
    for (const Term &term : terms)
        type = Common(type, term.type);
    return type;
}

// A column has the collation by itself, and keeps its index only when nothing more is said
QString Collated(const Term &term)
{
    return term.type.IsText() && !term.isColumn ? term.sql + u" COLLATE TSQL"_s : term.sql;
}

Term Converted(const Term &term, const SqlType &type, int style)
{
    const SqlType &from = term.type;
    if (from == type)
        return term;
    const bool textFits = from.IsText() && type.IsText() && !type.isPadded
        && (type.size == 0 || (from.size > 0 && from.size <= type.size));
    if (textFits || from.kind == SqlType::Null || type.kind == SqlType::Null)
        return {term.sql, type, term.isColumn && textFits};
    return {u"t_convert("_s + term.sql + u", %1, %2, %3)"_s.arg(from.Code()).arg(type.Code()).arg(style), type};
}

Term Widened(const Term &term, const SqlType &common)
{
    RequireSilentConversion(term.type, common);
    const bool isAlike = (term.type.IsNumber() && common.IsNumber()) || (term.type.IsText() && common.IsText());
    return isAlike ? Term{term.sql, common, term.isColumn} : Converted(term, common);
}

Term Stored(const Term &term, const SqlType &column)
{
    RequireSilentConversion(term.type, column);
    if (!column.IsText() || !term.type.IsText())
        return Converted(term, column);
    return column.isPadded ? Term{u"t_pad("_s + term.sql + u", %1)"_s.arg(column.size), column} : term;
}

Term Compared(const Term &left, const QString &sign, const Term &right)
{
    const SqlType type = Common(left.type, right.type);
    const Term a = Widened(left, type);
    const Term b = Widened(right, type);
    return {a.sql + u' ' + sign + u' ' + (a.isColumn ? b.sql : Collated(b)), conditionType};
}

Term Calculated(const Term &left, QChar sign, const Term &right)
{
    SqlType type = Common(left.type, right.type);
    if (type.IsText() && sign == u'+')
        return Joined(left, right);
    if (left.type.kind == SqlType::Null || right.type.kind == SqlType::Null)    // gives NULL, whatever the sign
        return {u'(' + left.sql + u" + "_s + right.sql + u')', type.IsText() ? intType : type};
    if (type.kind == SqlType::Date && (sign == u'+' || sign == u'-'))
        return Converted(Calculated(Days(left), sign, Days(right)), dateType);
    if (!type.IsNumber() || type.kind == SqlType::Bit || (type.kind == SqlType::Float && sign == u'%'))
        Reject(u"%1 %2 %3"_s.arg(left.type.Name(), sign, right.type.Name()));

    const Term a = left.type.IsText() ? Converted(left, type) : left;
    const Term b = right.type.IsText() ? Converted(right, type) : right;
    if (type.kind == SqlType::Decimal)
        type = DecimalResult(AsDecimal(a), sign, AsDecimal(b));
    if (sign == u'/' || sign == u'%') {
        const QString function = sign == u'/' ? u"t_divide("_s : u"t_remainder("_s;
        return {function + a.sql + u", "_s + b.sql + u", %1)"_s.arg(type.Code()), type};
    }
    const QString sql = a.sql + u' ' + sign + u' ' + b.sql;
    return {type.IsExactFraction() ? u"t_round("_s + sql + u", %1)"_s.arg(type.scale) : u'(' + sql + u')', type};
}
