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
    // Repeated at the top where a table goes on from the page before: the table's heading, its column heads, and the
    // heading of the group that goes on
    QList<Band> heads;
    Band body;

    qreal HeadsHeight() const;
};

// A style sheet marks the special rows of a table by "-qt-user-state" with one of these numbers
constexpr int endsGroups = 1;    // a row that belongs to no group, such as the total below them all
constexpr int sumsUp = 2;        // a row that stays on the page of the row above it, such as the sum of a group

// Cuts the document into pages of that height; there is always one. A table's row that fits on a page stays whole, a
// longer one is cut between its lines, and a heading stays with what follows it. A page without room for a few lines
// fails.
QList<Page> Paginate(const QTextDocument &document, qreal height);
