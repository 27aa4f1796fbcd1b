#pragma once

#include <QList>

class QTextDocument;

// A stretch of a document that is laid out as one endless page, from its top, in pixels
struct Band {
    qreal top = 0;
    qreal bottom = 0;

    qreal Height() const { return bottom - top; }
};

struct Page {
    Band heads;    // the column heads of a table that began on an earlier page, or nothing
    Band body;
};

// Cuts the document into pages of that height; there is always one. A table's row that fits on a page stays whole, a
// longer one is cut between its lines, and a heading stays with what follows it. A page without room for a few lines
// fails.
QList<Page> Paginate(const QTextDocument &document, qreal height);
