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
    m_sinceActivity.start();
}

// The computer's clock may be set back, and the timer stands still while the computer sleeps
bool IdleLock::IsTimeUp() const
{
    const qint64 byClock = m_lastActivityTime.secsTo(QDateTime::currentDateTime());
    return std::max(byClock, m_sinceActivity.elapsed() / 1000) >= m_seconds;
}

bool IdleLock::eventFilter(QObject *, QEvent *event)
{
    switch (event->type()) {
    case QEvent::KeyPress:
    case QEvent::MouseButtonPress:
    case QEvent::MouseMove:
    case QEvent::Wheel:
        if (!IsTimeUp())    // or the touch that wakes the computer would keep the station open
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
    if (!IsTimeUp())
        return;
    Q_EMIT Idle();
    RecordActivityTime();    // the station may have been locked for long
}
