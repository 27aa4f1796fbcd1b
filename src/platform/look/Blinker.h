#pragma once

#include <QColor>
#include <QTimer>

class QWidget;

// Draws the eye to a button: its colour goes round through the steps, one at each interval, until it is set off.
class Blinker : public QTimer
{
    Q_OBJECT

public:
    Blinker(QWidget *button, const QList<QColor> &steps, int interval);

    void SetOn(bool on);

private:
    void ShowNextStep();

    QWidget *const m_button;
    const QList<QColor> m_steps;
    qsizetype m_next = 0;
};
