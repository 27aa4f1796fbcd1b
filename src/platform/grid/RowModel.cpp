#include "RowModel.h"

#include "platform/text/Formats.h"

#include <QFont>

namespace {

constexpr QColor alarming(0xC6, 0x12, 0x12);

QString CellText(const QVariant &value, ColumnStyle style)
{
    if (value.isNull())
        return {};
    if (IsMoney(value) && style != ColumnStyle::Number)
        return value.value<Money>().ToDisplay();
    if (value.userType() == QMetaType::QDate || (value.userType() == QMetaType::QDateTime && style == ColumnStyle::Day))
        return DateText(value.toDate());
    if (value.userType() == QMetaType::QDateTime)
        return DateTimeText(value.toDateTime());

    const QString text = ShownText(value).trimmed();
    if (const auto amount = style == ColumnStyle::Amount ? Money::FromText(text) : std::nullopt)
        return amount->ToDisplay();
    if (const auto moment = style == ColumnStyle::Day ? ParseDateTime(text) : std::nullopt)
        return DateText(moment->date());
    if (const auto moment = style == ColumnStyle::Moment ? LeadingDateTime(text) : std::nullopt)
        return DateTimeText(*moment);
    return text;
}

QVariant IfValid(const QColor &color)
{
    return color.isValid() ? QVariant(color) : QVariant();
}

}

void RowModel::SetColumns(const QList<GridColumn> &columns)
{
    beginResetModel();
    m_declared = columns;
    Arrange();
    endResetModel();
}

void RowModel::SetRows(const Result &rows)
{
    beginResetModel();
    m_rows = rows;
    m_looks.clear();
    Arrange();
    endResetModel();
}

void RowModel::Arrange()
{
    const QStringList names = m_rows.Columns();
    m_columns.clear();
    for (const GridColumn &column : std::as_const(m_declared))
        m_columns += column.isFurther ? FindFurther(column.key.PositionIn(m_rows)) : QList{column};
    for (int position = 0; m_declared.isEmpty() && position < names.size(); ++position)
        m_columns.append(GridColumn{position});

    m_positions.clear();
    m_alignments.clear();
    for (GridColumn &column : m_columns) {
        const int position = column.key.PositionIn(m_rows);
        if (column.title.isEmpty())
            column.title = names.value(position);
        m_positions.append(position);
        m_alignments.append(FindAlignment(position, column.style) | Qt::AlignVCenter);
    }
}

QList<GridColumn> RowModel::FindFurther(int from) const
{
    QList<GridColumn> columns;
    for (int position = from; position < m_rows.Columns().size(); ++position) {
        const bool isNamed = std::any_of(m_declared.begin(), m_declared.end(), [&](const GridColumn &column) {
            return !column.isFurther && column.key.PositionIn(m_rows) == position;
        });
        bool isFilled = false;
        for (const Row &row : m_rows)
            isFilled = isFilled || !row.Trimmed(position).isEmpty();
        if (isFilled && !isNamed)
            columns.append(GridColumn{position});
    }
    return columns;
}

Qt::Alignment RowModel::FindAlignment(int position, ColumnStyle style) const
{
    if (style == ColumnStyle::Mark)
        return Qt::AlignHCenter;
    if (style == ColumnStyle::Number || style == ColumnStyle::Amount)
        return Qt::AlignRight;
    return style == ColumnStyle::Plain && IsNumber(FirstValue(position)) ? Qt::AlignRight : Qt::AlignLeft;
}

// Whole numbers count as names: they number requests or patients, unless the column's style says that they are amounts
bool RowModel::HoldsNames(int section) const
{
    const ColumnStyle style = m_columns[section].style;
    const QVariant value = FirstValue(m_positions[section]);
    const int type = value.userType();
    const bool isAmount
        = style == ColumnStyle::Number || style == ColumnStyle::Amount || IsMoney(value) || type == QMetaType::Double;
    const bool isDate = style == ColumnStyle::Day || style == ColumnStyle::Moment || type == QMetaType::QDate
        || type == QMetaType::QDateTime;
    return !isAmount && !isDate;
}

QVariant RowModel::FirstValue(int position) const
{
    for (int row = 0; row < m_rows.Count(); ++row) {
        if (const QVariant value = Value(row, position); !value.isNull())
            return value;
    }
    return {};
}

// Null for a cell that is not part of the result, such as a marker's
QVariant RowModel::Value(int row, int position) const
{
    const bool isThere = row >= 0 && row < m_rows.Count() && position >= 0 && position < m_rows.Columns().size();
    return isThere ? m_rows[row].Value(position) : QVariant();
}

QString RowModel::Text(int row, int position, ColumnStyle style) const
{
    const auto text = m_looks.value(row).cells.value(position).text;
    return text ? *text : CellText(Value(row, position), style);
}

QString RowModel::Text(int row, const ColumnKey &column) const
{
    const int position = column.PositionIn(m_rows);
    const auto section = m_positions.indexOf(position);
    return Text(row, position, section < 0 ? ColumnStyle::Plain : m_columns[section].style);
}

int RowModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : m_rows.Count();
}

int RowModel::columnCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_columns.size());
}

QVariant RowModel::data(const QModelIndex &index, int role) const
{
    const RowLook row = m_looks.value(index.row());
    const CellLook cell = row.cells.value(m_positions[index.column()]);
    switch (role) {
    case Qt::DisplayRole:
        return TextAt(index.row(), index.column());
    case Qt::FontRole: {
        QFont bold;
        bold.setBold(true);
        return cell.isAlarming ? QVariant(bold) : QVariant();
    }
    case Qt::ForegroundRole:
        return IfValid(cell.isAlarming ? alarming : row.letters);
    case Qt::BackgroundRole:
        return IfValid(cell.background.isValid() ? cell.background : row.background);
    case Qt::TextAlignmentRole:
        return int(m_alignments[index.column()]);
    case Qt::CheckStateRole:
        if (!isTicked || index.column() != 0)
            return {};
        return isTicked(index.row()) ? Qt::Checked : Qt::Unchecked;
    default:
        return {};
    }
}

QVariant RowModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    if (orientation != Qt::Horizontal || section < 0 || section >= m_columns.size())
        return {};
    if (role == Qt::DisplayRole)
        return m_columns[section].title;
    return role == Qt::TextAlignmentRole ? QVariant(int(m_alignments[section])) : QVariant();
}
