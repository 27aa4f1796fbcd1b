#pragma once

#include "Keys.h"

#include <QDeadlineTimer>
#include <QString>

// What she types in a list, letter by letter, until she pauses or presses another key
class TypedName
{
public:
    const QString &Text() const { return m_text; }
    // What only pauses part from it, and with which it may be one name
    const QString &Earlier() const { return m_earlier; }
    void ForgetEarlier() { m_earlier.clear(); }
    bool IsOpen() const { return !m_pause.hasExpired(); }            // the next letter goes on with it
    bool HasEnded() const { return m_pause == QDeadlineTimer(); }    // by another key, and not by a pause
    // Also behind a pause, while she may still be looking for the next letter
    bool MayGoOn() const { return !HasEnded() && !(m_pause + std::chrono::seconds(5)).hasExpired(); }
    bool EndsWithBlank() const { return m_text.endsWith(u' '); }
    // Again and again: it walks through the rows that begin with it
    bool IsOneLetter() const { return m_text.count(m_text.front(), Qt::CaseInsensitive) == m_text.size(); }

    // For every key, before anything is made of it: between two letters the server may have paused, and not she. Nor
    // does a pause end the name while she is looking for what follows.
    void Hear(const QKeyEvent &key, bool isLooking = false);
    void Add(const QString &letters, std::chrono::milliseconds pause = pauseInName);
    void TakeBackLetter();
    void BeginNextWord();    // also behind a pause
    void Wait(std::chrono::milliseconds pause = pauseInName) { m_pause.setRemainingTime(pause); }
    void End() { m_pause = QDeadlineTimer(); }

private:
    QString m_text, m_earlier;
    QDeadlineTimer m_pause;
    quint64 m_lastKey = 0;    // when it was pressed
};
