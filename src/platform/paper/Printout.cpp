#include "Printout.h"

#include "platform/text/Formats.h"

#include <QAbstractTextDocumentLayout>
#include <QFile>
#include <QLibrary>
#include <QPainter>
#include <QPrinter>
#include <QRegularExpression>
#include <QTextBlock>
#include <QTextDocumentFragment>

#include <ranges>
#include <stdexcept>

namespace {

constexpr int pixelsPerInch = 96;
constexpr qreal margin = 12 / 25.4 * pixelsPerInch;
constexpr qreal footGap = 10;
constexpr qreal pageNumberWidth = 84;

QFont PaperFont(int pixels)
{
    QFont font(u"Inter"_s);
    font.setPointSizeF(pixels * 72.0 / pixelsPerInch);
    font.setHintingPreference(QFont::PreferNoHinting);
    return font;
}

QFont FootFont()
{
    QFont font = PaperFont(9);
    font.setPixelSize(9);    // a size in points would grow with the printer's resolution
    return font;
}

QPageSize NamedSize(const QString &name)
{
    if (const QStringList sides = name.split(u'x'); sides.size() == 2 && sides[0].toInt() > 50 && sides[1].toInt() > 50)
        return QPageSize(QSizeF(sides[0].toInt(), sides[1].toInt()), QPageSize::Millimeter);
    for (int id = 0; id <= QPageSize::LastPageSize; ++id) {
        if (QPageSize::key(QPageSize::PageSizeId(id)) == name)
            return QPageSize(QPageSize::PageSizeId(id));
    }
    throw std::runtime_error("The report asks for the unknown paper \"" + name.toStdString() + "\".");
}

QPageLayout AskedPaper(const QString &html)
{
    static const QRegularExpression asked(uR"re(<meta name="paper" content="([^"]*)")re"_s);
    QStringList words = asked.match(html).captured(1).split(u' ', Qt::SkipEmptyParts);
    const bool isLandscape = words.removeAll(u"landscape"_s) > 0;
    return {NamedSize(words.value(0, u"Letter"_s)), isLandscape ? QPageLayout::Landscape : QPageLayout::Portrait, {}};
}

QString Title(const QString &html)
{
    static const QRegularExpression title(u"<h1[^>]*>(.*?)</h1>"_s, QRegularExpression::DotMatchesEverythingOption);
    return QTextDocumentFragment::fromHtml(title.match(html).captured(1)).toPlainText().simplified();
}

// So that the foot stays one line, a very long name is shortened, and then the title. The patient's numbers never are.
QString FootText(const QString &about, const QString &title, const QDateTime &printed, qreal width)
{
    constexpr qreal slack = 12;    // a printer measures a little differently
    constexpr qreal leastOfName = 200;
    const QString separator = u"  ·  "_s;
    const auto join = [&](QStringList parts) {
        parts.removeAll(QString());
        return parts.join(separator);
    };
    const auto fit = [&](const QString &text, const QStringList &others, qreal least) {
        const QFontMetricsF metrics(FootFont());
        const qreal room = width - slack - metrics.horizontalAdvance(join(others) + separator);
        return metrics.elidedText(text, Qt::ElideRight, std::max(room, least));
    };
    const QString time = u"Printed "_s + DateTimeText(printed).replace(u' ', QChar::Nbsp);
    const QString numbers = about.section(separator, 1);
    const QString name = fit(about.section(separator, 0, 0), {numbers, title, time}, leastOfName);
    return join({name, numbers, fit(title, {name, numbers, time}, 0), time});
}

// Qt takes a queue that refuses the job for one that prints it; CUPS still knows it right after the last page
bool IsRefusedByQueue()
{
    constexpr int lastSuccess = 0xFF;
    static const auto lastError = reinterpret_cast<int (*)()>(QLibrary::resolve(u"cups"_s, 2, "cupsLastError"));
    return lastError && lastError() > lastSuccess;
}

// Qt learns only from closing the file that the disk is full, and does not tell
bool IsWhole(const QString &pdf)
{
    const QByteArray end = "%%EOF\n";
    QFile file(pdf);
    return file.open(QFile::ReadOnly) && file.seek(std::max(file.size() - end.size(), 0LL))
        && file.read(end.size()) == end;
}

}

Printout::Printout(const QString &html, const QString &about, const QDateTime &printed)
    : m_paper(AskedPaper(html)), m_ruler(1, 1, QImage::Format_RGB32)
{
    const QRectF line(0, 0, Body().width() - pageNumberWidth, 0);
    m_foot = FootText(about, Title(html), printed, line.width());
    m_footHeight = footGap + QFontMetricsF(FootFont()).boundingRect(line, Qt::TextWordWrap, m_foot).height();

    m_ruler.setDotsPerMeterX(qRound(pixelsPerInch / 0.0254));
    m_ruler.setDotsPerMeterY(m_ruler.dotsPerMeterX());
    m_document.setUndoRedoEnabled(false);
    m_document.documentLayout()->setPaintDevice(&m_ruler);
    m_document.setDefaultFont(PaperFont(12));
    m_document.setUseDesignMetrics(true);
    m_document.setDocumentMargin(0);
    m_document.setTextWidth(Body().width());
    LayOut(html);
    FillLastPage(html);
}

QSizeF Printout::PageSize() const
{
    return m_paper.fullRect(QPageLayout::Inch).size() * pixelsPerInch;
}

QRectF Printout::Body() const
{
    return QRectF({}, PageSize()).adjusted(margin, margin, -margin, -margin - m_footHeight);
}

void Printout::LayOut(const QString &html)
{
    m_document.setHtml(html);
    m_scale = std::min(1.0, Body().width() / m_document.size().width());
    m_pages = Paginate(m_document, Body().height() / m_scale);
}

// A template's last empty row, <tr class="fill">, is repeated until the last page is full
void Printout::FillLastPage(const QString &html)
{
    static const QRegularExpression emptyRow(uR"(<tr class="fill">.*?</tr>)"_s,
                                             QRegularExpression::DotMatchesEverythingOption);
    QRegularExpressionMatch last;
    for (const QRegularExpressionMatch &row : emptyRow.globalMatch(html))
        last = row;
    if (!last.hasMatch())
        return;
    const auto withMoreRows
        = [&](int count) { return QString(html).insert(last.capturedEnd(), last.captured().repeated(count)); };

    const Page page = m_pages.last();
    const qreal room = Body().height() / m_scale - page.HeadsHeight() - page.body.Height();
    LayOut(withMoreRows(1));
    const qreal rowHeight = m_pages.last().body.bottom - page.body.bottom;
    LayOut(withMoreRows(rowHeight > 0 ? int(room / rowHeight) : 0));
}

QList<GroupHeading> Printout::Headings() const
{
    QList<GroupHeading> headings;
    int page = 0;
    for (QTextBlock block = m_document.begin(); block.isValid(); block = block.next()) {
        if (block.blockFormat().headingLevel() != 2 || block.text().isEmpty())
            continue;
        const QRectF place = m_document.documentLayout()->blockBoundingRect(block);
        while (page + 1 < PageCount() && place.center().y() > m_pages[page].body.bottom)
            ++page;
        const qreal top = m_pages[page].HeadsHeight() + place.top() - m_pages[page].body.top;
        headings.append({block.text().simplified(), page, Body().top() + top * m_scale});
    }
    return headings;
}

void Printout::Paint(QPainter &painter, int page) const
{
    const auto &[heads, body] = m_pages[page];
    qreal y = m_pages[page].HeadsHeight();
    PaintBand(painter, body, y);
    for (const Band &head : std::views::reverse(heads)) {
        y -= head.Height();
        PaintBand(painter, {head.top, head.bottom + 1.5}, y);    // with the whole rule under it
    }
    PaintFoot(painter, page);
}

void Printout::PaintBand(QPainter &painter, const Band &band, qreal y) const
{
    const QRectF shown(0, band.top, Body().width() / m_scale + 1, band.Height());
    QAbstractTextDocumentLayout::PaintContext context;
    context.palette.setColor(QPalette::Text, Qt::black);
    context.clip = shown.adjusted(0, 1, 0, -1);    // or the next page's first line would stand unseen in a PDF
    painter.save();
    painter.translate(Body().topLeft());
    painter.scale(m_scale, m_scale);
    painter.translate(0, y - band.top);
    painter.setClipRect(shown, Qt::IntersectClip);
    m_document.documentLayout()->draw(&painter, context);
    painter.restore();
}

void Printout::PaintFoot(QPainter &painter, int page) const
{
    const QRectF foot(Body().left(), Body().bottom() + footGap, Body().width(), m_footHeight);
    painter.save();
    painter.setPen(QPen(Qt::black, 0.5));
    painter.drawLine(QLineF(foot.topLeft(), foot.topRight()).translated(0, -3));
    painter.setFont(FootFont());
    painter.drawText(foot.adjusted(0, 0, -pageNumberWidth, 0), Qt::TextWordWrap | Qt::TextDontClip, m_foot);
    painter.drawText(foot, Qt::AlignRight, u"Page %1 of %2"_s.arg(page + 1).arg(PageCount()));
    painter.restore();
}

void Printout::Print(QPrinter &printer) const
{
    const QPageRanges asked = printer.pageRanges();
    QList<int> pages;
    for (int page = 0; page < PageCount(); ++page) {
        if (asked.isEmpty() || asked.contains(page + 1))
            pages.append(page);
    }
    if (pages.isEmpty())
        throw std::runtime_error("The report has no such page.");
    if (printer.pageOrder() == QPrinter::LastPageFirst)
        std::ranges::reverse(pages);

    printer.setFullPage(true);
    QPainter painter;
    bool isTaken = painter.begin(&printer);
    if (isTaken) {
        // The printer may hold smaller paper than the form asks for
        const QSizeF paper = printer.paperRect(QPrinter::DevicePixel).size();
        const qreal scale = std::min({qreal(printer.resolution()) / pixelsPerInch, paper.width() / PageSize().width(),
                                      paper.height() / PageSize().height()});
        painter.scale(scale, scale);
    }
    const int copies = printer.supportsMultipleCopies() ? 1 : printer.copyCount();
    for (int sheet = 0; isTaken && sheet < copies * pages.size(); ++sheet) {
        isTaken = sheet == 0 || printer.newPage();
        Paint(painter, pages[sheet % pages.size()]);
    }
    const QString file = printer.outputFileName();
    const bool isToFile = !file.isEmpty();
    if (!isTaken || !painter.end() || printer.printerState() == QPrinter::Error
        || (isToFile ? !IsWhole(file) : IsRefusedByQueue()))
        throw std::runtime_error(isToFile ? "The file could not be written." : "The printer did not take the page.");
}
