#include "AlertBar.h"

#include "platform/Blinker.h"
#include "platform/Database.h"

#include <QHBoxLayout>
#include <QPushButton>
#include <QSoundEffect>

namespace {

constexpr int pollSeconds = 3;    // the polls share the window's thread with the nurse

}

struct AlertBar::Bell {
    Bell(const Alert &alert, QPushButton *button)
        : alert(alert), button(button), blinker(button, {alert.color, alert.color.lighter(115), alert.color.lighter(130), alert.color.lighter(115)}, 300)
    {
    }

    const Alert &alert;
    QPushButton *const button;
    Blinker blinker;
    QTimer poll;
    QTimer sound;
    QSoundEffect effect;
    bool isBusy = false;    // its window or its own error message stands open
};

AlertBar::AlertBar(Station &station, QWidget *parent) : Guarded<QWidget>(station, parent)
{
    setObjectName(u"barAlerts"_s);
    auto *layout = new QHBoxLayout(this);
    layout->setContentsMargins(0, 0, 0, 0);
    for (const Alert &alert : Alerts()) {
        if (!alert.window || !alert.isOn(station.settings))
            continue;
        auto *button = new QPushButton(alert.caption, this);
        button->setObjectName(alert.button);
        button->setToolTip(alert.toolTip);
        button->hide();
        layout->addWidget(button);

        m_bells.push_back(std::make_unique<Bell>(alert, button));
        Bell &bell = *m_bells.back();
        if (!alert.sound.isEmpty())
            bell.effect.setSource(QUrl::fromLocalFile(QApplication::applicationDirPath() + u"/sounds/"_s + alert.sound));
        On(button, &QPushButton::clicked, [this, &bell] { Open(bell); });
        connect(&bell.poll, &QTimer::timeout, this, [this, &bell] { Poll(bell); });
        connect(&bell.sound, &QTimer::timeout, &bell.effect, &QSoundEffect::play);
        bell.poll.start(alert.seconds * 1000);
    }
    layout->addStretch();
}

AlertBar::~AlertBar() = default;

void AlertBar::PollAll()
{
    for (const auto &bell : m_bells)
        Poll(*bell);
}

// A failure is told at each interval, but never over its own open message
void AlertBar::Poll(Bell &bell)
{
    if (bell.isBusy || Transaction::IsOpen())
        return;
    bell.isBusy = true;
    Attempt([&] {
        const TimeLimit limit(m_station.database, pollSeconds);
        const auto ask = [&] { return !m_station.database.CallWith(bell.alert.procedure, bell.alert.arguments(m_station)).IsEmpty(); };
        const bool isWaiting = ask();
        Ring(bell, isWaiting);
        bell.blinker.SetOn(isWaiting && (!bell.alert.asksAgain || ask()));
    });
    bell.isBusy = false;
}

void AlertBar::Ring(Bell &bell, bool isWaiting)
{
    bell.button->setVisible(isWaiting);
    const bool sounds = isWaiting && !bell.alert.sound.isEmpty();
    if (sounds && !bell.sound.isActive())
        bell.sound.start(bell.alert.soundSeconds * 1000);
    else if (!sounds)
        bell.sound.stop();
}

void AlertBar::Open(Bell &bell)
{
    {
        bell.isBusy = true;
        const auto answered = qScopeGuard([&bell] { bell.isBusy = false; });
        bell.alert.window(m_station, window())->exec();
    }
    Poll(bell);
    Q_EMIT WindowClosed();
}
