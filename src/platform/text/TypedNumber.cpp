#include "TypedNumber.h"

#include <QRegularExpression>

#include <cmath>

std::optional<double> ParseTyped(QStringView text, const NumberKind &kind)
{
    static const QRegularExpression form(uR"(^-?(\d*|[1-9]\d{0,2}(,\d{3})+)(\.\d*)?(/\d+(\.\d*)?)?$)"_s);
    static const QRegularExpression noCents(uR"(\.0*$)"_s);
    QString digits = text.trimmed().toString();
    if (!digits.contains(form))
        return std::nullopt;
    if (kind.hasCommas)
        digits.remove(u',');
    if (kind.hasCommas && kind.decimals == 0)
        digits.remove(noCents);

    const QString first = digits.section(u'/', 0, 0);
    const qsizetype point = first.indexOf(u'.');
    bool isNumber = false;
    const double number = first.toDouble(&isNumber);    // which takes no comma
    const bool isOfKind = isNumber && (kind.isSigned || !digits.startsWith(u'-'))
        && (point < 0 || (kind.decimals > 0 && first.size() - point - 1 <= kind.decimals))
        && (kind.length == 0 || digits.size() <= kind.length)
        && (kind.isText || (first == digits && std::abs(number) < 1e12));    // then it is also an amount of Money
    return isOfKind ? std::optional(number) : std::nullopt;
}

QString RefusalOf(const QString &text, const NumberKind &kind, const QString &ownWords)
{
    NumberKind anyLength = kind;
    anyLength.length = 0;
    const bool isTooLong = !ParseTyped(text, kind) && ParseTyped(text, anyLength);
    if (!isTooLong && !ownWords.isEmpty())
        return ownWords;
    const QString wanted = kind.decimals == 0 ? u"a whole number, such as 12"_s
        : text.contains(u'/')                 ? u"a number, such as 0.5"_s
                                              : u"a number, such as 2.5"_s;
    const QString length = isTooLong ? u", with at most %1 characters"_s.arg(kind.length) : QString();
    return u"%1 cannot be taken. Please enter %2%3."_s.arg(text, wanted, length);
}
