#include "Blinker.h"

#include "Theme.h"

#include <QWidget>

Blinker::Blinker(QWidget *button, const QList<QColor> &steps, int interval)
    : QTimer(button), m_button(button), m_steps(steps)
{
    setInterval(interval);
    connect(this, &QTimer::timeout, this, &Blinker::ShowNextStep);
}

void Blinker::SetOn(bool on)
{
    if (on == isActive())
        return;
    if (on) {
        m_next = 0;
        ShowNextStep();
        start();
    } else {
        stop();
        m_button->setPalette({});
    }
}

void Blinker::ShowNextStep()
{
    const QColor color = m_steps[m_next];
    m_next = (m_next + 1) % m_steps.size();
    QPalette palette = m_button->palette();
    palette.setColor(QPalette::Button, color);
    palette.setColor(QPalette::ButtonText, LetterColor(color));
    m_button->setPalette(palette);
}
