#pragma once

#include <QAbstractItemDelegate>

class ListGrid;
class QTableView;
class RowModel;

// Paints the cells of a ListGrid, and so knows how much room they need.
class RowPainter : public QAbstractItemDelegate
{
public:
    static constexpr int TickWidth = 26;    // at the start of a row, with the space before the box or picture

    RowPainter(ListGrid &list, const RowModel &model);

    // For a table that is no ListGrid and shall look like one: one line in each row, shortened where it is too long
    static void Dress(QTableView &table);

    // Finds how wide each column would have to be, and at least must be. To be called before the other two.
    void Measure();
    // Shares the list's width among its columns, and makes each row as high as its wrapped text
    void Fit();
    int WantedWidth() const;

    void paint(QPainter *painter, const QStyleOptionViewItem &option, const QModelIndex &index) const override;
    QSize sizeHint(const QStyleOptionViewItem &option, const QModelIndex &index) const override;
    bool helpEvent(QHelpEvent *event, QAbstractItemView *view, const QStyleOptionViewItem &option,
                   const QModelIndex &index) override;

private:
    struct Width {
        int least = 0;
        int wanted = 0;    // to show every text whole, in one line
    };

    int ContentWidth(int section) const;
    int Margins(int section) const;
    QList<int> ShareWidth(int room) const;
    QList<int> WidthsWhenScrolling(int room) const;
    int FindRestColumn() const;
    void FitRows(const QList<int> &widths);
    int HeightAt(int width, const QModelIndex &index) const;
    QFont Font(const QModelIndex &index) const;

    ListGrid &m_list;
    const RowModel &m_model;
    QList<Width> m_widths;
};
