#include "SingleInstance.h"

#include "platform/text/Literals.h"
#include "window/Window.h"

#include <QApplication>
#include <QCryptographicHash>
#include <QDir>
#include <QLocalSocket>
#include <QPointer>
#include <QSessionManager>
#include <QStandardPaths>
#include <QTimer>

#include <csignal>

namespace {

constexpr int answerTime = 3000;       // ms in which a copy that lives has said so
constexpr int closingTime = 10'000;    // ms in which it has closed, unless its nurse is being asked something

const QByteArray here = "here\n";
const QByteArray staying = "staying\n";

// In any window, not only in the one in front: that may be the one that asks who signs
bool HasUnsavedEntries()
{
    const QWidgetList windows = QApplication::topLevelWidgets();
    return std::ranges::any_of(windows, [](const QWidget *window) {
        const auto *dialog = qobject_cast<const Window *>(window);
        return dialog && dialog->isVisible() && dialog->HasUnsavedEntries();
    });
}

bool IsAnyWindowOpen()
{
    return std::ranges::any_of(QApplication::topLevelWidgets(), &QWidget::isVisible);
}

}

// The lock and the socket stand in the folder that this machine keeps for this user alone. Several machines may share a
// home, and all users share the temporary folder.
SingleInstance::SingleInstance(const QString &settings)
    : m_name(
        QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation) + u"/Quorvin-"_s
        + QString::fromLatin1(QCryptographicHash::hash(settings.toUtf8(), QCryptographicHash::Sha1).toHex().left(12))),
      m_lock(m_name + u".lock"_s)
{
    m_lock.setStaleLockTime(0);
    connect(&m_server, &QLocalServer::newConnection, this, &SingleInstance::Answer);
}

SingleInstance::Other SingleInstance::TakeOver(bool mayEnd)
{
    if (!m_lock.tryLock(0) && m_lock.error() == QLockFile::LockFailedError) {
        QLocalSocket other;
        other.connectToServer(m_name);
        QByteArray answer;
        while (other.waitForReadyRead(answer.isEmpty() ? answerTime : closingTime)) {
            answer += other.readAll();
            if (answer.contains(staying))
                return Other::Stays;
        }
        qint64 pid = 0;
        QString host, program;
        // One that was just closing frees its lock by itself
        if (answer.isEmpty() && !m_lock.tryLock(500) && m_lock.getLockInfo(&pid, &host, &program) && pid > 0) {
            if (host != QSysInfo::machineHostName())
                QFile::remove(m_name + u".lock"_s);    // came here with a copy of another machine's disk
            else if (!mayEnd)
                return Other::Silent;
            else
                ::kill(pid_t(pid), SIGKILL);
        }
        if (!m_lock.isLocked() && !m_lock.tryLock(closingTime))
            return Other::Stays;
    }
    QLocalServer::removeServer(m_name);
    m_server.listen(m_name);
    return Other::Gone;
}

void SingleInstance::StayForEntries(QSessionManager &session)
{
    if (!session.allowsInteraction())
        return;
    QApplication::closeAllWindows();
    if (IsAnyWindowOpen())
        session.cancel();
    session.release();
}

// Says at once that it lives, then closes window after window; one that must not close says so
void SingleInstance::Answer()
{
    QLocalSocket *newcomer = m_server.nextPendingConnection();
    newcomer->write(here);
    if (!newcomer->flush())
        return;    // it has given up meanwhile
    QTimer::singleShot(0, this, [newcomer = QPointer(newcomer)] {
        if (!HasUnsavedEntries())
            QApplication::closeAllWindows();
        if (!IsAnyWindowOpen())
            return QApplication::exit();    // ends also loops that begin from now on; quit() would wait for a main loop
        if (newcomer) {
            newcomer->write(staying);
            newcomer->flush();
        }
    });
}
