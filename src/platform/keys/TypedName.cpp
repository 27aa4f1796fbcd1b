#include "TypedName.h"

void TypedName::Hear(const QKeyEvent &key, bool isLooking)
{
    const bool isSoon = IsPressedSoonAfter(m_lastKey, key);
    if ((isSoon || isLooking) && !HasEnded())
        Wait();
}

void TypedName::Add(const QString &letters, std::chrono::milliseconds pause)
{
    if (!IsOpen()) {
        m_earlier = MayGoOn() ? m_earlier + m_text : QString();
        m_text.clear();
    }
    m_text += letters;
    Wait(pause);
}

void TypedName::TakeBackLetter()
{
    m_text.chop(1);
    Wait();
}

void TypedName::BeginNextWord()
{
    m_text = m_text.trimmed() + u' ';
    Wait();
}
