#pragma once

#include "Nurse.h"

// The first row of a list with this text in a column, or else the first whose text begins so. Without one
// the test has failed.
inline int RowWith(QWidget &window, const QString &grid, int column, const QString &text,
                   Where where = Where::current())
{
    const auto &list = Find<ListGrid>(window, grid, where);
    QStringList cells;
    for (int row = 0; row < list.Count(); ++row)
        cells.append(list.Text(row, column));
    if (cells.contains(text))
        return int(cells.indexOf(text));
    for (int row = 0; row < cells.size(); ++row) {
        if (cells[row].startsWith(text))
            return row;
    }
    Fail(text + u" is not listed"_s, where);
    return 0;
}
