#include "Rows.h"

#include "platform/text/Formats.h"

#include <algorithm>

namespace {

QVariantList Values(const Row &row, qsizetype columns)
{
    QVariantList values;
    for (int column = 0; column < columns; ++column)
        values.append(row.Value(column));
    return values;
}

bool IsLess(const Row &left, const Row &right, const QStringList &columns)
{
    for (const QString &column : columns) {
        if (left.IsNull(column) != right.IsNull(column))
            return left.IsNull(column);
        const int type = left.Value(column).userType();
        if (type == QMetaType::QString) {
            if (const int order = left.Trimmed(column).compare(right.Trimmed(column), Qt::CaseInsensitive))
                return order < 0;
        } else if (type == QMetaType::QDateTime || type == QMetaType::QDate) {
            // By day and time of day: comparing two moments asks the system for the time zone of each
            const QDateTime first = left.Value(column).toDateTime();
            const QDateTime second = right.Value(column).toDateTime();
            if (first.date() != second.date())
                return first.date() < second.date();
            if (first.time() != second.time())
                return first.time() < second.time();
        } else if (left.Number(column) != right.Number(column)) {
            return left.Number(column) < right.Number(column);
        }
    }
    return false;
}

}

Result Filtered(const Result &rows, const std::function<bool(const Row &)> &isKept)
{
    const QStringList columns = rows.Columns();
    QList<QVariantList> kept;
    for (const Row &row : rows) {
        if (isKept(row))
            kept.append(Values(row, columns.size()));
    }
    return {columns, kept};
}

Result Sorted(const Result &rows, const QStringList &columns)
{
    std::vector<Row> order;
    for (const Row &row : rows)
        order.push_back(row);
    std::ranges::stable_sort(order, [&](const Row &left, const Row &right) { return IsLess(left, right, columns); });
    QList<QVariantList> sorted;
    for (const Row &row : order)
        sorted.append(Values(row, rows.Columns().size()));
    return {rows.Columns(), sorted};
}

Result Appended(const Result &first, const Result &second)
{
    const QStringList columns = first.Columns();
    QList<QVariantList> both;
    for (const Result &rows : {first, Selected(second, columns)}) {
        for (const Row &row : rows)
            both.append(Values(row, columns.size()));
    }
    return {columns, both};
}

Result Selected(const Result &rows, const QStringList &columns)
{
    QList<QVariantList> selected;
    for (const Row &row : rows) {
        selected.emplace_back();
        for (const QString &column : columns)
            selected.last().append(row.Value(column));
    }
    return {columns, selected};
}

Result WithColumn(const Result &rows, const QString &column, const std::function<QVariant(const Row &)> &value)
{
    QStringList columns = rows.Columns();
    if (!rows.HasColumn(column))
        columns.append(column);
    const qsizetype position = rows.HasColumn(column) ? rows.Column(column) : columns.size() - 1;
    QList<QVariantList> widened;
    for (const Row &row : rows) {
        QVariantList values = Values(row, rows.Columns().size());
        values.resize(columns.size());
        values[position] = value(row);
        widened.append(values);
    }
    return {columns, widened};
}

bool HasTime(const QVariant &value)
{
    const QTime time = value.userType() == QMetaType::QDateTime ? value.toDateTime().time() : QTime();
    return time.isValid() && time != QTime(0, 0);
}

Result WithTimes(const Result &rows, const QString &column)
{
    return WithColumn(rows, column, [&](const Row &row) { return ShownWithTime(row.Value(column)); });
}

QList<Result> Grouped(const Result &rows, const QStringList &columns)
{
    QList<QList<QVariantList>> members;
    QHash<QStringList, qsizetype> positions;
    for (const Row &row : rows) {
        QStringList key;
        for (const QString &column : columns)
            key.append(row.Trimmed(column).toCaseFolded());
        if (!positions.contains(key)) {
            positions.insert(key, members.size());
            members.emplace_back();
        }
        members[positions[key]].append(Values(row, rows.Columns().size()));
    }
    QList<Result> groups;
    for (const QList<QVariantList> &group : members)
        groups.emplace_back(rows.Columns(), group);
    return groups;
}

Money SumOfAmounts(const Result &rows, const QString &column)
{
    Money sum;
    for (const Row &row : rows)
        sum += row.Amount(column);
    return sum;
}

double SumOfNumbers(const Result &rows, const QString &column)
{
    double sum = 0;
    for (const Row &row : rows)
        sum += row.Number(column);
    return sum;
}

Result Summed(const Result &rows, const Summing &summing)
{
    QList<QVariantList> sums;
    for (const Result &group : Grouped(rows, summing.by)) {
        QVariantList values = Values(group.First(), rows.Columns().size());
        for (const QString &column : summing.amounts)
            values[rows.Column(column)] = QVariant::fromValue(SumOfAmounts(group, column));
        for (const QString &column : summing.numbers)
            values[rows.Column(column)] = SumOfNumbers(group, column);
        values.append(group.Count());
        sums.append(values);
    }
    return {rows.Columns() << u"Lines"_s, sums};
}
