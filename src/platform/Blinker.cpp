#include "Blinker.h"

#include "Theme.h"

#include <QWidget>

Blinker::Blinker(QWidget *button, const QList<QColor> &steps, int interval)
    : QTimer(button), m_button(button), m_steps(steps)
{
    setInterval(interval);
    connect(this, &QTimer::timeout, this, [this] {
        Show(m_steps[m_next]);
        m_next = (m_next + 1) % m_steps.size();
    });
}

void Blinker::SetOn(bool on)
{
    if (on == isActive())
        return;
    m_next = 0;
    if (on)
        return start();
    stop();
    m_button->setPalette({});
}

void Blinker::Show(const QColor &color)
{
    QPalette palette = m_button->palette();
    palette.setColor(QPalette::Button, color);
    palette.setColor(QPalette::ButtonText, LetterColor(color));
    m_button->setPalette(palette);
}
