#include "ElidedLabel.h"

#include <QHelpEvent>
#include <QStylePainter>
#include <QTextDocument>
#include <QToolTip>

ElidedLabel::ElidedLabel(QWidget *parent) : QLabel(parent) { }

QString ElidedLabel::Line() const
{
    return text().simplified();
}

bool ElidedLabel::IsShortened() const
{
    return width() < sizeHint().width();
}

QSize ElidedLabel::sizeHint() const
{
    ensurePolished();
    return QSize(fontMetrics().horizontalAdvance(Line()) + 1, fontMetrics().height()).grownBy(contentsMargins());
}

QSize ElidedLabel::minimumSizeHint() const
{
    const QSize whole = sizeHint();
    return {qMin(whole.width(), 6 * fontMetrics().averageCharWidth()), whole.height()};
}

bool ElidedLabel::event(QEvent *event)
{
    if (event->type() != QEvent::ToolTip || !IsShortened())
        return QLabel::event(event);
    QToolTip::showText(static_cast<QHelpEvent *>(event)->globalPos(),
                       Qt::convertFromPlainText(text(), Qt::WhiteSpaceNormal), this);
    return true;
}

void ElidedLabel::paintEvent(QPaintEvent *)
{
    const QRect room = contentsRect();
    const QString shown = IsShortened() ? fontMetrics().elidedText(Line(), Qt::ElideRight, room.width()) : Line();
    QStylePainter(this).drawItemText(room, int(alignment()), palette(), isEnabled(), shown, foregroundRole());
}
