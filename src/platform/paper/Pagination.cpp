#include "Pagination.h"

#include <QAbstractTextDocumentLayout>
#include <QTextTable>

#include <algorithm>
#include <optional>

namespace {

constexpr qreal hair = 0.75;        // neighbouring lines overlap by the rounding of their heights
constexpr qreal firstLines = 36;    // so much of a long row stands on the page where it begins

qreal Height(const QList<Band> &bands)
{
    qreal height = 0;
    for (const Band &band : bands)
        height += band.Height();
    return height;
}

// Where a document may be cut, and where it must
class Outline
{
public:
    Outline(const QTextDocument &document, qreal pageHeight)
        : m_layout(*document.documentLayout()), m_pageHeight(pageHeight)
    {
        Read(document.rootFrame()->begin());
        KeepEndTogether();
        std::ranges::sort(m_whole, std::greater(), &Band::top);
    }

    qreal End() const { return m_end; }

    QList<Band> HeadsAt(qreal y) const
    {
        for (const Table &table : m_tables) {
            if (y > table.rows.top - hair && y < table.rows.bottom - hair)
                return HeadsAt(table, y);
        }
        return {};
    }

    // The lowest cut that the room allows
    qreal Cut(const Band &room) const
    {
        for (const qreal y : m_breaks) {
            if (y > room.top + hair && y <= room.bottom)
                return y;
        }
        if (m_end <= room.bottom)
            return m_end;
        qreal y = room.bottom;
        for (const Band &whole : m_whole) {
            if (whole.top > room.top + hair && whole.top < y && y < whole.bottom - hair)
                y = whole.top;
        }
        return y;
    }

private:
    struct Table {
        QList<Band> heads = {};
        Band rows = {};             // below the column heads
        QList<Band> groups = {};    // their headings, and an empty band where the last one ends
    };

    // Heads that leave the rows less than half of the page are not repeated
    QList<Band> HeadsAt(const Table &table, qreal y) const
    {
        Band group;
        for (const Band &begun : table.groups) {
            if (begun.top < y + hair)
                group = begun;
        }
        QList<Band> heads = table.heads;
        if (group.Height() > 0 && group.bottom < y + hair)
            heads.append(group);
        return Height(heads) < m_pageHeight / 2 ? heads : QList<Band>();
    }

    void Read(QTextFrame::iterator part)
    {
        for (; !part.atEnd(); ++part) {
            if (const auto *table = qobject_cast<QTextTable *>(part.currentFrame()))
                Read(*table);
            else if (part.currentFrame())
                Read(part.currentFrame()->begin());
            else
                Read(part.currentBlock());
        }
    }

    void Read(const QTextBlock &block)
    {
        if (block.text().isEmpty())
            return;
        const qreal top = m_layout.blockBoundingRect(block).top();
        m_title = block.blockFormat().headingLevel() == 2 ? std::optional(top) : std::nullopt;
        BreakIfAsked(block.blockFormat().pageBreakPolicy(), top);
        for (int i = 0; i < block.layout()->lineCount(); ++i) {
            const QRectF line = block.layout()->lineAt(i).rect();
            KeepWhole({top + line.top(), top + line.bottom()}, block.blockFormat().headingLevel() > 0);
        }
    }

    void Read(const QTextTable &table)
    {
        const int headRows = std::min(table.format().headerRowCount(), table.rows());
        Table read;
        Band row = RowBand(table, 0);
        row.top -= table.format().topMargin();    // over a line to sign on, this is the room for the signature
        BreakIfAsked(table.format().pageBreakPolicy(), row.top);
        if (m_title)
            read.heads.append({*m_title, row.top});
        if (headRows > 0)
            read.heads.append({row.top, row.top});
        read.rows.top = row.top;
        for (int i = 0; i < table.rows(); ++i) {
            const Band next = i + 1 < table.rows() ? RowBand(table, i + 1) : Band{row.bottom, row.bottom};
            row.bottom = next.top;
            const QTextBlock first = table.cellAt(i, 0).firstCursorPosition().block();
            const bool isHeading = first.blockFormat().headingLevel() > 0;
            if (i < headRows)
                read.heads.last().bottom = read.rows.top = row.bottom;
            else if (isHeading || first.userState() == endsGroups)
                read.groups.append({row.top, isHeading ? row.bottom : row.top});
            if (first.userState() == sumsUp && i > headRows) {
                // What reaches down furthest is the row above, or its last line where it is longer than a page. If that
                // row is a sum too, its stretch from the row above it was appended first and is found, so all of them
                // stay together.
                const Band above = std::ranges::max(m_whole, {}, &Band::bottom);
                m_whole.append({above.top, row.bottom});
            }
            if (row.Height() <= m_pageHeight - Height(HeadsAt(read, row.top))) {
                KeepWhole(row, i < headRows || isHeading);
            } else {
                KeepWhole({row.top, row.top + firstLines}, false);
                for (int column = 0; column < table.columns(); ++column)
                    Read(table.cellAt(i, column).begin());
            }
            row = next;
        }
        read.rows.bottom = row.top;
        m_tables.append(read);
        m_title.reset();
    }

    // From under the rule above the row to under its own
    Band RowBand(const QTextTable &table, int row) const
    {
        std::optional<Band> band;
        for (int column = 0; column < table.columns(); ++column) {
            const QTextTableCell cell = table.cellAt(row, column);
            // It reaches down from the row above. Asking the cell for its row would search the whole table.
            if (row > 0 && cell == table.cellAt(row - 1, column))
                continue;
            const QTextTableCellFormat format = cell.format().toTableCellFormat();
            const QTextDocument &document = *table.document();
            const qreal top
                = m_layout.blockBoundingRect(document.findBlock(cell.firstPosition())).top() - format.topPadding();
            const qreal bottom = m_layout.blockBoundingRect(document.findBlock(cell.lastPosition())).bottom()
                + format.bottomPadding() + format.bottomBorder() + hair;
            band = band ? Band{std::min(band->top, top), std::max(band->bottom, bottom)} : Band{top, bottom};
        }
        return band.value_or(Band{m_end, m_end});
    }

    void KeepWhole(const Band &band, bool isHeading)
    {
        if (m_heading)
            m_whole.append({*m_heading, band.top + 2 * hair});
        m_whole.append(band);
        m_heading = isHeading ? std::optional(band.top) : std::nullopt;
        m_end = std::max(m_end, band.bottom);
    }

    // A closing line, or a total with it, is not left alone on the last page
    void KeepEndTogether()
    {
        constexpr int lines = 3;
        if (m_whole.size() < lines)
            return;
        const Band end{m_whole[m_whole.size() - lines].top, m_end};
        if (end.Height() < m_pageHeight / 4)
            m_whole.append(end);
    }

    void BreakIfAsked(QTextFormat::PageBreakFlags policy, qreal top)
    {
        if (policy.testFlag(QTextFormat::PageBreak_AlwaysBefore) && !m_whole.isEmpty())
            m_breaks.append(top);
    }

    const QAbstractTextDocumentLayout &m_layout;
    const qreal m_pageHeight;
    QList<Band> m_whole;    // the lowest first
    QList<qreal> m_breaks;
    QList<Table> m_tables;
    std::optional<qreal> m_heading;    // the top of a heading that was read last, to be kept with what follows it
    std::optional<qreal> m_title;      // the top of an <h2> that was read last: a table that follows repeats it
    qreal m_end = 0;
};

}

qreal Page::HeadsHeight() const
{
    return Height(heads);
}

QList<Page> Paginate(const QTextDocument &document, qreal height)
{
    if (height < firstLines)
        throw std::runtime_error("The head and foot of this report leave no room on its page.");
    const Outline outline(document, height);
    QList<Page> pages;
    qreal top = 0;
    do {
        Page page{.heads = outline.HeadsAt(top), .body = {}};
        page.body = {top, outline.Cut({top, top + height - page.HeadsHeight()})};
        pages.append(page);
        top = page.body.bottom;
    } while (top < outline.End() - hair);
    return pages;
}
