#include "AfterTyping.h"

#include <QApplication>
#include <QEvent>
#include <QTimer>

namespace {

class PauseInTyping : public QObject
{
public:
    PauseInTyping(QObject *owner, std::function<void()> tell) : QObject(owner), m_tell(std::move(tell))
    {
        qApp->installEventFilter(this);
        m_pause.setSingleShot(true);
        // Keys that a slow read has held up come before a timer without an interval
        m_pause.callOnTimeout(this, [this] { QTimer::singleShot(0, this, [this] { TellUnlessTyping(); }); });
        m_pause.start(1000);
    }

    bool eventFilter(QObject *, QEvent *event) override
    {
        if (event->type() == QEvent::KeyPress)
            m_pause.start();
        return false;
    }

private:
    void TellUnlessTyping()
    {
        if (m_pause.isActive())
            return;
        qApp->removeEventFilter(this);
        deleteLater();
        m_tell();
    }

    const std::function<void()> m_tell;
    QTimer m_pause;
};

}

void AfterTyping(QObject *owner, std::function<void()> tell)
{
    new PauseInTyping(owner, std::move(tell));
}
