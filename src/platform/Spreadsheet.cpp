#include "Spreadsheet.h"

#include <xlsxwriter.h>

#include <stdexcept>

void WriteSpreadsheet(const QString &file, const Result &rows)
{
    lxw_workbook *book = workbook_new(file.toUtf8().constData());
    lxw_worksheet *sheet = workbook_add_worksheet(book, nullptr);
    const QStringList columns = rows.Columns();
    const auto write = [sheet](int row, int column, const QString &text) {
        worksheet_write_string(sheet, lxw_row_t(row), lxw_col_t(column), text.toUtf8().constData(), nullptr);
    };
    for (int column = 0; column < columns.size(); ++column) {
        write(0, column, columns[column]);
        for (int row = 0; row < rows.Count(); ++row)
            write(row + 1, column, rows[row].Text(column));
    }
    if (const lxw_error error = workbook_close(book))
        throw std::runtime_error(lxw_strerror(error));
}
