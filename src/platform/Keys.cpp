#include "Keys.h"

#include <QApplication>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QDialog>
#include <QElapsedTimer>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QScopedValueRollback>
#include <QScrollArea>
#include <QShortcutEvent>
#include <QTabBar>
#include <QTabWidget>
#include <QTimer>
#include <QToolButton>

namespace {

QAbstractButton *OnlyButtonWith(const QKeySequence &key, const QWidget &window)
{
    auto buttons = window.findChildren<QAbstractButton *>();
    buttons.removeIf([&](const QAbstractButton *button) {
        return button->shortcut() != key || !button->isVisible() || !button->isEnabled() || button->window() != &window;
    });
    return buttons.size() == 1 ? buttons.first() : nullptr;
}

// That no button, tab or menu has taken, as when its button is grey
bool IsSpareAltLetter(const QEvent &event)
{
    if (event.type() != QEvent::KeyPress || QApplication::activePopupWidget())    // a menu reads its own
        return false;
    const auto &key = static_cast<const QKeyEvent &>(event);
    return key.modifiers() == Qt::AltModifier && !key.text().isEmpty() && key.text().front().isLetter();
}

// Left to itself, Qt hands a shared key to its owners in turn, and a button then only takes the focus. The button of a
// key of its own it clicks 100 ms later: by then another key may have taken away the row that was meant, or opened a
// dialog over it. A letter that is left over it writes into the box that the nurse is in.
class AltKeyFilter : public QObject
{
public:
    explicit AltKeyFilter(QApplication *application) : QObject(application) { application->installEventFilter(this); }

    bool eventFilter(QObject *owner, QEvent *event) override
    {
        if (!owner->isWidgetType())
            return false;
        if (IsSpareAltLetter(*event))
            return true;
        if (event->type() != QEvent::Shortcut)
            return false;
        const auto *shortcut = static_cast<QShortcutEvent *>(event);
        QAbstractButton *button = shortcut->isAmbiguous()
            ? OnlyButtonWith(shortcut->key(), *static_cast<QWidget *>(owner)->window())
            : qobject_cast<QAbstractButton *>(owner);
        if (!button)
            return false;
        if (button->isCheckable())
            button->setFocus();
        button->click();
        return true;
    }
};

class WheelFilter : public QObject
{
public:
    explicit WheelFilter(QApplication *application) : QObject(application) { application->installEventFilter(this); }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (!(qobject_cast<QComboBox *>(receiver) || qobject_cast<QDateTimeEdit *>(receiver)))
            return false;
        auto &box = *static_cast<QWidget *>(receiver);
        if (event->type() == QEvent::Polish && box.focusPolicy() == Qt::WheelFocus)
            box.setFocusPolicy(Qt::StrongFocus);
        if (event->type() != QEvent::Wheel)
            return false;
        event->ignore();    // so that Qt hands it on to the page
        return true;
    }
};

// Or Enter would run on through box after box, and answer the question behind them, and Escape leave window after
// window
class HeldKeyFilter : public QObject
{
public:
    explicit HeldKeyFilter(QApplication *application) : QObject(application) { application->installEventFilter(this); }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        const bool isPress = event->type() == QEvent::KeyPress;
        if (!receiver->isWidgetType() || !(isPress || event->type() == QEvent::KeyRelease))
            return false;
        const auto &key = *static_cast<QKeyEvent *>(event);
        if (!IsEnter(key.key()) && key.key() != Qt::Key_Escape)
            return false;
        if (!isPress) {
            m_released = key.timestamp();
            return false;
        }
        // X11 repeats a key by a release and a press of the same time, which Qt does not always tell from new ones
        if (!key.isAutoRepeat() && (m_released == 0 || key.timestamp() != m_released)) {
            m_pressedIn = receiver;
            return false;
        }
        const auto *text = qobject_cast<QPlainTextEdit *>(receiver);
        return !IsEnter(key.key()) || !text || text->isReadOnly() || text != m_pressedIn;
    }

private:
    quint64 m_released = 0;
    const QObject *m_pressedIn = nullptr;    // only to compare
};

// What she types on is no answer: a letter reaches the box once nothing follows it, and any other key after a pause
class TypedOnFilter : public QObject
{
public:
    explicit TypedOnFilter(QDialog &box) : QObject(&box), m_box(box)
    {
        m_sinceKey.start();
        m_alone.setSingleShot(true);
        connect(&m_alone, &QTimer::timeout, this, [this] { HandOnLetter(); });
        box.installEventFilter(this);
        for (QPushButton *button : box.findChildren<QPushButton *>())
            button->installEventFilter(this);
    }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (event->type() == QEvent::WindowActivate)
            m_sinceKey.start();    // before that it had no keys
        const QWidget *focused = m_box.focusWidget() ? m_box.focusWidget() : &m_box;
        if (event->type() != QEvent::KeyPress || m_isHandingOn || receiver != focused)    // a button hands its keys on
            return false;
        const auto &key = *static_cast<QKeyEvent *>(event);
        if (key.key() >= Qt::Key_Shift && key.key() <= Qt::Key_ScrollLock)
            return false;
        m_alone.stop();
        const bool isFirst = !std::exchange(m_hasKey, true);
        const bool isTypedOn = m_sinceKey.restart() < 500 || key.isAutoRepeat();    // milliseconds
        if (key.text().isEmpty() || !key.text()[0].isLetter())
            return isTypedOn;
        m_letter = key.key();
        if (isFirst || !isTypedOn)
            m_alone.start(400);
        return true;
    }

private:
    void HandOnLetter()
    {
        const QScopedValueRollback handingOn(m_isHandingOn, true);
        QKeyEvent press(QEvent::KeyPress, m_letter, Qt::NoModifier);
        QCoreApplication::sendEvent(&m_box, &press);
    }

    QDialog &m_box;
    QElapsedTimer m_sinceKey;
    QTimer m_alone;
    int m_letter = 0;
    bool m_hasKey = false;
    bool m_isHandingOn = false;
};

class TabFilter : public QObject
{
public:
    explicit TabFilter(QTabBar *bar) : QObject(bar)
    {
        bar->installEventFilter(this);
        for (QToolButton *arrow : bar->findChildren<QToolButton *>())
            arrow->setFocusPolicy(Qt::NoFocus);    // the arrow keys walk to a tab that has no room
    }

    bool eventFilter(QObject *bar, QEvent *event) override
    {
        if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::Shortcut)
            static_cast<QTabBar *>(bar)->clearFocus();
        return false;
    }
};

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

void PreferButtonsToTabs()
{
    [[maybe_unused]] static const auto *filter = new AltKeyFilter(qApp);
}

void KeepWheelFromBoxes()
{
    [[maybe_unused]] static const auto *filter = new WheelFilter(qApp);
}

void IgnoreHeldKeys()
{
    [[maybe_unused]] static const auto *filter = new HeldKeyFilter(qApp);
}

void IgnoreTypedOn(QDialog &box)
{
    new TypedOnFilter(box);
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
