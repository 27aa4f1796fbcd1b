#pragma once

#include <QMetaType>
#include <QString>

#include <compare>
#include <optional>

// An amount with four decimals, as the hospital's database keeps it. Sums and differences are exact;
// what multiplies rounds half away from zero, here and nowhere else.
class Money
{
public:
    constexpr Money() = default;

    static Money FromDouble(double amount);
    static std::optional<Money> FromText(QStringView text);

    Money RoundedToCents() const;

    double ToDouble() const { return m_units / 10000.0; }
    QString ToText() const;       // "1250.5", "0", "-200": for the database and its procedures
    QString ToDisplay() const;    // "1,250.50": for people

    Money operator+(Money other) const { return Money(m_units + other.m_units); }
    Money operator-(Money other) const { return Money(m_units - other.m_units); }
    Money operator-() const { return Money(-m_units); }
    Money operator*(double factor) const;
    Money &operator+=(Money other)
    {
        m_units += other.m_units;
        return *this;
    }

    auto operator<=>(const Money &) const = default;

private:
    constexpr explicit Money(qint64 units) : m_units(units) { }

    qint64 m_units = 0;
};

Q_DECLARE_METATYPE(Money)
