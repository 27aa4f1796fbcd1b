#include "FlowLayout.h"

FlowLayout::FlowLayout(QWidget *parent) : QLayout(parent)
{
    setContentsMargins({});
    setSpacing(6);
}

FlowLayout::~FlowLayout()
{
    qDeleteAll(m_items);
}

QList<std::pair<QLayoutItem *, QRect>> FlowLayout::Places(int width) const
{
    QList<std::pair<QLayoutItem *, QRect>> places;
    QPoint next;
    int bottom = 0;
    for (QLayoutItem *item : m_items) {
        if (item->isEmpty())
            continue;
        const QSize size = item->sizeHint();
        if (next.x() > 0 && next.x() + size.width() > width)
            next = {0, bottom + spacing()};
        places.append({item, QRect(next, size)});
        bottom = qMax(bottom, next.y() + size.height());
        next.rx() += size.width() + spacing();
    }
    return places;
}

int FlowLayout::heightForWidth(int width) const
{
    QRect all;
    for (const auto &[item, place] : Places(width))
        all |= place;
    return all.height();
}

QSize FlowLayout::minimumSize() const
{
    QSize largest(0, 0);
    for (const QLayoutItem *item : m_items)
        largest = largest.expandedTo(item->sizeHint());
    return largest;
}

void FlowLayout::setGeometry(const QRect &rect)
{
    QLayout::setGeometry(rect);
    for (const auto &[item, place] : Places(rect.width()))
        item->setGeometry(place.translated(rect.topLeft()));
}
