#include "KeyFilters.h"

#include "platform/boxes/Edits.h"
#include "platform/boxes/NumberEdit.h"
#include "platform/grid/EntryGrid.h"
#include "platform/keys/Keys.h"
#include "platform/keys/ProgramFilter.h"

#include <QApplication>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QPlainTextEdit>
#include <QPointer>
#include <QPushButton>
#include <QShortcutEvent>
#include <QStyleHints>
#include <QTextEdit>

namespace {

// Whether this is an Alt key that no button, tab or menu has taken, as when its button is grey
bool IsUnusedAltLetter(const QEvent &event)
{
    if (event.type() != QEvent::KeyPress || QApplication::activePopupWidget())    // an open menu reads its keys itself
        return false;
    const auto &key = static_cast<const QKeyEvent &>(event);
    return key.modifiers() == Qt::AltModifier && !key.text().isEmpty() && key.text().front().isLetter();
}

// An Alt key clicks its button at once. Without this filter:
// - where a button and a tab share a key, Qt would call them in turn, and only give the button the focus;
// - where the button has the key alone, Qt would click it 100 ms later, when the nurse's next key may have changed the
//   row that she meant, or opened a dialog;
// - where the key belongs to nothing, Qt would write its letter into the box that she is in.
class AltKeyFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *owner, QEvent *event) override
    {
        if (!owner->isWidgetType())
            return false;
        if (IsUnusedAltLetter(*event))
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

class WheelFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        // Under Linux a press of the wheel pastes the text that was marked last. A nurse who scrolls may press it.
        if (event->isSinglePointEvent() && static_cast<QSinglePointEvent *>(event)->button() == Qt::MiddleButton)
            return true;
        if (!(qobject_cast<QComboBox *>(receiver) || qobject_cast<QDateTimeEdit *>(receiver)))
            return false;
        auto &box = *static_cast<QWidget *>(receiver);
        if (event->type() == QEvent::Polish && box.focusPolicy() == Qt::WheelFocus)
            box.setFocusPolicy(Qt::StrongFocus);
        if (event->type() != QEvent::Wheel)
            return false;
        event->ignore();    // so that Qt hands it on to the page, which scrolls
        return true;
    }
};

class ButtonFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        auto *button = qobject_cast<QPushButton *>(receiver);
        if (!button)
            return false;
        if (event->type() == QEvent::Polish && button->focusPolicy() == Qt::StrongFocus)
            button->setFocusPolicy(Qt::TabFocus);
        if (event->type() != QEvent::MouseButtonPress && event->type() != QEvent::Shortcut)
            return false;
        // Marks the value that the nurse has typed, so that the next one replaces it
        if (auto *value = qobject_cast<ValueEdit *>(QApplication::focusWidget()))
            value->selectAll();
        else if (auto *grid = qobject_cast<EntryGrid *>(QApplication::focusWidget()))
            grid->MarkValue();
        return false;
    }
};

// Lets a held Enter or Escape act only once. Otherwise Enter would run through box after box and answer the question
// behind them, and Escape would close window after window.
class HeldKeyFilter : public ProgramFilter
{
public:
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
        // X11 repeats a held key by a release and a press of one moment, which Qt does not always mark as repeated
        if (!key.isAutoRepeat() && (m_released == 0 || key.timestamp() != m_released)) {
            m_pressedIn = receiver;
            return false;
        }
        // In a text of several lines a held Enter goes on making lines, if it was pressed there
        const auto *text = qobject_cast<QPlainTextEdit *>(receiver);
        return !IsEnter(key.key()) || !text || text->isReadOnly() || text != m_pressedIn;
    }

private:
    quint64 m_released = 0;
    const QObject *m_pressedIn = nullptr;    // only to compare
};

// Drops the second press of a double-click where it would hit something that was not meant:
// - another window, since the first press has opened or closed one;
// - the same button, which may by now cancel what the first press has begun;
// - the next value in a column of them, where the hand was not quite still.
class DoubleClickFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (!receiver->isWindowType())
            return event->type() == QEvent::MouseButtonDblClick && qobject_cast<QPushButton *>(receiver);
        if (event->type() == QEvent::MouseButtonPress)
            NotePress(receiver, *static_cast<QMouseEvent *>(event));
        const bool isClick = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick
            || event->type() == QEvent::MouseButtonRelease;
        return isClick && m_isStray;
    }

private:
    void NotePress(QObject *window, const QMouseEvent &press)
    {
        const QStyleHints &hints = *QGuiApplication::styleHints();
        const QPointF distance = press.globalPosition() - m_place;
        auto *value = qobject_cast<ValueEdit *>(QApplication::widgetAt(press.globalPosition().toPoint()));
        const bool hasSlipped = value && m_value && value != m_value;
        m_isStray = (window != m_window || hasSlipped) && press.button() == m_button
            && press.timestamp() - m_pressed < quint64(hints.mouseDoubleClickInterval())
            && distance.manhattanLength() < hints.mouseDoubleClickDistance();
        if (!m_isStray) {
            m_window = window;
            m_value = value;
        }
        m_button = press.button();
        m_pressed = press.timestamp();
        m_place = press.globalPosition();
    }

    QPointer<QObject> m_window;    // of the first press; null when it has closed
    QPointer<ValueEdit> m_value;
    Qt::MouseButton m_button = Qt::NoButton;
    quint64 m_pressed = 0;
    QPointF m_place;
    bool m_isStray = false;
};

class ApostropheFilter : public QObject
{
public:
    using QObject::QObject;
    bool eventFilter(QObject *watched, QEvent *event) override
    {
        const auto *grid = qobject_cast<EntryGrid *>(watched);
        if (event->type() != QEvent::KeyPress || static_cast<QKeyEvent *>(event)->text() != u"'"
            || (grid && grid->TakesNumber()))
            return false;
        if (qobject_cast<QPlainTextEdit *>(watched)) {
            QKeyEvent backquote(QEvent::KeyPress, Qt::Key_QuoteLeft, Qt::NoModifier, u"`"_s);    // or 5'4" would be 54"
            QCoreApplication::sendEvent(watched, &backquote);
        }
        return true;
    }
};

}

void PreferButtonsToTabs()
{
    new AltKeyFilter;    // the application owns it
}

void KeepWheelFromBoxes()
{
    new WheelFilter;    // the application owns it
}

void KeepKeysFromButtons()
{
    new ButtonFilter;    // the application owns it
}

void IgnoreHeldKeys()
{
    new HeldKeyFilter;    // the application owns it
}

void KeepDoubleClicks()
{
    new DoubleClickFilter;    // the application owns it
}

void IgnoreApostrophes(QWidget *window)
{
    auto *filter = new ApostropheFilter(window);
    for (QWidget *widget : window->findChildren<QWidget *>()) {
        const bool isText = qobject_cast<QLineEdit *>(widget) || qobject_cast<QTextEdit *>(widget)
            || qobject_cast<QPlainTextEdit *>(widget) || qobject_cast<EntryGrid *>(widget);
        const auto *line = qobject_cast<QLineEdit *>(widget);
        const bool isSecret = line && line->echoMode() == QLineEdit::Password;    // an access code may have apostrophes
        if (isText && !isSecret && !qobject_cast<NumberEdit *>(widget))
            widget->installEventFilter(filter);
    }
}
