#include "Pagination.h"

#include <QAbstractTextDocumentLayout>
#include <QTextTable>

#include <algorithm>
#include <optional>

namespace {

constexpr qreal hair = 0.75;        // neighbouring lines overlap by the rounding of their heights
constexpr qreal firstLines = 36;    // so much of a long row stands on the page where it begins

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

    Band HeadsAt(qreal y) const
    {
        for (const Table &table : m_tables) {
            if (y > table.heads.bottom - hair && y < table.bottom - hair)
                return table.heads;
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
        Band heads;
        qreal bottom;
    };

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
        BreakIfAsked(block.blockFormat().pageBreakPolicy(), top);
        for (int i = 0; i < block.layout()->lineCount(); ++i) {
            const QRectF line = block.layout()->lineAt(i).rect();
            KeepWhole({top + line.top(), top + line.bottom()}, block.blockFormat().headingLevel() > 0);
        }
    }

    void Read(const QTextTable &table)
    {
        const int headRows = std::min(table.format().headerRowCount(), table.rows());
        Band heads;
        Band row = RowBand(table, 0);
        row.top -= table.format().topMargin();    // over a line to sign on, this is the room for the signature
        BreakIfAsked(table.format().pageBreakPolicy(), row.top);
        for (int i = 0; i < table.rows(); ++i) {
            const Band next = i + 1 < table.rows() ? RowBand(table, i + 1) : Band{row.bottom, row.bottom};
            row.bottom = next.top;
            if (i < headRows)
                heads = {i == 0 ? row.top : heads.top, row.bottom};
            if (row.Height() <= m_pageHeight - heads.Height()) {
                const QTextBlock first = table.cellAt(i, 0).firstCursorPosition().block();
                KeepWhole(row, i < headRows || first.blockFormat().headingLevel() > 0);
            } else {
                KeepWhole({row.top, row.top + firstLines}, false);
                for (int column = 0; column < table.columns(); ++column)
                    Read(table.cellAt(i, column).begin());
            }
            row = next;
        }
        if (headRows > 0 && heads.Height() < m_pageHeight / 2)
            m_tables.append({heads, row.top});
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
    std::optional<qreal> m_heading;    // the top of one that waits for what follows it
    qreal m_end = 0;
};

}

QList<Page> Paginate(const QTextDocument &document, qreal height)
{
    if (height < firstLines)
        throw std::runtime_error("The head and foot of this report leave no room on its page.");
    const Outline outline(document, height);
    QList<Page> pages;
    qreal top = 0;
    do {
        const Band heads = outline.HeadsAt(top);
        const qreal bottom = outline.Cut({top, top + height - heads.Height()});
        pages.append({heads, {top, bottom}});
        top = bottom;
    } while (top < outline.End() - hair);
    return pages;
}
