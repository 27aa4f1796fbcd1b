#include "TypedName.h"

#include <QKeyEvent>

void TypedName::NoteKey(const QKeyEvent &key, bool isLooking)
{
    const quint64 before = std::exchange(m_lastKey, key.timestamp());
    const bool isSoon = before < m_lastKey && m_lastKey - before < quint64(pauseInName.count());
    if ((isSoon || isLooking) && !HasEnded())
        KeepOpen();
}

void TypedName::Add(const QString &letters, std::chrono::milliseconds pause)
{
    if (!IsOpen()) {
        m_earlier = MayGoOn() ? m_earlier + m_text : QString();
        m_text.clear();
    }
    m_text += letters;
    KeepOpen(pause);
}

void TypedName::TakeBackLetter()
{
    m_text.chop(1);
    KeepOpen();
}

void TypedName::BeginNextWord()
{
    m_text = m_text.trimmed() + u' ';
    KeepOpen();
}
