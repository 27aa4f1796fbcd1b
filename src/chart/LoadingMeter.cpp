#include "LoadingMeter.h"

#include "platform/look/Theme.h"
#include "platform/text/Literals.h"

#include <QLabel>
#include <QProgressBar>
#include <QVBoxLayout>

LoadingMeter::LoadingMeter(QWidget *chart) : QFrame(chart), m_bar(new QProgressBar)
{
    setObjectName(u"pctMeter"_s);
    m_bar->setObjectName(u"ProgressBarMeter"_s);
    m_bar->setTextVisible(false);
    SetRole(this, Role::Card);
    hide();
    auto *column = new QVBoxLayout(this);
    column->setContentsMargins(24, 16, 24, 20);
    column->addWidget(new QLabel(u"Loading Patient Records"_s));
    column->addWidget(m_bar);
    m_reading.start();
}

void LoadingMeter::Advance(double share)
{
    constexpr int blink = 200;
    if (!m_reading.hasExpired(blink))
        return;
    m_bar->setValue(qRound(100 * share));
    adjustSize();
    move(parentWidget()->rect().center() - rect().center());
    raise();
    show();
    repaint();
}
