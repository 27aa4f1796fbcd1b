#pragma once

#include <QLocalServer>
#include <QLockFile>

class QSessionManager;

// One copy of the program for each workstation's settings. A copy that already runs is asked to close, so
// that it can ask about unsent work.
class SingleInstance : public QObject
{
    Q_OBJECT

public:
    // "settings" is the folder with the workstation's settings
    explicit SingleInstance(const QString &settings);

    // The copy that ran: "Stays" has work that its nurse wants to keep. "Silent" may wait for the server, in the middle
    // of a save; it is ended only with "mayEnd".
    enum class Other { Gone, Stays, Silent };
    Other TakeOver(bool mayEnd = false);

    // When the desktop logs out: closes all windows. Some ask about unsaved entries or unsent orders, and the nurse's
    // No keeps her logged in.
    static void StayForEntries(QSessionManager &session);

private:
    void Answer();

    const QString m_name;
    QLockFile m_lock;
    QLocalServer m_server;
};
