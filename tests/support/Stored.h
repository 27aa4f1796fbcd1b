#pragma once

#include "Hospital.h"

// The first row of a statement with "|" between its values, so that a test compares all of them at once
inline QString Stored(Hospital &hospital, const QString &sql, const auto &...values)
{
    const Result rows = hospital.Inside().Query(sql, values...);
    QStringList cells;
    for (int column = 0; !rows.IsEmpty() && column < rows.Columns().size(); ++column)
        cells.append(rows.First().Text(column));
    return cells.join(u'|');
}

// Every row in that form
inline QStringList StoredRows(Hospital &hospital, const QString &sql, const auto &...values)
{
    const Result found = hospital.Inside().Query(sql, values...);
    QStringList rows;
    for (const Row &row : found) {
        QStringList cells;
        for (int column = 0; column < found.Columns().size(); ++column)
            cells.append(row.Text(column));
        rows.append(cells.join(u'|'));
    }
    return rows;
}
