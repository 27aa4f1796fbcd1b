#pragma once

#include "Alerts.h"
#include "data/Window.h"

class QPushButton;
class QSoundEffect;

// The buttons over the census that call for a nurse. Each polls for itself, so that a dead one is seen and the
// others go on.
class AlertBar : public Guarded<QWidget>
{
    Q_OBJECT

public:
    AlertBar(Station &station, const QList<Alert> &alerts, QWidget *parent);
    ~AlertBar() override;

    void PollAll();
    void TellAgain();    // the failures whose messages the lock has just covered

Q_SIGNALS:
    void WindowClosed();

private:
    struct AlertButton;

    void Poll(AlertButton &button);
    void Report(AlertButton &button, const std::exception &failure);
    void Ring(AlertButton &button, bool isWaiting);
    void Open(AlertButton &button, const QString &refusal);

    std::vector<std::unique_ptr<AlertButton>> m_buttons;
};
