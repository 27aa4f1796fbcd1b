#include "IdleLock.h"

#include <QApplication>
#include <QEvent>

IdleLock::IdleLock(std::function<bool()> mayLock, int seconds) : m_mayLock(std::move(mayLock)), m_seconds(seconds)
{
    RecordActivityTime();
    qApp->installEventFilter(this);
    connect(&m_timer, &QTimer::timeout, this, &IdleLock::Check);
    m_timer.start(1000);
}

void IdleLock::RecordActivityTime()
{
    m_lastActivityTime = QDateTime::currentDateTime();
}

bool IdleLock::eventFilter(QObject *, QEvent *event)
{
    switch (event->type()) {
    case QEvent::KeyPress:
    case QEvent::MouseButtonPress:
    case QEvent::MouseMove:
    case QEvent::Wheel:
        RecordActivityTime();
        break;
    default:
        break;
    }
    return false;
}

void IdleLock::Check()
{
    if (!m_mayLock())
        return RecordActivityTime();
    if (m_lastActivityTime.secsTo(QDateTime::currentDateTime()) < m_seconds)
        return;
    RecordActivityTime();
    Q_EMIT Idle();
}
