#include "Icons.h"

#include "Theme.h"

#include <QPainter>

namespace {

constexpr QRectF canvas(0, 0, 32, 32);

}

QIcon DrawIcon(const std::function<void(QPainter &)> &draw)
{
    QIcon icon;
    for (const int size : {16, 32, 48, 64, 128}) {
        QPixmap picture(size, size);
        picture.fill(Qt::transparent);
        QPainter painter(&picture);
        painter.setRenderHint(QPainter::Antialiasing);
        painter.setWindow(canvas.toRect());
        painter.setPen(Qt::NoPen);
        draw(painter);
        painter.end();
        icon.addPixmap(picture);
    }
    return icon;
}

// A pulse on a rounded square
QIcon ProgramIcon()
{
    return DrawIcon([](QPainter &painter) {
        painter.setBrush(Color::Accent.darker(135));
        painter.drawRoundedRect(canvas, 7, 7);
        painter.setPen(QPen(Color::Paper, 2.4, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        painter.drawPolyline(QPolygonF({{5, 17}, {10.5, 17}, {13.5, 8}, {18.5, 24}, {21.5, 17}, {27, 17}}));
    });
}

QIcon RoundIcon(QChar sign, const QColor &color)
{
    return DrawIcon([&](QPainter &painter) {
        painter.setBrush(color);
        painter.drawEllipse(canvas);
        QFont font = painter.font();
        font.setPixelSize(20);
        font.setBold(true);
        painter.setFont(font);
        painter.setPen(Color::Paper);
        painter.drawText(canvas, Qt::AlignCenter, sign);
    });
}

QIcon FigureIcon(const QColor &color)
{
    return DrawIcon([&](QPainter &painter) {
        painter.setBrush(color);
        painter.drawEllipse(QPointF(14, 8), 5.5, 5.5);
        painter.drawRoundedRect(QRectF(6, 15, 16, 15), 5, 5);
        painter.setPen(QPen(color, 3.5, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        painter.drawPolyline(QPolygonF({{19, 19}, {26, 16}, {27, 8}}));
    });
}
