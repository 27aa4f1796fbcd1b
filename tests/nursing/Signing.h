#pragma once

#include "Hospital.h"
#include "Nurse.h"
#include "SignAs.h"
#include "startup/frmTransaction_UserValidation.h"

inline void DeclineToSign(Where where = Where::current())
{
    WhenAsked<frmTransaction_UserValidation>([](QWidget &dialog) { Press(dialog, Qt::Key_Escape); }, where);
}

// Its admission, its user and its remark
inline QString LastLog(Hospital &hospital)
{
    return hospital.Value(
        u"SELECT TOP 1 Idnum + ' ' + UserID + ' ' + Remarks FROM STATION..tbStationLogs ORDER BY TransNum DESC"_s);
}

// A line for each row. A form must store again what nobody touched, so a NULL does not pass for an empty text.
inline QString StoredWithNulls(Hospital &hospital, const QString &sql, const auto &...values)
{
    const Result rows = hospital.Inside().Query(sql, values...);
    QStringList lines;
    for (const Row &row : rows) {
        QStringList cells;
        for (int column = 0; column < rows.Columns().size(); ++column)
            cells.append(row.IsNull(column) ? u"NULL"_s : row.Text(column));
        lines.append(cells.join(u'|'));
    }
    return lines.join(u'\n');
}
