#include "WorkArea.h"

#include <QApplication>
#include <QScreen>
#include <QWidget>

void FitIntoWorkArea(QWidget &window, const QRect &area)
{
    QRect place = window.geometry();
    if (place.width() > area.width())
        place.setRect(area.x(), place.y(), area.width(), place.height());
    if (place.height() > area.height())
        place.setRect(place.x(), area.y(), place.width(), area.height());
    window.setGeometry(place);
}

void FollowWorkArea()
{
    const auto follow = [](QScreen *screen) {
        QObject::connect(screen, &QScreen::availableGeometryChanged, qApp, [](const QRect &area) {
            if (QWidget *window = QApplication::activeWindow(); window && !window->isMaximized())
                FitIntoWorkArea(*window, area);
        });
    };
    for (QScreen *screen : QApplication::screens())
        follow(screen);
    QObject::connect(qApp, &QApplication::screenAdded, qApp, follow);
}
