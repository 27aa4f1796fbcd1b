#include "PrintoutView.h"

#include "Printout.h"

#include <QPainter>
#include <QScrollBar>

namespace {

constexpr int gap = 14;
constexpr QColor desk(0xD5, 0xDC, 0xE1);

}

PrintoutView::PrintoutView(const Printout &printout, QWidget *parent)
    : QAbstractScrollArea(parent), m_printout(printout)
{
    setVerticalScrollBarPolicy(Qt::ScrollBarAlwaysOn);    // one that came and went would change the width
    verticalScrollBar()->setSingleStep(40);
}

void PrintoutView::GoTo(const GroupHeading &heading)
{
    verticalScrollBar()->setValue(heading.page * PageStep() + qRound(heading.top * Zoom()));
}

qreal PrintoutView::Zoom() const
{
    return std::max(viewport()->width() - 2 * gap, 1) / m_printout.PageSize().width();
}

int PrintoutView::PageStep() const
{
    return qRound(m_printout.PageSize().height() * Zoom()) + gap;
}

void PrintoutView::resizeEvent(QResizeEvent *)
{
    verticalScrollBar()->setPageStep(viewport()->height());
    verticalScrollBar()->setRange(0, m_printout.PageCount() * PageStep() + gap - viewport()->height());
}

void PrintoutView::paintEvent(QPaintEvent *)
{
    QPainter painter(viewport());
    painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
    painter.fillRect(viewport()->rect(), desk);
    const int scrolled = verticalScrollBar()->value();
    const int last = std::min((scrolled + viewport()->height()) / PageStep(), m_printout.PageCount() - 1);
    for (int page = scrolled / PageStep(); page <= last; ++page) {
        painter.save();
        painter.translate(gap, gap + page * PageStep() - scrolled);
        painter.scale(Zoom(), Zoom());
        painter.fillRect(QRectF({}, m_printout.PageSize()), Qt::white);
        m_printout.Paint(painter, page);
        painter.restore();
    }
}
