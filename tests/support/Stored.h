#pragma once

#include "Hospital.h"

// Every row of a statement with "|" between its values, so that a test compares all of them at once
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

// The first of them, empty without one
inline QString Stored(Hospital &hospital, const QString &sql, const auto &...values)
{
    return StoredRows(hospital, sql, values...).value(0);
}
