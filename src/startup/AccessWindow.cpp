#include "AccessWindow.h"

#include "data/StationLog.h"

#include <QHash>

namespace {

constexpr int freeRefusals = 5;
constexpr std::chrono::milliseconds firstWait(500), longestWait(30'000);

// In a row, by user. They outlast the dialog, or opening it anew would begin a new row.
QHash<QString, int> refusals;

std::chrono::milliseconds WaitAfter(int refused)
{
    auto wait = refused < freeRefusals ? std::chrono::milliseconds(0) : firstWait;
    for (int more = freeRefusals; more < refused && wait < longestWait; ++more)
        wait *= 2;
    return qMin(wait, longestWait);
}

}

void AccessWindow::Answer(const QString &userId, const std::function<bool()> &answer)
{
    const QString user = userId.trimmed().toUpper();
    const auto count = [this, user, answer] {
        if (answer())
            refusals.remove(user);
        else if (++refusals[user] == freeRefusals)
            TryWriteStationLog(m_station, {}, u"ACCESS CODE REFUSED %1 TIMES IN A ROW"_s.arg(freeRefusals), user);
    };
    m_wait.stop();
    m_wait.disconnect();
    unsetCursor();
    const auto wait = WaitAfter(refusals.value(user));
    if (wait.count() == 0)
        return count();
    m_wait.setSingleShot(true);
    On(&m_wait, &QTimer::timeout, [this, count] {
        unsetCursor();
        count();
    });
    setCursor(Qt::BusyCursor);
    m_wait.start(wait);
}
