#include "Spreadsheet.h"

#include "platform/database/Rows.h"
#include "platform/text/Formats.h"

#include <xlsxwriter.h>

#include <stdexcept>

void WriteSpreadsheet(const QString &file, const Result &rows)
{
    lxw_workbook *book = workbook_new(file.toUtf8().constData());
    lxw_worksheet *sheet = workbook_add_worksheet(book, nullptr);
    lxw_format *heading = workbook_add_format(book);
    format_set_bold(heading);
    lxw_format *amount = workbook_add_format(book);
    format_set_num_format(amount, "#,##0.00");

    const QStringList columns = rows.Columns();
    for (lxw_col_t column = 0; column < columns.size(); ++column) {
        worksheet_write_string(sheet, 0, column, columns[column].toUtf8().constData(), heading);
        qsizetype letters = columns[column].size();
        bool isMoment = false;
        for (const Row &row : rows)
            isMoment = isMoment || HasTime(row.Value(int(column)));
        lxw_row_t line = 0;
        for (const Row &row : rows) {
            ++line;
            const QVariant value = row.Value(int(column));
            if (value.isNull())
                continue;
            const QString text = isMoment ? ShownWithTime(value) : ShownText(value);
            letters = std::max(letters, text.size());
            if (IsNumber(value))
                worksheet_write_number(sheet, line, column, row.Number(int(column)), IsMoney(value) ? amount : nullptr);
            else
                worksheet_write_string(sheet, line, column, text.toUtf8().constData(), nullptr);
        }
        worksheet_set_column(sheet, column, column, double(letters + 4), nullptr);
    }
    if (const lxw_error error = workbook_close(book))
        throw std::runtime_error(lxw_strerror(error));
}
