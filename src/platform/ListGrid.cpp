#include "ListGrid.h"

#include "Formats.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QPainter>
#include <QStyledItemDelegate>

namespace {

// A chosen row keeps its colours, the one behind it a shade darker, since they say something
class ColoredRows : public QStyledItemDelegate
{
public:
    using QStyledItemDelegate::QStyledItemDelegate;

protected:
    void initStyleOption(QStyleOptionViewItem *option, const QModelIndex &index) const override
    {
        QStyledItemDelegate::initStyleOption(option, index);
        option->palette.setColor(QPalette::HighlightedText, option->palette.color(QPalette::Text));
        if (const QVariant background = index.data(Qt::BackgroundRole); background.isValid())
            option->palette.setColor(QPalette::Highlight, background.value<QColor>().darker(115));
    }
};

}

int ColumnKey::PositionIn(const Result &rows) const
{
    if (m_name.isEmpty())
        return m_position;
    return rows.HasColumn(m_name) ? rows.Column(m_name) : int(rows.Columns().size());
}

QString RowModel::Text(const Cell &cell) const
{
    if (const auto text = m_texts.constFind(cell); text != m_texts.constEnd())
        return *text;
    const auto [row, column] = cell;
    const bool isThere = row >= 0 && row < m_rows.Count() && column >= 0 && column < m_rows.Columns().size();
    return isThere ? m_rows[row].Trimmed(column) : QString();
}

void RowModel::Repaint(int row)
{
    Q_EMIT dataChanged(index(row, 0), index(row, columnCount() - 1));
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
    const Cell cell = CellAt(index.row(), m_columns[index.column()].key);
    switch (role) {
    case Qt::DisplayRole:
    case Qt::ToolTipRole:
        return Text(cell);
    case Qt::FontRole: {
        QFont bold;
        bold.setBold(true);
        return m_alarming.contains(cell) ? QVariant(bold) : QVariant();
    }
    case Qt::ForegroundRole: {
        if (m_alarming.contains(cell))
            return QColor(0xC6, 0x12, 0x12);
        const auto color = m_rowColors.constFind(index.row());
        return color != m_rowColors.constEnd() ? QVariant(*color) : QVariant();
    }
    case Qt::BackgroundRole: {
        const auto color = m_cellColors.constFind(cell);
        return color != m_cellColors.constEnd() ? QVariant(*color) : QVariant();
    }
    case Qt::TextAlignmentRole:
        return int(m_columns[index.column()].alignment | Qt::AlignVCenter);
    case Qt::CheckStateRole:
        return m_isTicked && index.column() == 0
            ? QVariant(m_isTicked(m_rows[index.row()]) ? Qt::Checked : Qt::Unchecked)
            : QVariant();
    default:
        return {};
    }
}

QVariant RowModel::headerData(int section, Qt::Orientation orientation, int role) const
{
    if (orientation != Qt::Horizontal)
        return {};
    if (role == Qt::DisplayRole)
        return m_columns[section].title;
    return role == Qt::TextAlignmentRole ? QVariant(int(m_columns[section].alignment | Qt::AlignVCenter)) : QVariant();
}

ListGrid::ListGrid(QWidget *parent) : QTableView(parent)
{
    setModel(&m_model);
    setSelectionBehavior(SelectRows);
    setSelectionMode(SingleSelection);
    setEditTriggers(NoEditTriggers);
    setAlternatingRowColors(true);
    setShowGrid(false);
    setWordWrap(false);
    setTabKeyNavigation(false);
    setHorizontalScrollMode(ScrollPerPixel);
    verticalHeader()->hide();
    verticalHeader()->setDefaultSectionSize(fontMetrics().height() + 10);
    horizontalHeader()->setHighlightSections(false);
    setItemDelegate(new ColoredRows(this));
    connect(selectionModel(), &QItemSelectionModel::currentRowChanged, this,
            [this](const QModelIndex &current) { Q_EMIT CurrentChanged(current.row()); });
}

void ListGrid::SetColumns(const QList<GridColumn> &columns)
{
    m_model.beginResetModel();
    m_model.m_columns = columns;
    m_model.endResetModel();
    const int letter = fontMetrics().averageCharWidth();
    for (int column = 0; column < columns.size(); ++column) {
        setColumnHidden(column, columns[column].width == 0);
        setColumnWidth(column, columns[column].width * letter + 14);
    }
}

void ListGrid::SetEmptyText(const QString &text)
{
    m_emptyText = text;
    viewport()->update();
}

void ListGrid::SetChosenByClick()
{
    m_isChosenByClick = true;
    connect(this, &QTableView::clicked, this, [this](const QModelIndex &index) { Q_EMIT Chosen(index.row()); });
}

void ListGrid::SetTicks(std::function<bool(const Row &)> isTicked)
{
    m_model.m_isTicked = std::move(isTicked);
}

void ListGrid::SetRows(const Result &rows, const QString &keyColumn)
{
    const auto key = [&keyColumn](const Result &result, int row) { return result[row].Trimmed(keyColumn); };
    const int before = CurrentRow();
    const QString current = before >= 0 && !keyColumn.isEmpty() ? key(m_model.m_rows, before) : QString();

    m_pressedRow = -1;
    m_model.beginResetModel();
    m_model.m_rows = rows;
    m_model.m_rowColors.clear();
    m_model.m_cellColors.clear();
    m_model.m_alarming.clear();
    m_model.m_texts.clear();
    m_model.endResetModel();

    int row = 0;
    while (!current.isEmpty() && row < rows.Count() && key(rows, row) != current)
        ++row;
    SetCurrentRow(row < rows.Count() ? row : 0);
}

void ListGrid::SetResult(const Result &rows, const QList<int> &widths)
{
    const QStringList names = rows.Columns();
    QList<GridColumn> columns;
    for (int column = 0; column < qMin(names.size(), widths.size()); ++column)
        columns.append({column, names[column], widths[column]});
    SetColumns(columns);
    SetRows(rows);
}

void ListGrid::SetCurrentRow(int row)
{
    int column = 0;
    while (column < m_model.columnCount() && isColumnHidden(column))
        ++column;
    setCurrentIndex(m_model.index(row, column));
}

QString ListGrid::Text(int row, const ColumnKey &column) const
{
    return m_model.Text(m_model.CellAt(row, column));
}

void ListGrid::SetText(int row, const ColumnKey &column, const QString &text)
{
    m_model.m_texts[m_model.CellAt(row, column)] = text;
    m_model.Repaint(row);
}

void ListGrid::SetRowColor(int row, const QColor &color)
{
    m_model.m_rowColors[row] = color;
    m_model.Repaint(row);
}

void ListGrid::SetRowBackground(int row, const QColor &color)
{
    for (const GridColumn &column : std::as_const(m_model.m_columns))
        SetCellColor(row, column.key, color);
}

void ListGrid::SetCellColor(int row, const ColumnKey &column, const QColor &color)
{
    m_model.m_cellColors[m_model.CellAt(row, column)] = color;
    m_model.Repaint(row);
}

void ListGrid::SetAlarming(int row, const ColumnKey &column)
{
    m_model.m_alarming.insert(m_model.CellAt(row, column));
    m_model.Repaint(row);
}

void ListGrid::keyPressEvent(QKeyEvent *event)
{
    const bool isEnter = event->key() == Qt::Key_Return || event->key() == Qt::Key_Enter;
    if ((isEnter || (m_isChosenByClick && event->key() == Qt::Key_Space)) && CurrentRow() >= 0)
        Q_EMIT Chosen(CurrentRow());
    else
        QTableView::keyPressEvent(event);
}

void ListGrid::FollowMouse(std::function<bool()> mayTakeFocus)
{
    m_mayTakeFocus = std::move(mayTakeFocus);
    setMouseTracking(true);
}

// Where the mouse picks the row, no cell's text may float over another row
bool ListGrid::viewportEvent(QEvent *event)
{
    return (m_mayTakeFocus && event->type() == QEvent::ToolTip) || QTableView::viewportEvent(event);
}

void ListGrid::mouseMoveEvent(QMouseEvent *event)
{
    const int row = rowAt(event->pos().y());
    if (!m_mayTakeFocus || row < 0)
        return QTableView::mouseMoveEvent(event);
    if (row != CurrentRow())
        SetCurrentRow(row);
    if (m_mayTakeFocus())
        setFocus();
}

void ListGrid::mousePressEvent(QMouseEvent *event)
{
    m_pressedRow = rowAt(event->pos().y());
    QTableView::mousePressEvent(event);
}

// When the rows were read anew between the two clicks, nobody knows which one was meant
void ListGrid::mouseDoubleClickEvent(QMouseEvent *event)
{
    const int row = rowAt(event->pos().y());
    if (m_isChosenByClick)
        QTableView::mouseDoubleClickEvent(event);    // or its end would count as another click
    else if (event->button() == Qt::LeftButton && row >= 0 && row == m_pressedRow)
        Q_EMIT Chosen(row);
}

void ListGrid::paintEvent(QPaintEvent *event)
{
    QTableView::paintEvent(event);
    if (Count() > 0)
        return;
    QPainter painter(viewport());
    painter.setPen(palette().color(QPalette::PlaceholderText));
    painter.drawText(viewport()->rect().adjusted(16, 16, -16, -16), Qt::AlignHCenter | Qt::AlignTop | Qt::TextWordWrap,
                     m_emptyText);
}
