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
    // Of a table that began on an earlier page: its heading, its column heads, and the heading of the group that goes
    // on
    QList<Band> heads;
    Band body;

    qreal HeadsHeight() const;
};

// The block state of a row that belongs to no group, such as a total: "-qt-user-state" in a style sheet
constexpr int endsGroups = 1;

// And that of one that stays with the row above it, such as the sum of a group
constexpr int sumsUp = 2;

// Cuts the document into pages of that height; there is always one. A table's row that fits on a page stays whole, a
// longer one is cut between its lines, and a heading stays with what follows it. A page without room for a few lines
// fails.
QList<Page> Paginate(const QTextDocument &document, qreal height);
