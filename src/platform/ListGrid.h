#pragma once

#include "Result.h"

#include <QAbstractTableModel>
#include <QColor>
#include <QHash>
#include <QSet>
#include <QTableView>

#include <functional>
#include <optional>

struct GridColumn {
    QString title;
    int width = 0;             // in letters; 0 hides the column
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

    QList<GridColumn> m_columns;
    int m_firstColumn = 0;       // where the result's first column stands
    Result m_rows;
    QHash<int, QColor> m_rowColors;
    QHash<std::pair<int, int>, QColor> m_cellColors;
    QSet<std::pair<int, int>> m_alarming;
    QHash<std::pair<int, int>, QString> m_texts;
    std::function<bool(const Row &)> m_isTicked;
};

// Every list of the program. A row is chosen by a double-click or Enter; what it stands for is read from
// the record behind it, never from the words on the screen.
class ListGrid : public QTableView
{
    Q_OBJECT

public:
    explicit ListGrid(QWidget *parent = nullptr);

    // A list that has a narrow marker column in front puts the result's first column at 1
    void SetColumns(const QList<GridColumn> &columns, int firstResultColumn = 0);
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
    std::optional<Row> Selected() const { return CurrentRow() < 0 ? std::nullopt : std::optional(Record(CurrentRow())); }
    QString Text(int row, int column) const;

    void SetText(int row, int column, const QString &text);
    void SetRowColor(int row, const QColor &color);                // of the letters
    void SetRowBackground(int row, const QColor &color);
    void SetCellColor(int row, int column, const QColor &color);   // behind them
    void SetAlarming(int row, int column);                         // bold and red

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
