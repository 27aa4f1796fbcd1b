#include "TypedOn.h"

#include "Keys.h"
#include "platform/text/Literals.h"

#include <QBoxLayout>
#include <QDeadlineTimer>
#include <QDialog>
#include <QKeyEvent>
#include <QLabel>
#include <QMessageBox>
#include <QPushButton>
#include <QTimer>

namespace {

constexpr int pause = 500;         // without keys, in milliseconds
constexpr int tick = 50;           // in milliseconds
constexpr int ticksForNext = 9;    // how long the next key may take that makes a letter part of a word

class TypedOnFilter : public QObject
{
public:
    TypedOnFilter(QDialog &box, AtOnce answers) : QObject(&box), m_box(box), m_answersAtOnce(answers)
    {
        m_awaitsNext.setInterval(tick);
        connect(&m_awaitsNext, &QTimer::timeout, this, [this] { AwaitNextKey(); });
        box.installEventFilter(this);
        for (QPushButton *button : box.findChildren<QPushButton *>())
            button->installEventFilter(this);
        StartPause();
    }

    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        if (event->type() == QEvent::WindowActivate)
            StartPause();    // before that the keys went elsewhere
        // The nurse has pressed Alt+S for the window behind this one: only the end of it arrives here
        if (event->type() == QEvent::KeyRelease && static_cast<QKeyEvent *>(event)->key() == Qt::Key_Alt)
            StartPause();
        // Each key is heard once: by the button that has the focus, or else by the box, to which its parts hand it on
        const QWidget *button = qobject_cast<QPushButton *>(m_box.focusWidget());
        if (event->type() != QEvent::KeyPress || receiver != (button ? button : &m_box))
            return false;
        const auto &key = *static_cast<QKeyEvent *>(event);
        return !IsModifier(key.key()) && (TypedSign(key).isLetter() ? TakeLetter(key) : HoldBack(key));
    }

private:
    void StartPause() { m_pause.setRemainingTime(pause); }

    // Always true: the message itself sees no letter
    bool TakeLetter(const QKeyEvent &key)
    {
        const bool isFirst = !std::exchange(m_hasTyped, true);
        const bool isTypedOn = !isFirst && !m_pause.hasExpired();
        StartPause();
        m_letter = key.key();
        m_ticksLeft = ticksForNext;
        if (isTypedOn)
            TellNotEntered();
        else if (isFirst && m_answersAtOnce == AtOnce::FirstKey && m_letter != Qt::Key_N)
            PressButton();
        else
            m_awaitsNext.start();    // pressed at once, No would send the rest of a name to the window behind
        return true;
    }

    // For any key but a letter. True where the message must not see it.
    bool HoldBack(const QKeyEvent &key)
    {
        // "Y" and Enter at once is Yes. Were it dropped, the nurse would press Enter again, which is the preset No.
        if (m_answersAtOnce != AtOnce::Nothing && m_awaitsNext.isActive() && IsEnter(key.key()))
            PressButton();
        m_awaitsNext.stop();
        const bool isEnd = IsEnter(key.key()) || key.key() == Qt::Key_Escape;
        const bool isAtOnce = m_answersAtOnce == AtOnce::FirstKey || (m_answersAtOnce == AtOnce::FirstEnter && isEnd);
        // The first Enter after a word or number ends that, however late it comes, and answers nothing
        const bool endsWord = IsEnter(key.key()) && std::exchange(m_isWordOpen, false);
        const bool mayAnswer = !endsWord && ((isAtOnce && !m_hasTyped) || m_pause.hasExpired());
        m_hasTyped |= !isEnd;
        if (m_hasTyped)    // the nurse fills cells, and an Enter that ends one may be followed by the next at once
            StartPause();
        if (TypedSign(key).isNumber())
            TellNotEntered();
        return key.isAutoRepeat() || !mayAnswer;
    }

    // Presses the letter's button when no other key has followed. Counts ticks, and not the time: a slow read holds up
    // the next key, but the ticks as well.
    void AwaitNextKey()
    {
        if (--m_ticksLeft > 0)
            return;
        m_awaitsNext.stop();
        PressButton();
    }

    void PressButton()
    {
        if (QAbstractButton *button = OnlyButtonWith(QKeySequence(Qt::ALT | Qt::Key(m_letter)), m_box))
            button->click();
        else
            TellNotEntered();
    }

    // Says so in the message itself: the nurse would otherwise believe that her words stand in the window behind it
    void TellNotEntered()
    {
        m_awaitsNext.stop();
        m_isWordOpen = true;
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
    QTimer m_awaitsNext;    // runs while another key may make the letter part of a word
    int m_ticksLeft = 0;
    int m_letter = 0;
    bool m_hasTyped = false;
    bool m_isWordOpen = false;    // a word or number was typed here, and no Enter after it
    bool m_isToldAsLost = false;
};

}

void IgnoreTypedOn(QDialog &box, AtOnce answers)
{
    new TypedOnFilter(box, answers);
}
