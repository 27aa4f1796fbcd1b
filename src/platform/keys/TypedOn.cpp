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

// What she types on is no answer: only its first letter may press Yes at once, any other one if nothing follows it, and
// any other key acts only after a pause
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
        if (event->type() == QEvent::KeyRelease && static_cast<QKeyEvent *>(event)->key() == Qt::Key_Alt)
            StartPause();    // of an Alt+S that was meant for the window behind it, and that no other event tells
        // A button hands its keys on, and so does the text that a click has given the focus
        const QWidget *button = qobject_cast<QPushButton *>(m_box.focusWidget());
        if (event->type() != QEvent::KeyPress || receiver != (button ? button : &m_box))
            return false;
        const auto &key = *static_cast<QKeyEvent *>(event);
        return !IsModifier(key.key()) && (TypedSign(key).isLetter() ? TakeLetter(key) : HoldBack(key));
    }

private:
    void StartPause() { m_pause.setRemainingTime(500); }    // milliseconds

    bool TakeLetter(const QKeyEvent &key)
    {
        const bool isFirst = !std::exchange(m_hasTyped, true);
        const bool isTypedOn = !isFirst && !m_pause.hasExpired();
        StartPause();
        m_letter = key.key();
        m_turnsLeft = 9;
        if (isTypedOn)
            TellNotEntered();
        else if (isFirst && m_answersAtOnce == AtOnce::FirstKey && m_letter != Qt::Key_N)
            PressButton();
        else
            m_alone.start();    // No gives her keys back to the window behind it, where the rest of a name would go on
        return true;
    }

    // Whether the message must not see it
    bool HoldBack(const QKeyEvent &key)
    {
        // "Y" and Enter is Yes: held back, her next Enter would mean the preset No
        if (m_answersAtOnce != AtOnce::Nothing && m_alone.isActive() && IsEnter(key.key()))
            PressButton();
        m_alone.stop();
        const bool isEnd = IsEnter(key.key()) || key.key() == Qt::Key_Escape;
        const bool isAtOnce = m_answersAtOnce == AtOnce::FirstKey || (m_answersAtOnce == AtOnce::FirstEnter && isEnd);
        // Words are no answer's beginning, and the Enter behind them is theirs, however late it comes
        const bool endsWord = IsEnter(key.key()) && std::exchange(m_isWordOpen, false);
        const bool mayAnswer = !endsWord && ((isAtOnce && !m_hasTyped) || m_pause.hasExpired());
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
    QTimer m_alone;
    int m_turnsLeft = 0;
    int m_letter = 0;
    bool m_hasTyped = false;
    bool m_isWordOpen = false;    // no Enter has followed it yet
    bool m_isToldAsLost = false;
};

}

void IgnoreTypedOn(QDialog &box, AtOnce answers)
{
    new TypedOnFilter(box, answers);
}
