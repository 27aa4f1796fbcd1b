#include "AlertBar.h"

#include "AlertLook.h"
#include "platform/Blinker.h"
#include "platform/Database.h"
#include "platform/FlowLayout.h"
#include "platform/Messages.h"
#include "platform/OpenMessages.h"

#include <QPushButton>
#include <QScopedValueRollback>
#include <QSoundEffect>
#include <QToolButton>

namespace {

constexpr int pollSeconds = 3;    // the polls share the window's thread with the nurse

}

struct AlertBar::AlertButton {
    AlertButton(const Alert &alert, QPushButton *widget)
        : alert(alert), widget(widget), blinker(widget, BlinkSteps(alert), 300), poll(widget), sound(widget)
    {
        poll.setObjectName(u"tmrPoll"_s);
        sound.setObjectName(u"tmrSound"_s);
    }

    const Alert alert;
    QPushButton *const widget;
    Blinker blinker;
    QTimer poll;
    QTimer sound;
    QSoundEffect effect;
    QToolButton *character = nullptr;
    bool isPaused = false;
    std::optional<QWidget *> toldOver;    // the window over which the message of its last failure stands open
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
        if (!alert.character.isEmpty()) {
            button.character = NewCharacter(alert, this);
            layout->addWidget(button.character);
            On(button.character, &QToolButton::clicked,
               [this, &button] { Open(button, button.alert.characterRefusal); });
        }
        // Queued, since a timer does not fire again while its own slot waits behind a message
        connect(
            &button.poll, &QTimer::timeout, this, [this, &button] { Poll(button); }, Qt::QueuedConnection);
        connect(&button.sound, &QTimer::timeout, &button.effect,
                [&effect = button.effect] { effect.isLoaded() ? effect.play() : QApplication::beep(); });
        button.poll.start(alert.seconds * 1000);
    }
}

AlertBar::~AlertBar() = default;

void AlertBar::PollAll()
{
    for (const auto &button : m_buttons)
        Poll(*button);
}

void AlertBar::Poll(AlertButton &button)
{
    if (button.isPaused || Transaction::IsOpen())
        return;
    try {
        const TimeLimit limit(m_station.database, pollSeconds);
        const auto ask = [&] { return !button.alert.poll(m_station).IsEmpty(); };
        const bool isWaiting = ask();
        Ring(button, isWaiting);
        button.blinker.SetOn(isWaiting && (!button.alert.asksAgain || ask()));
    } catch (const std::exception &failure) {
        Report(button, failure);
    }
}

// A failure is told at each interval, but not over its own open message. Over the lock, which covers that, it is.
void AlertBar::Report(AlertButton &button, const std::exception &failure)
{
    QWidget *front = WindowBehindMessages();
    if (button.toldOver == front || button.alert.failsSilently)
        return LogError(m_station, failure);
    const QScopedValueRollback telling(button.toldOver, std::optional(front));
    ReportError(m_station, this, failure, {}, u"The alert \"%1\" does not work."_s.arg(button.alert.caption));
}

void AlertBar::TellAgain()
{
    for (const auto &button : m_buttons) {
        if (button->toldOver)
            Poll(*button);
    }
}

void AlertBar::Ring(AlertButton &button, bool isWaiting)
{
    button.widget->setVisible(isWaiting);
    if (button.character)
        button.character->setVisible(isWaiting);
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
