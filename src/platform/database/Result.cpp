#include "Result.h"

#include "Database.h"
#include "platform/text/Formats.h"

struct Row::Data {
    QStringList columns;
    QList<QVariantList> rows;

    int Column(QStringView name) const
    {
        for (int column = 0; column < columns.size(); ++column) {
            if (name.compare(columns[column], Qt::CaseInsensitive) == 0)
                return column;
        }
        return -1;
    }
};

QVariant Row::Value(int column) const
{
    if (!m_data || m_row < 0 || m_row >= m_data->rows.size() || column < 0 || column >= m_data->columns.size())
        throw DatabaseError(DatabaseError::Statement,
                            u"The result has no row %1 with a column %2."_s.arg(m_row).arg(column));
    return m_data->rows[m_row][column];
}

QVariant Row::Value(QStringView column) const
{
    const int position = m_data ? m_data->Column(column) : -1;
    if (position < 0)
        throw DatabaseError(DatabaseError::Statement, u"The result has no column \"%1\"."_s.arg(column));
    return Value(position);
}

bool Row::HasColumn(int column) const
{
    return m_data && column >= 0 && column < m_data->columns.size();
}

QString Row::ToText(const QVariant &value)
{
    return ShownText(value);
}

double Row::ToNumber(const QVariant &value)
{
    if (IsMoney(value))
        return value.value<Money>().ToDouble();
    if (value.userType() != QMetaType::QString)
        return value.toDouble();
    const QString text = value.toString().trimmed();
    return ParseNumber(text.section(u' ', 0, 0)).value_or(LeadingNumber(text));    // its unit may follow
}

Money Row::ToMoney(const QVariant &value)
{
    if (IsMoney(value))
        return value.value<Money>();
    // The exact decimals of a text count only where it is a number as a whole: "1,5" is not 15
    const QString text = value.userType() == QMetaType::QString ? value.toString() : QString();
    const auto exact = ParseNumber(text) ? Money::FromText(text) : std::nullopt;
    return exact ? *exact : Money::FromDouble(ToNumber(value));
}

QDateTime Row::ToMoment(const QVariant &value)
{
    if (value.userType() == QMetaType::QString)
        return LeadingDateTime(value.toString()).value_or(QDateTime());
    return value.toDateTime();
}

QTime Row::ToTime(const QVariant &value)
{
    const QDateTime moment = ToMoment(value);
    const QString text = ToText(value).trimmed();
    return moment.isValid() || text.isEmpty() ? moment.time() : ToMoment(u"01/01/2000 "_s + text).time();
}

bool Row::ToFlag(const QVariant &value)
{
    return ToNumber(value) != 0 || value.toString().trimmed().compare(u"True", Qt::CaseInsensitive) == 0;
}

Result::Result(QStringList columns, QList<QVariantList> rows, qint64 affected)
    : m_data(std::make_shared<const Row::Data>(Row::Data{std::move(columns), std::move(rows)})), m_affected(affected)
{
}

int Result::Count() const
{
    return m_data ? int(m_data->rows.size()) : 0;
}

QStringList Result::Columns() const
{
    return m_data ? m_data->columns : QStringList();
}

int Result::Column(QStringView name) const
{
    return m_data ? m_data->Column(name) : -1;
}
