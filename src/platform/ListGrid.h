#pragma once

#include "Result.h"

#include <QAbstractTableModel>
#include <QColor>
#include <QHash>
#include <QSet>
#include <QTableView>

#include <functional>
#include <optional>

// A column of a result: by the name of its position where the hospital names the columns, else by its own name.
// Positions count from 0, on the screen as in the record.
class ColumnKey
{
public:
    static constexpr int Marker = -1;    // no column of the result: the window fills it

    ColumnKey(int position) : m_position(position) { }
    ColumnKey(const char16_t *name) : m_name(QString::fromUtf16(name)) { }

    // Past the last column for a name that the result lacks
    int PositionIn(const Result &rows) const;

private:
    int m_position = Marker;
    QString m_name;
};

struct GridColumn {
    ColumnKey key;
    QString title;
    int width = 0;    // in letters; 0 hides the column
    Qt::Alignment alignment = Qt::AlignLeft;
};

// The rows of a result as a list shows them, with what the window adds: colours and marks. Cells that are
// not part of the result, such as a marker column, start empty.
class RowModel : public QAbstractTableModel
{
    Q_OBJECT

public:
    using QAbstractTableModel::QAbstractTableModel;

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;

private:
    friend class ListGrid;
    using Cell = std::pair<int, int>;    // row and position in the result

    Cell CellAt(int row, const ColumnKey &column) const { return {row, column.PositionIn(m_rows)}; }
    QString Text(const Cell &cell) const;
    void Repaint(int row);

    QList<GridColumn> m_columns;
    Result m_rows;
    QHash<int, QColor> m_rowColors;
    QHash<Cell, QColor> m_cellColors;
    QSet<Cell> m_alarming;
    QHash<Cell, QString> m_texts;
    std::function<bool(const Row &)> m_isTicked;
};

// Every list of the program. A row is chosen by a double-click or Enter; what it stands for is read from
// the record behind it, never from the words on the screen.
class ListGrid : public QTableView
{
    Q_OBJECT

public:
    explicit ListGrid(QWidget *parent = nullptr);

    // Those that are shown, from left to right
    void SetColumns(const QList<GridColumn> &columns);
    void SetEmptyText(const QString &text);
    QString EmptyText() const { return m_emptyText; }

    // The row under the mouse is the current one; the list takes the focus as well when "mayTakeFocus" says so
    void FollowMouse(std::function<bool()> mayTakeFocus);

    // Rows that act at once: one click or the space bar chooses as well
    void SetChosenByClick();
    // A box before each row, ticked as the window's own data say at any moment
    void SetTicks(std::function<bool(const Row &)> isTicked);

    // Shows the rows; with a key column the row that was current stays so, else the first is
    void SetRows(const Result &rows, const QString &keyColumn = {});
    // The same under the result's own column names; a width of 0 hides a column
    void SetResult(const Result &rows, const QList<int> &widths);
    void Clear() { SetRows({}); }

    int Count() const { return m_model.rowCount(); }
    int CurrentRow() const { return currentIndex().row(); }    // -1 without one
    void SetCurrentRow(int row);
    Row Record(int row) const { return m_model.m_rows[row]; }
    std::optional<Row> Selected() const
    {
        return CurrentRow() < 0 ? std::nullopt : std::optional(Record(CurrentRow()));
    }
    QString Text(int row, const ColumnKey &column) const;

    void SetText(int row, const ColumnKey &column, const QString &text);
    void SetRowColor(int row, const QColor &color);    // of the letters
    void SetRowBackground(int row, const QColor &color);
    void SetCellColor(int row, const ColumnKey &column, const QColor &color);    // behind them
    void SetAlarming(int row, const ColumnKey &column);                          // bold and red

Q_SIGNALS:
    void Chosen(int row);
    void CurrentChanged(int row);

protected:
    void keyPressEvent(QKeyEvent *event) override;
    bool viewportEvent(QEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;
    void paintEvent(QPaintEvent *event) override;

private:
    RowModel m_model;
    int m_pressedRow = -1;    // of the click that may become a double-click; new rows take it away
    std::function<bool()> m_mayTakeFocus;
    bool m_isChosenByClick = false;
    QString m_emptyText = u"Nothing to show"_s;
};
