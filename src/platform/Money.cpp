#include "Money.h"

#include "Refusal.h"

#include <QLocale>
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

}

Money Money::FromDouble(double amount)
{
    return Money(std::llround(amount * 10000.0));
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
    return Money(negative ? -units : units);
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

QString Money::ToDisplay() const
{
    return QLocale(QLocale::English, QLocale::UnitedStates).toString(ToDouble(), 'f', 2);
}

Money Money::operator*(double factor) const
{
    const double units = m_units * factor;    // at most twelve digits before the point, like a typed number
    if (!(std::abs(units) < 1e16))
        throw Refused({u"This comes to an amount that is too large. Please check the quantity and the price."_s});
    return Money(std::llround(units));
}
