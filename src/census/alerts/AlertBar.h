#pragma once

#include "Alerts.h"
#include "window/Window.h"

#include <QDeadlineTimer>

class QPushButton;
class QSoundEffect;

// The buttons over the census that call for a nurse. They are asked for one after another: at once after the login, and
// then some seconds apart, since each question holds up whoever works at the station. When one fails, the nurse is
// told, and the others go on.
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

    void PollNext();
    bool Poll(AlertButton &button);    // false if the server did not answer
    void ReportFailure(AlertButton &button, const std::exception &failure);
    bool IsTold(const AlertButton &button, bool isUnanswered) const;
    void ShowWaiting(AlertButton &button, bool isWaiting);    // with its sound
    void Open(AlertButton &button, const QString &refusal);

    std::vector<std::unique_ptr<AlertButton>> m_buttons;
    QTimer m_poll{this};
    QDeadlineTimer m_round;
};
