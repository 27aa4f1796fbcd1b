#include "Keys.h"

#include "Edits.h"
#include "EntryGrid.h"
#include "Literals.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QBoxLayout>
#include <QCheckBox>
#include <QComboBox>
#include <QDateTimeEdit>
#include <QDeadlineTimer>
#include <QDialog>
#include <QLabel>
#include <QMessageBox>
#include <QPlainTextEdit>
#include <QPointer>
#include <QPushButton>
#include <QRegularExpression>
#include <QScrollArea>
#include <QShortcutEvent>
#include <QStyleHints>
#include <QTabBar>
#include <QTabWidget>
#include <QTimer>
#include <QToolButton>
#include <QToolTip>

namespace {

QAbstractButton *OnlyButtonWith(const QKeySequence &key, const QWidget &window)
{
    auto buttons = window.findChildren<QAbstractButton *>();
    buttons.removeIf([&](const QAbstractButton *button) {
        return button->shortcut() != key || !button->isVisible() || !button->isEnabled() || button->window() != &window;
    });
    return buttons.size() == 1 ? buttons.first() : nullptr;
}

// Shift and its like, which are only held while another key is meant
bool IsModifier(int key)
{
    return key >= Qt::Key_Shift && key <= Qt::Key_ScrollLock;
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

class ButtonFilter : public QObject
{
public:
    explicit ButtonFilter(QApplication *application) : QObject(application) { application->installEventFilter(this); }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        auto *button = qobject_cast<QPushButton *>(receiver);
        if (!button)
            return false;
        if (event->type() == QEvent::Polish && button->focusPolicy() == Qt::StrongFocus)
            button->setFocusPolicy(Qt::TabFocus);
        if (event->type() != QEvent::MouseButtonPress && event->type() != QEvent::Shortcut)
            return false;
        // The next value is not joined to this one
        if (auto *value = qobject_cast<ValueEdit *>(QApplication::focusWidget()))
            value->selectAll();
        else if (auto *grid = qobject_cast<EntryGrid *>(QApplication::focusWidget()))
            grid->MarkValue();
        return false;
    }
};

// In a drop-down list the entry is current that she types, blanks included: that of the name, else the first that
// begins so, else the only one with such a word. Where there is none, the former one is back, and she is told. From an
// open one Tab takes the marked entry along. Words that reach a button or a tick box press nothing with their blanks.
class WordsFilter : public QObject
{
public:
    explicit WordsFilter(QApplication *application) : QObject(application) { application->installEventFilter(this); }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (event->type() == QEvent::MouseButtonRelease && qobject_cast<QCheckBox *>(receiver)) {
            m_typedIn = receiver;    // the blank with which she goes on in her text does not take the tick back
            m_pause.setRemainingTime(5000);
        }
        if (event->type() != QEvent::KeyPress)
            return false;
        auto &key = *static_cast<QKeyEvent *>(event);
        auto *open = qobject_cast<QAbstractItemView *>(receiver);
        auto *list = qobject_cast<QComboBox *>(open ? open->window()->parentWidget() : receiver);
        const bool takesNoText
            = list ? open || !list->isEditable() : qobject_cast<QAbstractButton *>(receiver) != nullptr;
        if (!takesNoText || IsModifier(key.key()))
            return false;
        if (open && (IsTab(key.key()) || IsEnter(key.key())) && Leave(*list, *open, key))
            return true;
        const bool isGoingOn = std::exchange(m_typedIn, {}) == receiver && !m_pause.hasExpired();
        const bool isCorrection = list && isGoingOn && key.key() == Qt::Key_Backspace && m_words.size() > 1;
        const QChar sign = TypedSign(key);
        if (!isCorrection && !sign.isLetterOrNumber() && !(isGoingOn && sign.isPrint()))
            return false;
        if (!isGoingOn) {
            m_words.clear();
            m_former = list ? list->currentIndex() : -1;
        }
        m_typedIn = receiver;
        if (isCorrection)
            m_words.chop(1);
        else
            m_words += sign;
        m_pause.setRemainingTime(list || sign == u' ' ? pauseInList : 400);
        return list ? Choose(*list, open) : sign == u' ';
    }

private:
    static constexpr int pauseInList = 1200;    // milliseconds; she may look for a letter, or at the paper

    static bool IsTab(int key) { return key == Qt::Key_Tab || key == Qt::Key_Backtab; }

    // Qt takes the first entry where none is marked, and knows no Tab
    static bool Leave(QComboBox &list, QAbstractItemView &open, QKeyEvent &key)
    {
        const bool isMarked = open.selectionModel()->isSelected(open.currentIndex());
        if (isMarked && IsEnter(key.key()))
            return false;
        if (isMarked) {
            QKeyEvent enter(QEvent::KeyPress, Qt::Key_Return, Qt::NoModifier);
            QApplication::sendEvent(&open, &enter);
        }
        list.hidePopup();
        if (IsTab(key.key()))
            QApplication::sendEvent(&list, &key);
        return true;
    }

    int FindNamed(const QComboBox &list) const
    {
        for (const auto match : {Qt::MatchFixedString, Qt::MatchStartsWith}) {
            if (const int entry = list.findText(m_words, match); entry >= 0)
                return entry;
        }
        const QString word = u"\\b"_s + QRegularExpression::escape(m_words);
        const auto entries = list.model()->match(list.model()->index(0, list.modelColumn()), Qt::DisplayRole, word, 2,
                                                 Qt::MatchRegularExpression);
        return entries.size() == 1 ? entries.first().row() : -1;
    }

    // open is null for a closed list
    bool Choose(QComboBox &list, QAbstractItemView *open) const
    {
        if (m_words.count(m_words[0], Qt::CaseInsensitive) == m_words.size())
            return false;    // with a single letter Qt goes from entry to entry
        const int named = FindNamed(list);
        QToolTip::showText(list.mapToGlobal(QPoint(0, open ? -2 * list.height() : list.height())),
                           named < 0 ? u"Nothing in this list is named \"%1\""_s.arg(m_words) : QString(), &list);
        const int entry = named < 0 ? m_former : named;
        if (open) {
            open->setCurrentIndex(list.model()->index(entry, list.modelColumn()));
        } else if (entry != list.currentIndex()) {
            list.setCurrentIndex(entry);
            Q_EMIT list.activated(entry);
        }
        return true;
    }

    QDeadlineTimer m_pause;
    QPointer<const QObject> m_typedIn;    // another list may take the place of one that is gone
    QString m_words;
    int m_former = -1;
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

// The second press of a double-click reaches the window that the first has just opened, or the one behind it where the
// first has closed its own, or the same button, which may cancel by now what the first has begun. None is meant.
class DoubleClickFilter : public QObject
{
public:
    explicit DoubleClickFilter(QApplication *application) : QObject(application)
    {
        application->installEventFilter(this);
    }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (!receiver->isWindowType())
            return event->type() == QEvent::MouseButtonDblClick && qobject_cast<QPushButton *>(receiver);
        if (event->type() == QEvent::MouseButtonPress)
            NotePress(receiver, *static_cast<QMouseEvent *>(event));
        const bool isOfPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick
            || event->type() == QEvent::MouseButtonRelease;
        return isOfPress && m_isStray;
    }

private:
    void NotePress(QObject *window, const QMouseEvent &press)
    {
        const QStyleHints &hints = *QGuiApplication::styleHints();
        const QPointF way = press.globalPosition() - m_place;
        m_isStray = window != m_window && press.button() == m_button
            && press.timestamp() - m_pressed < quint64(hints.mouseDoubleClickInterval())
            && way.manhattanLength() < hints.mouseDoubleClickDistance();
        if (!m_isStray)
            m_window = window;
        m_button = press.button();
        m_pressed = press.timestamp();
        m_place = press.globalPosition();
    }

    QPointer<QObject> m_window;    // of the first press; null when it has closed
    Qt::MouseButton m_button = Qt::NoButton;
    quint64 m_pressed = 0;
    QPointF m_place;
    bool m_isStray = false;
};

// What she types on is no answer: a letter presses its button once nothing follows it, and any other key acts only
// after a pause
class TypedOnFilter : public QObject
{
public:
    TypedOnFilter(QDialog &box, AtOnce answers) : QObject(&box), m_box(box), m_answersAtOnce(answers)
    {
        m_alone.setInterval(50);    // milliseconds
        connect(&m_alone, &QTimer::timeout, this, [this] { AwaitNextKey(); });
        box.installEventFilter(this);
        for (QPushButton *button : box.findChildren<QPushButton *>())
            button->installEventFilter(this);
        StartPause();
    }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (event->type() == QEvent::WindowActivate)
            StartPause();    // before that it had no keys
        const QWidget *focused = m_box.focusWidget() ? m_box.focusWidget() : &m_box;
        if (event->type() != QEvent::KeyPress || receiver != focused)    // a button hands its keys on
            return false;
        const auto &key = *static_cast<QKeyEvent *>(event);
        return !IsModifier(key.key()) && (TypedSign(key).isLetter() ? TakeLetter(key) : HoldBack(key));
    }

private:
    void StartPause() { m_pause.setRemainingTime(500); }    // milliseconds

    bool TakeLetter(const QKeyEvent &key)
    {
        const bool isTypedOn = std::exchange(m_hasTyped, true) && !m_pause.hasExpired();
        StartPause();
        m_letter = key.key();
        m_turnsLeft = 9;
        if (m_answersAtOnce == AtOnce::EveryKey)
            PressButton();
        else if (!isTypedOn)
            m_alone.start();
        else
            TellNotEntered();
        return true;
    }

    // Whether the message must not see it
    bool HoldBack(const QKeyEvent &key)
    {
        // "Y" and Enter is Yes: held back, her next Enter would mean the preset No
        if (m_answersAtOnce == AtOnce::FirstEnter && m_alone.isActive() && IsEnter(key.key()))
            PressButton();
        m_alone.stop();
        const bool isEnd = IsEnter(key.key()) || key.key() == Qt::Key_Escape;
        const bool isAtOnce = m_answersAtOnce == AtOnce::EveryKey || (m_answersAtOnce == AtOnce::FirstEnter && isEnd);
        const bool mayAnswer = (isAtOnce && !m_hasTyped) || m_pause.hasExpired();    // words are no answer's beginning
        m_hasTyped |= !isEnd;
        if (m_hasTyped)    // an Enter then passes a cell, and the next one another
            StartPause();
        if (TypedSign(key).isNumber())
            TellNotEntered();
        return key.isAutoRepeat() || !mayAnswer;
    }

    // Counted in turns, since a slow read holds up the next key as well
    void AwaitNextKey()
    {
        if (--m_turnsLeft > 0)
            return;
        m_alone.stop();
        PressButton();
    }

    void PressButton()
    {
        if (QAbstractButton *button = OnlyButtonWith(QKeySequence(Qt::ALT | Qt::Key(m_letter)), m_box))
            button->click();
        else
            TellNotEntered();
    }

    // Or she would take it for entered, once she has closed the message
    void TellNotEntered()
    {
        m_alone.stop();
        const QString text = u"What you have typed into this message was not entered."_s;
        if (auto *message = qobject_cast<QMessageBox *>(&m_box))
            return message->setInformativeText(text);
        auto *rows = qobject_cast<QBoxLayout *>(m_box.layout());
        if (!rows || std::exchange(m_isToldAsLost, true))
            return;
        auto *told = new QLabel(text);
        rows->insertWidget(rows->count() - 1, told);    // over the buttons
        m_box.resize(m_box.width(), m_box.height() + rows->spacing() + told->sizeHint().height());
    }

    QDialog &m_box;
    const AtOnce m_answersAtOnce;
    QDeadlineTimer m_pause{0};
    QTimer m_alone;
    int m_turnsLeft = 0;
    int m_letter = 0;
    bool m_hasTyped = false;
    bool m_isToldAsLost = false;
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

QChar TypedSign(const QKeyEvent &key)
{
    const bool isCommand = key.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
    return key.text().isEmpty() || isCommand || !key.text()[0].isPrint() ? QChar() : key.text()[0];
}

void PreferButtonsToTabs()
{
    [[maybe_unused]] static const auto *filter = new AltKeyFilter(qApp);
}

void KeepWheelFromBoxes()
{
    [[maybe_unused]] static const auto *filter = new WheelFilter(qApp);
}

void KeepKeysFromButtons()
{
    [[maybe_unused]] static const auto *filter = new ButtonFilter(qApp);
}

void KeepWordsWhole()
{
    [[maybe_unused]] static const auto *filter = new WordsFilter(qApp);
}

void IgnoreHeldKeys()
{
    [[maybe_unused]] static const auto *filter = new HeldKeyFilter(qApp);
}

void KeepDoubleClicks()
{
    [[maybe_unused]] static const auto *filter = new DoubleClickFilter(qApp);
}

void IgnoreTypedOn(QDialog &box, AtOnce answers)
{
    new TypedOnFilter(box, answers);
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
