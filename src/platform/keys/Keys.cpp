#include "Keys.h"

#include <QKeyEvent>
#include <QPushButton>
#include <QScrollArea>
#include <QTabBar>
#include <QTabWidget>
#include <QToolButton>

namespace {

// Takes the focus from the tabs when one is clicked or called by its Alt key: only the arrow keys leave it there
class TabFilter : public QObject
{
public:
    explicit TabFilter(QTabBar *bar) : QObject(bar)
    {
        bar->installEventFilter(this);
        for (QToolButton *arrow : bar->findChildren<QToolButton *>())
            arrow->setFocusPolicy(Qt::NoFocus);    // the arrow keys also reach the tabs that have no room
    }

    bool eventFilter(QObject *bar, QEvent *event) override
    {
        if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::Shortcut)
            static_cast<QTabBar *>(bar)->clearFocus();
        return false;
    }
};

// Whether the nurse can type or choose something in it: no button, and nothing that can only be read
bool IsEntry(const QWidget &widget)
{
    return (widget.focusPolicy() & Qt::TabFocus) && widget.isEnabled() && !widget.focusProxy()
        && !widget.property("readOnly").toBool() && !qobject_cast<const QPushButton *>(&widget)
        && !qobject_cast<const QToolButton *>(&widget) && !qobject_cast<const QScrollArea *>(&widget)
        && !qobject_cast<const QTabBar *>(&widget);
}

}

bool IsEnter(int key)
{
    return key == Qt::Key_Return || key == Qt::Key_Enter;
}

bool IsModifier(int key)
{
    return key >= Qt::Key_Shift && key <= Qt::Key_ScrollLock;
}

QChar TypedSign(const QKeyEvent &key)
{
    const bool isCommand = key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
    return key.text().isEmpty() || isCommand || !key.text()[0].isPrint() ? QChar() : key.text()[0];
}

QAbstractButton *OnlyButtonWith(const QKeySequence &key, const QWidget &window)
{
    auto buttons = window.findChildren<QAbstractButton *>();
    buttons.removeIf([&](const QAbstractButton *button) {
        return button->shortcut() != key || !button->isVisible() || !button->isEnabled() || button->window() != &window;
    });
    return buttons.size() == 1 ? buttons.first() : nullptr;
}

void OnPageTurned(QTabWidget &tabs, const std::function<void()> &enter)
{
    new TabFilter(tabs.tabBar());
    QObject::connect(&tabs, &QTabWidget::currentChanged, &tabs, [&tabs, enter] {
        if (tabs.window()->focusWidget() != tabs.tabBar())
            enter();
    });
    QObject::connect(&tabs, &QTabWidget::tabBarClicked, &tabs, [&tabs, enter](int tab) {
        if (tab == tabs.currentIndex())
            enter();
    });
}

bool TakesTyping(const QWidget *widget)
{
    return widget && widget->isVisibleTo(widget->window()) && widget->testAttribute(Qt::WA_InputMethodEnabled)
        && !widget->property("readOnly").toBool();
}

QWidget *FirstEntry(const QWidget &window)
{
    for (QWidget *widget = window.nextInFocusChain(); widget != &window; widget = widget->nextInFocusChain()) {
        if (window.isAncestorOf(widget) && widget->isVisibleTo(&window) && IsEntry(*widget))
            return widget;
    }
    return nullptr;
}

QWidget *EntryBefore(const QWidget &button)
{
    QWidget *widget = button.previousInFocusChain();
    while (widget != &button && !(widget->isVisible() && IsEntry(*widget)))
        widget = widget->previousInFocusChain();
    return widget == &button ? nullptr : widget;
}
