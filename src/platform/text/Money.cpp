#include "Money.h"

#include "Formats.h"
#include "Refused.h"

#include <QtNumeric>

#include <cmath>

namespace {

// Whether a computed column arrives as money or as a plain number is the server's choice, so each reads as the other
[[maybe_unused]] const bool convertsInVariants = QMetaType::registerConverter<Money, double>(&Money::ToDouble)
    && QMetaType::registerConverter<Money, QString>(&Money::ToText)
    && QMetaType::registerConverter<Money, int>([](Money amount) { return qRound(amount.ToDouble()); })
    && QMetaType::registerConverter<Money, qint64>([](Money amount) { return qRound64(amount.ToDouble()); })
    && QMetaType::registerConverter<Money, bool>([](Money amount) { return amount != Money(); })
    && QMetaType::registerConverter<double, Money>(&Money::FromDouble)
    && QMetaType::registerConverter<int, Money>(&Money::FromDouble);

// At most twelve digits before the point, like a typed number. So no sum of a hospital's amounts can overflow either.
constexpr qint64 limit = 10'000'000'000'000'000;

qint64 Rounded(double units)
{
    if (!(std::abs(units) < limit))    // nor is NaN an amount
        throw Refused({u"This comes to an amount that is too large. Please check the quantity and the price."_s});
    // A double holds many decimals a hair too small: 110 times 1.15 is 126.4999..., and must still round up
    return std::llround(std::abs(units) < 1e14 ? units * (1 + 1e-15) : units);
}

}

Money Money::FromDouble(double amount)
{
    return Money(Rounded(amount * 10000.0));
}

std::optional<Money> Money::FromText(QStringView text)
{
    text = text.trimmed();
    const bool negative = text.startsWith(u'-');
    if (negative || text.startsWith(u'+'))
        text = text.mid(1);

    qint64 units = 0;
    int decimals = -1;
    bool hasDigits = false;
    bool roundUp = false;
    for (const QChar c : text) {
        if (c == u'.' && decimals < 0) {
            decimals = 0;
        } else if (c == u',' && decimals < 0 && hasDigits) {
            continue;
        } else if (c >= u'0' && c <= u'9') {
            hasDigits = true;
            if (decimals == 4)
                roundUp = c >= u'5';
            if (decimals < 4
                && (qMulOverflow(units, qint64(10), &units) || qAddOverflow(units, qint64(c.unicode() - u'0'), &units)))
                return std::nullopt;
            if (decimals >= 0)
                ++decimals;
        } else {
            return std::nullopt;
        }
    }
    if (!hasDigits)
        return std::nullopt;
    for (int i = qMax(decimals, 0); i < 4; ++i) {
        if (qMulOverflow(units, qint64(10), &units))
            return std::nullopt;
    }
    units += roundUp;
    return units < limit ? std::optional(Money(negative ? -units : units)) : std::nullopt;
}

QString Money::ToText() const
{
    const qint64 size = std::abs(m_units);
    QString text = QString::number(size / 10000);
    if (size % 10000 != 0) {
        QString decimals = QString::number(size % 10000).rightJustified(4, u'0');
        while (decimals.endsWith(u'0'))
            decimals.chop(1);
        text += u'.' + decimals;
    }
    return m_units < 0 ? u'-' + text : text;
}

Money Money::RoundedToCents() const
{
    const qint64 half = m_units < 0 ? -50 : 50;
    return Money((m_units + half) / 100 * 100);
}

QString Money::ToDisplay() const
{
    const qint64 rounded = RoundedToCents().m_units, cents = std::abs(rounded) / 100;
    const QString text = GroupedNumber(cents / 100) + u'.' + QString::number(cents % 100).rightJustified(2, u'0');
    return rounded < 0 ? u'-' + text : text;
}

Money Money::operator*(double factor) const
{
    return Money(Rounded(m_units * factor));
}
