#pragma once

#include "platform/database/Result.h"

// Says which column of a result is meant: by its position where the hospital names the columns, else by its name.
// Positions count from 0.
class ColumnKey
{
public:
    static constexpr int Marker = -1;    // no column of the result: the window fills it

    ColumnKey(int position) : m_position(position) { }
    ColumnKey(const char16_t *name) : m_name(QString::fromUtf16(name)) { }

    QString Name() const { return m_name; }

    // One past the last column where the result has none of this name
    int PositionIn(const Result &rows) const
    {
        if (m_name.isEmpty())
            return m_position;
        return rows.HasColumn(m_name) ? rows.Column(m_name) : int(rows.Columns().size());
    }

private:
    int m_position = Marker;
    QString m_name;
};

enum class ColumnStyle {
    Plain,      // as wide as head and content; numbers, money and times are known by their type
    Rest,       // takes the room that is left, and is shortened with "..." where that is too little
    Wrapped,    // the same, but runs on in further lines: an order, a remark
    Day,        // a date without its time
    Moment,     // a date with its time, although it may come as text
    Number,     // to the right, although it comes as text, and never rounded to cents, although it comes as money
    Amount,     // as money, although it comes as text or as a plain number
    Mark,       // a sign or a colour, centred
};

struct GridColumn {
    ColumnKey key;
    QString title = {};    // without one, the result's own name for the column
    ColumnStyle style = ColumnStyle::Plain;
    bool isShown = true;
    bool isFurther = false;    // see FurtherColumns

    bool TakesRest() const { return style == ColumnStyle::Rest || style == ColumnStyle::Wrapped; }
};

// Stands for whatever a hospital's result has from this position on, under its own names. Left out are the columns that
// the list names elsewhere, and those that are empty in every row.
inline GridColumn FurtherColumns(int from)
{
    return {.key = from, .isFurther = true};
}

inline GridColumn ShownIf(bool isShown, GridColumn column)
{
    column.isShown = isShown;
    return column;
}
