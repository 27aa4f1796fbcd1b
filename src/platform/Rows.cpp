#include "Rows.h"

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

Result Summed(const Result &rows, const Summing &summing)
{
    QList<QList<Row>> groups;
    QHash<QStringList, qsizetype> positions;
    for (const Row &row : rows) {
        QStringList key;
        for (const QString &column : summing.by)
            key.append(row.Trimmed(column));
        if (!positions.contains(key)) {
            positions.insert(key, groups.size());
            groups.emplace_back();
        }
        groups[positions[key]].append(row);
    }
    QList<QVariantList> sums;
    for (const QList<Row> &group : groups) {
        QVariantList values = Values(group.first(), rows.Columns().size());
        for (const QString &column : summing.amounts) {
            Money sum;
            for (const Row &row : group)
                sum += row.Amount(column);
            values[rows.Column(column)] = QVariant::fromValue(sum);
        }
        for (const QString &column : summing.numbers) {
            double sum = 0;
            for (const Row &row : group)
                sum += row.Number(column);
            values[rows.Column(column)] = sum;
        }
        values.append(group.size());
        sums.append(values);
    }
    return {rows.Columns() << u"Lines"_s, sums};
}
