#pragma once

#include <QObject>
#include <QTimer>

#include <functional>

// Notices when nobody has touched keyboard or mouse for a while, anywhere in the program.
class IdleLock : public QObject
{
    Q_OBJECT

public:
    static constexpr int usualSeconds = 60;    // without a key or the mouse, until the station locks

    // While "mayLock" says no, because a window stands open that must not be covered, the time starts anew
    IdleLock(std::function<bool()> mayLock, int seconds);

    void RecordActivityTime();

    bool eventFilter(QObject *object, QEvent *event) override;

Q_SIGNALS:
    void Idle();

private:
    bool IsTimeUp() const;
    void ReportIdle();

    const std::function<bool()> m_mayLock;
    const int m_seconds;
    qint64 m_lastActivityTime = 0;
    QTimer m_timer;
};
