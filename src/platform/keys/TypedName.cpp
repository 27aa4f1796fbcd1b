#include "TypedName.h"

void TypedName::Hear(const QKeyEvent &key, bool isLooking)
{
    const bool isSoon = IsPressedSoonAfter(m_lastKey, key);
    if ((isSoon || isLooking) && !HasEnded())
        Wait();
}

void TypedName::Add(const QString &letters, std::chrono::milliseconds pause)
{
    m_text = IsOpen() ? m_text + letters : letters;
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
