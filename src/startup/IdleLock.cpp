#include "IdleLock.h"

#include <QApplication>
#include <QEvent>

#include <ctime>

namespace {

// Milliseconds since the computer was started, with those in which it slept, whatever its clock is set to
qint64 Uptime()
{
    timespec time;
    clock_gettime(CLOCK_BOOTTIME, &time);
    return time.tv_sec * 1000 + time.tv_nsec / 1'000'000;
}

}

IdleLock::IdleLock(std::function<bool()> mayLock, int seconds) : m_mayLock(std::move(mayLock)), m_seconds(seconds)
{
    RecordActivityTime();
    qApp->installEventFilter(this);
    connect(&m_timer, &QTimer::timeout, this, &IdleLock::ReportIdle);
    m_timer.start(1000);
}

void IdleLock::RecordActivityTime()
{
    m_lastActivityTime = Uptime();
}

bool IdleLock::IsTimeUp() const
{
    return Uptime() - m_lastActivityTime >= m_seconds * 1000;
}

bool IdleLock::eventFilter(QObject *, QEvent *event)
{
    switch (event->type()) {
    case QEvent::KeyPress:
    case QEvent::MouseButtonPress:
    case QEvent::MouseMove:
    case QEvent::Wheel:
        if (!IsTimeUp())    // the touch that wakes the computer comes too late to keep the station open
            RecordActivityTime();
        break;
    default:
        break;
    }
    return false;
}

void IdleLock::ReportIdle()
{
    if (!m_mayLock())
        return RecordActivityTime();
    if (!IsTimeUp())
        return;
    Q_EMIT Idle();
    RecordActivityTime();    // Idle returns only when the station is unlocked, which may be long after
}
