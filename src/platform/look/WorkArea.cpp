#include "WorkArea.h"

#include "platform/keys/Keys.h"

#include <QApplication>
#include <QScreen>
#include <QScrollArea>
#include <QScrollBar>
#include <QVBoxLayout>

namespace {

QScrollArea *NewScrollArea(QWidget *parent)
{
    auto *area = new QScrollArea(parent);
    area->setFrameShape(QFrame::NoFrame);
    area->setFocusPolicy(Qt::NoFocus);
    area->setWidgetResizable(true);
    // Scrolls to the box that gets the keys, which Qt does only for the Tab key within the area. What was clicked stays
    // under the pointer, and a list or button is left where it is if any of it can be seen.
    QObject::connect(qApp, &QApplication::focusChanged, area, [area](const QWidget *, QWidget *now) {
        const bool isClicked = QApplication::mouseButtons() != Qt::NoButton && area->underMouse();
        const QWidget *page = area->widget();
        if (!page || !page->isAncestorOf(now) || isClicked || !(TakesTyping(now) || now->visibleRegion().isEmpty()))
            return;
        area->ensureWidgetVisible(now);    // in a text, the place where the nurse types
        const int end = now->mapTo(page, QPoint(now->width(), 0)).x();
        if (now->width() <= area->viewport()->width())
            area->ensureVisible(end, -page->y(), 0, 0);
    });
    return area;
}

}

QSize RoomOnScreen(const QWidget &window)
{
    constexpr QMargins frame(4, 32, 4, 4);    // its true size is not known before the window is shown
    const QWidget &placed = window.parentWidget() && !window.isVisible() ? *window.parentWidget() : window;
    return placed.screen()->availableSize().shrunkBy(frame);
}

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

void ShrinkToScreen(QWidget &window)
{
    if (window.isFullScreen() || (window.isMaximized() && window.isVisible()))
        return;
    const Qt::WindowStates state = window.windowState();
    window.resize(window.size().boundedTo(RoomOnScreen(window)));
    window.setWindowState(state);
}

bool IsTooLargeForScreen(const QWidget &window)
{
    const QSize least = window.minimumSizeHint();
    return least.boundedTo(RoomOnScreen(window)) != least;
}

QScrollArea *ScrollInPlace(QWidget &part)
{
    QScrollArea *area = NewScrollArea(part.parentWidget());
    delete part.parentWidget()->layout()->replaceWidget(&part, area);
    area->setWidget(&part);
    part.setAutoFillBackground(false);
    return area;
}

void ScrollContent(QWidget &window, QWidget *head, QLayout *foot)
{
    QWidget *focus = window.focusWidget();
    QLayout *inner = window.layout();
    const QMargins margins = inner->contentsMargins();
    const QSize wanted = window.size().expandedTo(window.sizeHint());
    const bool hasFoot = foot && inner->indexOf(foot) >= 0;
    if (hasFoot)
        inner->removeItem(foot);
    if (head)
        inner->removeWidget(head);
    inner->setContentsMargins({});

    QScrollArea *area = NewScrollArea(&window);
    auto *content = new QWidget(area);
    content->setLayout(inner);
    area->setWidget(content);

    auto *outer = new QVBoxLayout(&window);
    outer->setContentsMargins(margins);
    if (head)
        outer->addWidget(head);
    outer->addWidget(area, 1);
    if (hasFoot)
        outer->addLayout(foot);
    area->show();
    window.setMinimumSize(0, 0);
    if (!window.isMaximized())
        window.resize(wanted + QSize(area->verticalScrollBar()->sizeHint().width(), 0));
    if (focus)
        focus->setFocus();
}

void ScrollIntoSight(QWidget &part)
{
    for (QWidget *around = part.parentWidget(); around; around = around->parentWidget()) {
        if (auto *area = qobject_cast<QScrollArea *>(around))
            area->ensureWidgetVisible(&part);
    }
}

static void ChainTabs(QLayout &layout, QWidget *&last)
{
    for (int place = 0; place < layout.count(); ++place) {
        QWidget *widget = layout.itemAt(place)->widget();
        if (widget && (widget->focusPolicy() & Qt::TabFocus)) {
            if (last)
                QWidget::setTabOrder(last, widget);
            last = widget;
        } else if (QLayout *inner = widget ? widget->layout() : layout.itemAt(place)->layout()) {
            ChainTabs(*inner, last);
        }
    }
}

void TabInReadingOrder(QWidget &window)
{
    QWidget *last = nullptr;
    ChainTabs(*window.layout(), last);
}
