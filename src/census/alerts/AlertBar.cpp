#include "AlertBar.h"

#include "AlertLook.h"
#include "platform/database/Database.h"
#include "platform/database/Unanswered.h"
#include "platform/keys/AfterTyping.h"
#include "platform/look/Blinker.h"
#include "platform/look/FlowLayout.h"
#include "platform/messages/Messages.h"
#include "platform/messages/OpenMessages.h"

#include <QPushButton>
#include <QScopedValueRollback>
#include <QSoundEffect>
#include <QToolButton>

namespace {

constexpr int longestAnswerSeconds = 3;    // an alert's question holds up the window until it is answered
constexpr qint64 betweenPolls = 2'000, roundLength = 30'000;    // in milliseconds

}

struct AlertBar::AlertButton {
    AlertButton(const Alert &alert, QPushButton *widget)
        : alert(alert), widget(widget), blinker(widget, BlinkSteps(alert), 300), sound(widget)
    {
        sound.setObjectName(u"tmrSound"_s);
    }

    const Alert alert;
    QPushButton *const widget;
    Blinker blinker;
    QTimer sound;
    QSoundEffect effect;
    QToolButton *figure = nullptr;
    bool isPaused = false;
    QDeadlineTimer due;
    bool wasAsked = false;
    bool isUnanswered = false;    // when it was asked for last

    // An urgent one waits for no other. But when the server did not answer it last time, it would hold them up each
    // time.
    bool GoesFirst() const { return alert.isUrgent && !isUnanswered; }

    // The open message of its last failure
    struct Message {
        QWidget *over;    // the window where the nurse works
        bool isUnanswered;
    };
    std::optional<Message> message;
};

AlertBar::AlertBar(Station &station, const QList<Alert> &alerts, QWidget *parent) : Guarded<QWidget>(station, parent)
{
    setObjectName(u"barAlerts"_s);
    auto *layout = new FlowLayout(this);
    for (const Alert &alert : alerts) {
        if (!alert.isOn(station.settings))
            continue;
        auto *widget = NewAlertButton(alert, this);
        widget->hide();
        layout->addWidget(widget);

        m_buttons.push_back(std::make_unique<AlertButton>(alert, widget));
        AlertButton &button = *m_buttons.back();
        if (!alert.sound.isEmpty())
            button.effect.setSource(
                QUrl::fromLocalFile(QApplication::applicationDirPath() + u"/sounds/"_s + alert.sound));
        On(widget, &QPushButton::clicked, [this, &button] { Open(button, button.alert.refusal); });
        if (!alert.figureText.isEmpty()) {
            button.figure = NewFigure(alert, this);
            layout->addWidget(button.figure);
            On(button.figure, &QToolButton::clicked, [this, &button] { Open(button, button.alert.figureRefusal); });
        }
        connect(&button.sound, &QTimer::timeout, &button.effect,
                [&effect = button.effect] { effect.isLoaded() ? effect.play() : QApplication::beep(); });
    }
    m_poll.setObjectName(u"tmrPoll"_s);
    connect(&m_poll, &QTimer::timeout, this, &AlertBar::PollNext);
    m_poll.start(0);
}

AlertBar::~AlertBar() = default;

void AlertBar::PollAll()
{
    for (const auto &button : m_buttons) {
        if (!Poll(*button))
            return;
    }
}

// Asks for one alert: of those that are due before the next poll an urgent one, or else the one that has waited
// longest. When the server does not answer, nothing is asked until the next round, which goes on with the other alerts.
// So one slow procedure does not silence them, and stops the nurse's work only once in a round.
void AlertBar::PollNext()
{
    if (m_round.hasExpired())
        m_round.setRemainingTime(roundLength);
    const auto rank = [](const AlertButton &button) { return std::pair(!button.GoesFirst(), button.due); };
    AlertButton *next = nullptr;
    for (const auto &button : m_buttons) {
        const bool isDue = !button->isPaused && button->due.remainingTime() < betweenPolls;
        if (isDue && (!next || rank(*button) < rank(*next)))
            next = button.get();
    }
    const bool goesOn = !next || Poll(*next);
    // After the login all alerts that wait come up at once
    const bool isFirstRound = std::ranges::any_of(m_buttons, [](const auto &button) { return !button->wasAsked; });
    const qint64 pause = isFirstRound ? 0 : betweenPolls;
    m_poll.start(int(goesOn ? pause : qMax(m_round.remainingTime(), betweenPolls)));
}

bool AlertBar::Poll(AlertButton &button)
{
    if (button.isPaused || Transaction::IsOpen())
        return true;
    button.due.setRemainingTime(button.alert.seconds * 1000);
    button.wasAsked = true;
    try {
        const TimeLimit limit(m_station.database, longestAnswerSeconds);
        const auto ask = [&] { return !button.alert.poll(m_station).IsEmpty(); };
        const bool isWaiting = ask();
        ShowWaiting(button, isWaiting);
        button.blinker.SetOn(isWaiting && (!button.alert.asksAgain || ask()));
        button.isUnanswered = false;
    } catch (const std::exception &failure) {
        button.isUnanswered = IsUnanswered(failure);
        ReportFailure(button, failure);
    }
    return !button.isUnanswered;
}

void AlertBar::ReportFailure(AlertButton &button, const std::exception &failure)
{
    LogError(m_station, failure);
    if (button.alert.failsSilently)
        return;
    const bool isUnanswered = IsUnanswered(failure);
    const QString outcome = isUnanswered ? u"The alert \"%1\" could not be read, and others may come late."_s
                                         : u"The alert \"%1\" does not work."_s;
    const QString text = outcome.arg(button.alert.caption) + u"\n\n"_s + QString::fromUtf8(failure.what())
        + u"\n\nPlease notify your IT department."_s;
    AfterTyping(this, [this, &button, isUnanswered, text] {
        if (IsTold(button, isUnanswered))
            return;
        const QScopedValueRollback telling(button.message,
                                           std::optional(AlertButton::Message{WindowBehindMessages(), isUnanswered}));
        TellUnasked(this, text);
    });
}

// Whether an open message tells the nurse of this failure already. That the server does not answer is told once for all
// alerts. A message that the lock has covered does not count.
bool AlertBar::IsTold(const AlertButton &button, bool isUnanswered) const
{
    return std::ranges::any_of(m_buttons, [&, front = WindowBehindMessages()](const auto &each) {
        return each->message && each->message->over == front
            && (each.get() == &button || (isUnanswered && each->message->isUnanswered));
    });
}

void AlertBar::TellAgain()
{
    for (const auto &button : m_buttons) {
        if (button->message)
            Poll(*button);
    }
}

void AlertBar::ShowWaiting(AlertButton &button, bool isWaiting)
{
    button.widget->setVisible(isWaiting);
    if (button.figure)
        button.figure->setVisible(isWaiting);
    const Alert &alert = button.alert;
    const bool sounds = isWaiting && !alert.sound.isEmpty() && (!alert.maySound || alert.maySound(m_station.settings));
    if (sounds && !button.sound.isActive())
        button.sound.start(alert.soundSeconds * 1000);
    else if (!sounds)
        button.sound.stop();
}

void AlertBar::Open(AlertButton &button, const QString &refusal)
{
    if (button.alert.right && !HasNurseRight(m_station, *button.alert.right))
        return Tell(window(), refusal);
    {
        const QScopedValueRollback paused(button.isPaused, button.alert.pausesWhileOpen);
        button.alert.window(m_station, window())->exec();
    }
    Poll(button);
    Q_EMIT WindowClosed();
}
