#pragma once

#include "Nurse.h"

// The first row of a list whose cell in this column begins with the text. Without one the test has failed.
inline int RowWith(QWidget &window, const QString &grid, int column, const QString &text,
                   Where where = Where::current())
{
    const auto &list = Find<ListGrid>(window, grid, where);
    for (int row = 0; row < list.Count(); ++row) {
        if (list.Text(row, column).startsWith(text))
            return row;
    }
    Fail(text + u" is not listed"_s, where);
    return 0;
}
