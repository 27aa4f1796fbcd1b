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
    AlertBar(Station &station, QWidget *parent);
    ~AlertBar() override;

    Q_INVOKABLE void PollAll();

Q_SIGNALS:
    void WindowClosed();

private:
    struct Bell;

    void Poll(Bell &bell);
    void Ring(Bell &bell, bool isWaiting);
    void Open(Bell &bell);

    std::vector<std::unique_ptr<Bell>> m_bells;
};
