#include "AccessWindow.h"

#include "data/Errors.h"
#include "data/Station.h"
#include "data/StationLog.h"
#include "platform/database/Database.h"
#include "platform/keys/Keys.h"

#include <QHash>
#include <QKeyEvent>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>

namespace {

constexpr int freeRefusals = 5;
constexpr std::chrono::milliseconds firstWait(500), longestWait(30'000);

// How many codes were refused in a row, by user. Opening the dialog anew does not begin a new row.
QHash<QString, int> refusals;

std::chrono::milliseconds WaitAfter(int refused)
{
    auto wait = refused < freeRefusals ? std::chrono::milliseconds(0) : firstWait;
    for (int more = freeRefusals; more < refused && wait < longestWait; ++more)
        wait *= 2;
    return qMin(wait, longestWait);
}

// The user whom the activity log names beside refused codes: only one whose ID the hospital knows. A nurse who forgets
// the Tab types her access code right behind her ID, and many can read the log.
QString NameForLog(Station &station, const QString &user)
{
    try {
        if (station.database.Exists(u"SELECT TOP 1 1 FROM PASSWORD..tbPasswordMaster WHERE EmployeeID = ?"_s, user))
            return user;
    } catch (const std::exception &error) {
        LogError(station, error);    // the refusals are logged all the same
    }
    return u""_s;
}

}

bool AccessWindow::focusNextPrevChild(bool isNext)
{
    const auto *box = qobject_cast<QLineEdit *>(focusWidget());
    return (isNext && box && box->text().isEmpty()) || Window::focusNextPrevChild(isNext);
}

void AccessWindow::keyPressEvent(QKeyEvent *event)
{
    const auto *code = findChild<QLineEdit *>(u"txtAccessCode"_s);
    const auto *reason = findChild<QPlainTextEdit *>(u"txtReason"_s);
    const bool isAllGiven = reason && !reason->toPlainText().isEmpty() && !code->text().isEmpty();
    if (IsEnter(event->key()) && focusWidget() == code && isAllGiven)
        findChild<QPushButton *>(u"cmdOK"_s)->click();
    else
        Window::keyPressEvent(event);
}

QString AccessWindow::TakeReason(QPlainTextEdit &box, QString accessCode)
{
    accessCode.replace(u'\'', u'`');    // the box of the reason has written it so
    if (box.toPlainText().trimmed().compare(accessCode.trimmed(), Qt::CaseInsensitive) == 0)
        box.clear();
    return box.toPlainText().replace(u'\n', u' ').trimmed();
}

void AccessWindow::Answer(const QString &userId, const std::function<bool()> &answer)
{
    if (m_wait.isActive() || !isVisible())
        return;    // Enter was pressed once more, while the answer waits or after the code was accepted
    const QString user = userId.trimmed().toUpper();
    const auto answerAndCount = [this, user, answer] {
        if (answer())
            refusals.remove(user);
        else if (++refusals[user] == freeRefusals)
            TryWriteStationLog(m_station, {}, u"ACCESS CODE REFUSED %1 TIMES IN A ROW"_s.arg(freeRefusals),
                               user == administration ? user : NameForLog(m_station, user));
    };
    const auto wait = WaitAfter(refusals.value(user));
    if (wait.count() == 0)
        return answerAndCount();
    for (const QLineEdit *box : findChildren<QLineEdit *>())
        connect(box, &QLineEdit::textEdited, this, &AccessWindow::StopWaiting, Qt::UniqueConnection);
    findChild<QLineEdit *>(u"txtAccessCode"_s)->setPlaceholderText(u"Please wait..."_s);
    m_wait.disconnect();
    m_wait.setSingleShot(true);
    On(&m_wait, &QTimer::timeout, [this, answerAndCount] {
        StopWaiting();
        answerAndCount();
    });
    m_wait.start(wait);
}

// Called when the wait is over, and when somebody types on: the code that waited is then dropped, or the station might
// open in the name of a user who has given up and left.
void AccessWindow::StopWaiting()
{
    m_wait.stop();
    findChild<QLineEdit *>(u"txtAccessCode"_s)->setPlaceholderText({});
}
