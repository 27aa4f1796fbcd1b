#include "RowPainter.h"

#include "ListGrid.h"
#include "RowModel.h"
#include "platform/look/Theme.h"
#include "platform/look/WrappedText.h"

#include <QHeaderView>
#include <QHelpEvent>
#include <QPainter>
#include <QScrollBar>
#include <QToolTip>

#include <numeric>

namespace {

constexpr int sidePadding = 7;
constexpr int linePadding = 5;
constexpr int markWidth = 5;

// In letters. Before a text column becomes narrower than this, the list scrolls sideways.
constexpr int leastOfRest = 18;
constexpr int leastOfWrapped = 24;
constexpr int mostWhenScrolling = 34;    // the widest that it then is

constexpr int wrapping = int(Qt::TextWordWrap);

void PaintTick(QPainter &painter, const QRect &cell, bool isTicked)
{
    const QRectF box(cell.left() + sidePadding + 1.5, cell.center().y() - 6.5, 14, 14);
    painter.setRenderHint(QPainter::Antialiasing);
    painter.setPen(isTicked ? Color::Accent : Color::Border);
    painter.setBrush(isTicked ? Color::Accent : Color::Paper);
    painter.drawRoundedRect(box, 3, 3);
    if (!isTicked)
        return;
    painter.setPen(QPen(Qt::white, 2, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
    painter.drawPolyline(QPolygonF({{3.5, 7.5}, {6, 10}, {10.5, 4.5}}).translated(box.topLeft()));
}

// The current row keeps a colour of its own, since that says something. "isStrong" is for the list that has the keys.
void PaintGround(const QTableView &list, bool isStrong, QPainter &painter, const QRect &cell, const QModelIndex &index)
{
    const bool isCurrent = index.row() == list.currentIndex().row();
    const auto own = index.data(Qt::BackgroundRole).value<QColor>();
    if (own.isValid())
        painter.fillRect(cell, own);
    else if (isCurrent)
        painter.fillRect(cell, isStrong ? Color::Selection : Color::UnfocusedRow);

    // Only these lines mark a current row with a colour of its own. They must be seen while a button has the keys.
    const QColor lineWithoutKeys = own.isValid() ? Color::Muted : Color::Rule;
    const QColor line = !isCurrent ? Color::RowRule : isStrong ? Color::Accent : lineWithoutKeys;
    const int thickness = isCurrent && own.isValid() ? 2 : 1;
    painter.fillRect(cell.left(), cell.bottom() + 1 - thickness, cell.width(), thickness, line);
    if (isCurrent)
        painter.fillRect(cell.left(), cell.top(), cell.width(), thickness, line);
}

// As much of the text as there is room for, and "...". A number is never cut: 24 would be read for 247.
QString BeginningOf(const QString &text, const QFontMetrics &metrics, int width)
{
    const QString seen = metrics.elidedText(text, Qt::ElideRight, width);
    if (seen == text || seen.isEmpty())
        return seen;
    const auto isInNumber = [&](qsizetype place) { return text[place].isDigit() || u".,"_s.contains(text[place]); };
    qsizetype end = seen.size() - 1;
    while (end > 0 && isInNumber(end - 1) && isInNumber(end))
        --end;
    return text.first(end) + u'…';
}

// Where the edge of a list that scrolls sideways cuts the text, its beginning is painted in the part that is seen
void PaintLine(QPainter &painter, const QRect &room, const QRect &visible, int alignment, const QString &text)
{
    const int width = painter.fontMetrics().horizontalAdvance(text);
    const int left = alignment & Qt::AlignRight ? room.right() + 1 - width : room.left();
    const bool isWhole = left >= visible.left() && left + width <= visible.right() + 1;
    if (text.isEmpty() || isWhole)
        return painter.drawText(room, alignment | Qt::TextDontClip, text);
    const QRect seen = room & QRect(visible.left(), room.top(), visible.width(), room.height());
    painter.drawText(seen, Qt::AlignVCenter, BeginningOf(text, painter.fontMetrics(), seen.width()));
}

void PaintWrapped(QPainter &painter, QRect room, const QRect &visible, int alignment, const QString &text)
{
    if (room.left() >= visible.left() && room.right() <= visible.right())
        return painter.drawText(room, alignment | wrapping, text);
    const int height = painter.fontMetrics().lineSpacing();
    const QStringList lines = WrapText(text, painter.font(), room.width());
    room.setTop(room.top() + (room.height() - int(lines.size()) * height) / 2);
    room.setHeight(height);
    for (const QString &line : lines) {
        PaintLine(painter, room, visible, alignment, line);
        room.translate(0, height);
    }
}

class PlainPainter : public QAbstractItemDelegate
{
public:
    explicit PlainPainter(QTableView &table) : QAbstractItemDelegate(&table), m_table(table) { }

    void paint(QPainter *painter, const QStyleOptionViewItem &option, const QModelIndex &index) const override
    {
        PaintGround(m_table, m_table.hasFocus(), *painter, option.rect, index);
        const auto own = index.data(Qt::ForegroundRole).value<QColor>();
        const QRect room = option.rect.adjusted(sidePadding, 0, -sidePadding, 0);
        painter->setPen(own.isValid() && m_table.isEnabled() ? own : m_table.palette().color(QPalette::Text));
        painter->drawText(room, index.data(Qt::TextAlignmentRole).toInt(),
                          option.fontMetrics.elidedText(index.data().toString(), Qt::ElideRight, room.width()));
    }

    QSize sizeHint(const QStyleOptionViewItem &option, const QModelIndex &index) const override
    {
        return option.fontMetrics.size(0, index.data().toString()) + 2 * QSize(sidePadding, linePadding);
    }

private:
    QTableView &m_table;
};

}

void RowPainter::Dress(QTableView &table)
{
    table.setItemDelegate(new PlainPainter(table));
    table.verticalHeader()->setDefaultSectionSize(table.fontMetrics().height() + 2 * linePadding);
}

RowPainter::RowPainter(ListGrid &list, const RowModel &model)
    : QAbstractItemDelegate(&list), m_list(list), m_model(model)
{
}

QFont RowPainter::Font(const QModelIndex &index) const
{
    const QVariant own = index.data(Qt::FontRole);
    return own.isValid() ? own.value<QFont>().resolve(m_list.font()) : m_list.font();
}

int RowPainter::Margins(int section) const
{
    return 2 * sidePadding + (section == 0 && (m_model.isTicked || m_model.picture) ? TickWidth : 0);
}

// The width of the widest text. Only those with two thirds of the letters of the longest are measured, since a long
// catalogue has too many.
int RowPainter::ContentWidth(int section) const
{
    QHash<QString, int> rowOfText;
    qsizetype longest = 0;
    for (int row = 0; row < m_model.rowCount(); ++row) {
        const QString text = m_model.TextAt(row, section).simplified();
        longest = qMax(longest, text.size());
        rowOfText.insert(text, row);
    }
    int widest = 0;
    for (const auto &[text, row] : rowOfText.asKeyValueRange()) {
        if (3 * text.size() >= 2 * longest - 6)
            widest = qMax(widest, QFontMetrics(Font(m_model.index(row, section))).horizontalAdvance(text));
    }
    return widest + 1;    // what rounding took away
}

void RowPainter::Measure()
{
    m_list.verticalHeader()->setDefaultSectionSize(m_list.fontMetrics().height() + 2 * linePadding);
    const int letter = m_list.fontMetrics().horizontalAdvance(u'n');
    QList<Width> widths;
    for (int section = 0; section < m_model.columnCount(); ++section) {
        const GridColumn &column = m_model.Columns()[section];
        if (!column.isShown) {
            widths.append(Width());
            continue;
        }
        const int head = m_list.horizontalHeader()->sectionSizeHint(section);
        const int wanted = qMax(head, ContentWidth(section) + Margins(section));
        const int least = (column.style == ColumnStyle::Rest ? leastOfRest : leastOfWrapped) * letter;
        widths.append({column.TakesRest() ? qBound(head, least, wanted) : wanted, wanted});
    }
    m_widths = widths;
}

int RowPainter::WantedWidth() const
{
    int sum = 0;
    for (const Width &width : m_widths)
        sum += width.wanted;
    return sum;
}

// The column that gets the width which the others leave: the last one that takes the rest, or else the last of all; -1
// where none is shown
int RowPainter::FindRestColumn() const
{
    int found = -1;
    for (int section = 0; section < m_widths.size(); ++section) {
        const GridColumn &column = m_model.Columns()[section];
        if (column.isShown && (column.TakesRest() || found < 0 || !m_model.Columns()[found].TakesRest()))
            found = section;
    }
    return found;
}

// Each column gets its least width, and its share of what is left in proportion to what it lacks
QList<int> RowPainter::ShareWidth(int room) const
{
    int least = 0;
    for (const Width &width : m_widths)
        least += width.least;
    if (least > room)
        return WidthsWhenScrolling(room);
    const int lacking = WantedWidth() - least;
    const qint64 spare = qMin(room - least, lacking);

    QList<int> widths;
    for (const Width &width : m_widths)
        widths.append(width.least + (lacking > 0 ? int(spare * (width.wanted - width.least) / lacking) : 0));
    return widths;
}

// A list that scrolls sideways anyway gains nothing by narrow texts. Only where the edge cuts a column, such as a date,
// a wrapped text before it becomes as much narrower as that column needs to be seen whole, if it can.
QList<int> RowPainter::WidthsWhenScrolling(int room) const
{
    const int most = mostWhenScrolling * m_list.fontMetrics().horizontalAdvance(u'n');
    QList<int> widths;
    for (const Width &width : m_widths)
        widths.append(qMax(width.least, qMin(width.wanted, most)));

    int end = 0, wrapped = -1;
    for (int section = 0; end < room; ++section) {
        end += widths[section];
        if (m_model.Columns()[section].style == ColumnStyle::Wrapped)
            wrapped = section;
    }
    if (wrapped >= 0 && widths[wrapped] - (end - room) >= m_widths[wrapped].least)
        widths[wrapped] -= end - room;
    return widths;
}

// The widths are shared as if the vertical bar were always there. Otherwise the bar could make a text wrap, and without
// the bar the text would not wrap and need no bar, for ever in turn.
void RowPainter::Fit()
{
    if (m_widths.size() != m_model.columnCount())
        return;    // not measured yet
    const int bar = m_list.verticalScrollBar()->sizeHint().width();
    QList<int> widths = ShareWidth(m_list.maximumViewportSize().width() - bar);
    FitRows(widths);
    if (const int rest = FindRestColumn(); rest >= 0)
        widths[rest] += qMax(0, m_list.viewport()->width() - std::accumulate(widths.begin(), widths.end(), 0));
    for (int section = 0; section < widths.size(); ++section) {
        if (m_model.Columns()[section].isShown)
            m_list.setColumnWidth(section, widths[section]);
    }
}

void RowPainter::FitRows(const QList<int> &widths)
{
    QList<int> wrapped;
    for (int section = 0; section < m_model.columnCount(); ++section) {
        if (m_model.Columns()[section].isShown && m_model.Columns()[section].style == ColumnStyle::Wrapped)
            wrapped.append(section);
    }
    for (int row = 0; !wrapped.isEmpty() && row < m_model.rowCount(); ++row) {
        int height = m_list.verticalHeader()->defaultSectionSize();
        for (const int section : std::as_const(wrapped))
            height = qMax(height, HeightAt(widths[section], m_model.index(row, section)));
        m_list.setRowHeight(row, height);
    }
}

QSize RowPainter::sizeHint(const QStyleOptionViewItem &, const QModelIndex &index) const
{
    const int width = m_list.columnWidth(index.column());
    return {width, HeightAt(width, index)};
}

int RowPainter::HeightAt(int width, const QModelIndex &index) const
{
    const QFontMetrics metrics(Font(index));
    int height = metrics.height();
    if (m_model.Columns()[index.column()].style == ColumnStyle::Wrapped) {
        const QRect room(0, 0, width - Margins(index.column()), 0);
        height = qMax(height, metrics.boundingRect(room, wrapping, index.data().toString()).height());
    }
    return height + 2 * linePadding;
}

void RowPainter::paint(QPainter *painter, const QStyleOptionViewItem &option, const QModelIndex &index) const
{
    painter->save();
    painter->setClipRect(option.rect);
    const bool isChosen = m_list.CurrentRow() >= 0;    // else the marked row is only the first of several matches
    PaintGround(m_list, m_list.hasFocus() && isChosen, *painter, option.rect, index);
    const bool isFirst = m_list.horizontalHeader()->sectionPosition(index.column()) == 0;
    if (isFirst && m_model.isMarked && m_model.isMarked(index.row()))
        painter->fillRect(QRect(option.rect.topLeft(), QSize(markWidth, option.rect.height())), Color::Accent);
    if (const QVariant tick = index.data(Qt::CheckStateRole); tick.isValid())
        PaintTick(*painter, option.rect, tick == Qt::Checked);

    if (isFirst && m_model.picture) {
        const QRect place(option.rect.left() + sidePadding, option.rect.top(), TickWidth - sidePadding,
                          option.rect.height());
        m_model.picture(index.row()).paint(painter, place);
    }

    const auto own = index.data(Qt::ForegroundRole).value<QColor>();
    painter->setPen(own.isValid() && m_list.isEnabled() ? own : m_list.palette().color(QPalette::Text));
    painter->setFont(Font(index));

    const QRect room = option.rect.adjusted(Margins(index.column()) - sidePadding, 0, -sidePadding, 0);
    const int alignment = index.data(Qt::TextAlignmentRole).toInt();
    const QString text = index.data().toString();
    switch (m_model.Columns()[index.column()].style) {
    case ColumnStyle::Wrapped:
        PaintWrapped(*painter, room, m_list.viewport()->rect(), alignment, text);
        break;
    case ColumnStyle::Rest:
        PaintLine(*painter, room, m_list.viewport()->rect(), alignment,
                  painter->fontMetrics().elidedText(text.simplified(), Qt::ElideRight, room.width()));
        break;
    default:
        PaintLine(*painter, room, m_list.viewport()->rect(), alignment, text.simplified());
    }
    painter->restore();
}

// A shortened text can be read whole under the pointer
bool RowPainter::helpEvent(QHelpEvent *event, QAbstractItemView *view, const QStyleOptionViewItem &option,
                           const QModelIndex &index)
{
    if (event->type() != QEvent::ToolTip || !index.isValid())
        return false;
    const QString text = index.data().toString().simplified();
    const bool isShortened = m_model.Columns()[index.column()].style == ColumnStyle::Rest
        && QFontMetrics(Font(index)).horizontalAdvance(text) > option.rect.width() - Margins(index.column());
    QToolTip::showText(event->globalPos(), isShortened ? u"<p>%1</p>"_s.arg(text.toHtmlEscaped()) : QString(), view);
    return true;
}
