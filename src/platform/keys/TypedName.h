#pragma once

#include <QDeadlineTimer>
#include <QString>

class QKeyEvent;

// How long the nurse may pause between two letters of one name: she may look for a letter, or at her paper
constexpr std::chrono::milliseconds pauseInName(1200);

// What the nurse types in a list to find a row, letter by letter. Another key ends it. After a longer pause the next
// letter begins a new text, but may still belong to the same name: what stood there is then kept as Earlier.
class TypedName
{
public:
    const QString &Text() const { return m_text; }
    // The "P" of "PT", where the nurse has paused before the "T"
    const QString &Earlier() const { return m_earlier; }
    void ForgetEarlier() { m_earlier.clear(); }
    bool IsOpen() const { return !m_pause.hasExpired(); }            // the next letter is added to Text
    bool HasEnded() const { return m_pause == QDeadlineTimer(); }    // by another key, and not by a pause
    // The next letter may belong to the name, also after a pause of some seconds
    bool MayGoOn() const { return !HasEnded() && !(m_pause + std::chrono::seconds(5)).hasExpired(); }
    bool EndsWithBlank() const { return m_text.endsWith(u' '); }
    // Also where it was typed again and again, which goes from row to row
    bool IsOneLetter() const { return m_text.count(m_text.front(), Qt::CaseInsensitive) == m_text.size(); }

    // Called for every key, before it is used. The time at which it was pressed counts, and not when it arrives: a slow
    // server that holds a letter back must not end the name. With "isLooking" no pause ends it.
    void NoteKey(const QKeyEvent &key, bool isLooking = false);
    void Add(const QString &letters, std::chrono::milliseconds pause = pauseInName);
    void TakeBackLetter();
    void BeginNextWord();    // also after a pause
    void KeepOpen(std::chrono::milliseconds pause = pauseInName) { m_pause.setRemainingTime(pause); }
    void End() { m_pause = QDeadlineTimer(); }

private:
    QString m_text, m_earlier;
    QDeadlineTimer m_pause;
    quint64 m_lastKey = 0;    // when it was pressed
};
