#include "AlertBar.h"

#include "AlertLook.h"
#include "platform/Blinker.h"
#include "platform/Database.h"
#include "platform/FlowLayout.h"

#include <QPushButton>
#include <QSoundEffect>

namespace {

constexpr int pollSeconds = 3;    // the polls share the window's thread with the nurse

}

struct AlertBar::AlertButton {
    AlertButton(const Alert &alert, QPushButton *widget)
        : alert(alert), widget(widget), blinker(widget, BlinkSteps(alert), 300)
    {
    }

    const Alert &alert;
    QPushButton *const widget;
    Blinker blinker;
    QTimer poll;
    QTimer sound;
    QSoundEffect effect;
    bool isBusy = false;    // its window or its own error message stands open
};

AlertBar::AlertBar(Station &station, QWidget *parent) : Guarded<QWidget>(station, parent)
{
    setObjectName(u"barAlerts"_s);
    auto *layout = new FlowLayout(this);
    for (const Alert &alert : Alerts()) {
        if (!alert.window || !alert.isOn(station.settings))
            continue;
        auto *widget = NewAlertButton(alert, this);
        widget->hide();
        layout->addWidget(widget);

        m_buttons.push_back(std::make_unique<AlertButton>(alert, widget));
        AlertButton &button = *m_buttons.back();
        if (!alert.sound.isEmpty())
            button.effect.setSource(
                QUrl::fromLocalFile(QApplication::applicationDirPath() + u"/sounds/"_s + alert.sound));
        On(widget, &QPushButton::clicked, [this, &button] { Open(button); });
        connect(&button.poll, &QTimer::timeout, this, [this, &button] { Poll(button); });
        connect(&button.sound, &QTimer::timeout, &button.effect, &QSoundEffect::play);
        button.poll.start(alert.seconds * 1000);
    }
}

AlertBar::~AlertBar() = default;

void AlertBar::PollAll()
{
    for (const auto &button : m_buttons)
        Poll(*button);
}

// A failure is told at each interval, but never over its own open message
void AlertBar::Poll(AlertButton &button)
{
    if (button.isBusy || Transaction::IsOpen())
        return;
    button.isBusy = true;
    Attempt([&] {
        const TimeLimit limit(m_station.database, pollSeconds);
        const auto ask = [&] {
            return !m_station.database.CallWith(button.alert.procedure, button.alert.arguments(m_station)).IsEmpty();
        };
        const bool isWaiting = ask();
        Ring(button, isWaiting);
        button.blinker.SetOn(isWaiting && (!button.alert.asksAgain || ask()));
    });
    button.isBusy = false;
}

void AlertBar::Ring(AlertButton &button, bool isWaiting)
{
    button.widget->setVisible(isWaiting);
    const bool sounds = isWaiting && !button.alert.sound.isEmpty();
    if (sounds && !button.sound.isActive())
        button.sound.start(button.alert.soundSeconds * 1000);
    else if (!sounds)
        button.sound.stop();
}

void AlertBar::Open(AlertButton &button)
{
    {
        button.isBusy = true;
        const auto answered = qScopeGuard([&button] { button.isBusy = false; });
        button.alert.window(m_station, window())->exec();
    }
    Poll(button);
    Q_EMIT WindowClosed();
}
