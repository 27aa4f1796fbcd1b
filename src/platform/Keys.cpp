#include "Keys.h"

#include <QApplication>
#include <QPushButton>
#include <QScrollArea>
#include <QShortcutEvent>
#include <QToolButton>

namespace {

// Left to itself, Qt hands a shared key to its owners in turn, and a button then only takes the focus
class SharedKeyFilter : public QObject
{
public:
    explicit SharedKeyFilter(QApplication *application) : QObject(application)
    {
        application->installEventFilter(this);
    }

    bool eventFilter(QObject *owner, QEvent *event) override
    {
        if (event->type() != QEvent::Shortcut || !owner->isWidgetType())
            return false;
        const auto *shortcut = static_cast<QShortcutEvent *>(event);
        if (!shortcut->isAmbiguous())
            return false;

        const QWidget *window = static_cast<QWidget *>(owner)->window();
        auto buttons = window->findChildren<QAbstractButton *>();
        buttons.removeIf([&](const QAbstractButton *button) {
            return button->shortcut() != shortcut->key() || !button->isVisible() || !button->isEnabled()
                || button->window() != window;
        });
        if (buttons.size() != 1)
            return false;
        buttons.first()->animateClick();
        return true;
    }
};

bool IsEntry(const QWidget &widget)
{
    return (widget.focusPolicy() & Qt::TabFocus) && widget.isEnabled() && !widget.focusProxy()
        && !widget.property("readOnly").toBool() && !qobject_cast<const QPushButton *>(&widget)
        && !qobject_cast<const QToolButton *>(&widget) && !qobject_cast<const QScrollArea *>(&widget);
}

}

bool IsEnter(int key)
{
    return key == Qt::Key_Return || key == Qt::Key_Enter;
}

bool IsButtonBehindDialog(const QObject *sender)
{
    const auto *button = qobject_cast<const QAbstractButton *>(sender);
    const QWidget *dialog = QApplication::activeModalWidget();
    // A check box has changed its state already, and its window has to follow
    return button && !button->isCheckable() && dialog && dialog != button->window();
}

void PreferButtonsToTabs()
{
    [[maybe_unused]] static const auto *filter = new SharedKeyFilter(qApp);
}

QWidget *FirstEntry(const QWidget &window)
{
    for (QWidget *widget = window.nextInFocusChain(); widget != &window; widget = widget->nextInFocusChain()) {
        if (window.isAncestorOf(widget) && widget->isVisibleTo(&window) && IsEntry(*widget))
            return widget;
    }
    return nullptr;
}
