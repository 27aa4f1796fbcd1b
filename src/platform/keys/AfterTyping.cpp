#include "AfterTyping.h"

#include <QApplication>
#include <QElapsedTimer>
#include <QEvent>
#include <QTimer>

namespace {

constexpr int tick = 100, pause = 1000;    // in milliseconds

class PauseInTyping : public QObject
{
public:
    PauseInTyping(QObject *owner, std::function<void()> tell) : QObject(owner), m_tell(std::move(tell))
    {
        qApp->installEventFilter(this);
        m_clock.callOnTimeout(this, [this] { CountTick(); });
        m_clock.start(tick);
        m_sinceTick.start();
    }

    bool eventFilter(QObject *, QEvent *event) override
    {
        if (event->type() == QEvent::KeyPress)
            m_quiet = 0;
        return false;
    }

private:
    // A tick comes late when a slow read has held up the program. Keys pressed meanwhile may still be to come, so the
    // pause begins anew.
    void CountTick()
    {
        const bool isLate = m_sinceTick.restart() > 3 * tick;
        m_quiet = isLate ? 0 : m_quiet + tick;
        if (m_quiet < pause)
            return;
        m_clock.stop();
        qApp->removeEventFilter(this);
        deleteLater();
        // Not called from here: a message that it opens may outlast the owner, and this object with it
        QTimer::singleShot(0, parent(), m_tell);
    }

    const std::function<void()> m_tell;
    QTimer m_clock;
    QElapsedTimer m_sinceTick;
    int m_quiet = 0;    // milliseconds since the last key
};

}

void AfterTyping(QObject *owner, std::function<void()> tell)
{
    new PauseInTyping(owner, std::move(tell));
}
