#pragma once

#include "Pagination.h"

#include <QImage>
#include <QPageLayout>
#include <QTextDocument>

class QPrinter;

// The heading of a group, an <h2> of the template, and where it is printed
struct GroupHeading {
    QString text;
    int page = 0;
    qreal top = 0;    // from the paper's edge
};

// A filled template, laid out on the paper that it asks for. Screen, printer and PDF all show these same pages.
// Lengths are in pixels of 1/96 inch.
class Printout
{
public:
    // The foot of every page says whom or what it is about, then the title, the time and the page's number
    Printout(const QString &html, const QString &about, const QDateTime &printed);

    QPageLayout Paper() const { return m_paper; }
    QSizeF PageSize() const;
    int PageCount() const { return int(m_pages.size()); }
    QString Text() const { return m_document.toPlainText(); }    // without the foot
    QList<GroupHeading> Headings() const;

    void Paint(QPainter &painter, int page) const;    // from the paper's corner; the first page is 0
    void Print(QPrinter &printer) const;    // the pages that the printer was asked for; fails if it takes none

private:
    void LayOut(const QString &html);
    void FillLastPage(const QString &html);
    QRectF Body() const;
    void PaintBand(QPainter &painter, const Band &band, qreal y) const;
    void PaintFoot(QPainter &painter, int page) const;

    const QPageLayout m_paper;
    QImage m_ruler;    // text is measured on this, so that no screen or printer moves a line
    QTextDocument m_document;
    QString m_foot;
    qreal m_footHeight = 0;
    qreal m_scale = 1;    // less than 1 where a table is wider than the paper
    QList<Page> m_pages;
};
