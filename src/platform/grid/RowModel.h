#pragma once

#include "GridColumn.h"

#include <QAbstractTableModel>
#include <QColor>
#include <QHash>
#include <QIcon>

#include <functional>
#include <optional>

// The rows of a result as a ListGrid shows them, with what the window adds: texts, colours and ticks.
class RowModel : public QAbstractTableModel
{
public:
    struct CellLook {
        std::optional<QString> text;    // in place of the record's
        QColor background;
        bool isAlarming = false;
    };
    struct RowLook {
        QColor letters;
        QColor background;
        QHash<int, CellLook> cells;    // by position in the result
    };

    using QAbstractTableModel::QAbstractTableModel;

    void SetColumns(const QList<GridColumn> &columns);
    void SetRows(const Result &rows);    // and forgets the looks of the former ones
    const QList<GridColumn> &Columns() const { return m_columns; }
    const Result &Rows() const { return m_rows; }

    RowLook &Look(int row) { return m_looks[row]; }
    CellLook &Look(int row, const ColumnKey &column) { return m_looks[row].cells[column.PositionIn(m_rows)]; }

    bool IsColumn(int section, const ColumnKey &column) const
    {
        return m_positions[section] == column.PositionIn(m_rows);
    }
    bool HoldsNames(int section) const;    // or codes or rooms: no amount and no date
    QString Text(int row, const ColumnKey &column) const;
    QString TextAt(int row, int section) const { return Text(row, m_positions[section], m_columns[section].style); }

    int rowCount(const QModelIndex &parent = {}) const override;
    int columnCount(const QModelIndex &parent = {}) const override;
    QVariant data(const QModelIndex &index, int role) const override;
    QVariant headerData(int section, Qt::Orientation orientation, int role) const override;

    std::function<bool(int row)> isTicked;
    std::function<bool(int row)> isMarked;
    std::function<QIcon(int row)> picture;

private:
    void Arrange();
    QVariant Value(int row, int position) const;
    QVariant FirstValue(int position) const;
    QString Text(int row, int position, ColumnStyle style) const;
    QList<GridColumn> FindFurther(int from) const;
    Qt::Alignment FindAlignment(int position, ColumnStyle style) const;

    QList<GridColumn> m_declared;
    Result m_rows;
    QHash<int, RowLook> m_looks;

    // One of each for every column on the screen
    QList<GridColumn> m_columns;
    QList<int> m_positions;
    QList<Qt::Alignment> m_alignments;
};
