#include "Collation.h"

#include <QChar>
#include <QString>

#include <array>

namespace {

// The letter under the accent, without its case
char32_t BaseLetter(char32_t letter)
{
    if (letter < 0x80)
        return letter >= 'A' && letter <= 'Z' ? letter + 32 : letter;
    const QString parts = QChar::decomposition(letter);
    return QChar::toCaseFolded(parts.isEmpty() ? letter : char32_t(parts[0].unicode()));
}

char32_t Folded(char32_t letter)
{
    return letter < 0x80 ? BaseLetter(letter) : QChar::toCaseFolded(letter);
}

char32_t NextLetter(std::string_view &text)
{
    const auto byte = [&text](size_t i) { return i < text.size() ? char32_t(uchar(text[i])) : 0; };
    const char32_t first = byte(0);
    const size_t size = first < 0x80 ? 1 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : 4;
    static constexpr std::array<char32_t, 5> masks{0, 0x7F, 0x1F, 0x0F, 0x07};
    char32_t letter = first & masks[size];
    for (size_t i = 1; i < size; ++i)
        letter = letter << 6 | (byte(i) & 0x3F);
    text.remove_prefix(std::min(size, text.size()));
    return letter;
}

std::string_view WithoutTrailingBlanks(std::string_view text)
{
    while (!text.empty() && text.back() == ' ')
        text.remove_suffix(1);
    return text;
}

// Whether the letter is one of "[...]", which is taken from the pattern
bool IsInSet(char32_t letter, std::string_view &pattern)
{
    bool found = false;
    const bool isNegated = !pattern.empty() && pattern.front() == '^';
    if (isNegated)
        pattern.remove_prefix(1);
    while (!pattern.empty() && pattern.front() != ']') {
        const char32_t low = Folded(NextLetter(pattern));
        char32_t high = low;
        if (pattern.size() > 1 && pattern[0] == '-' && pattern[1] != ']') {
            pattern.remove_prefix(1);
            high = Folded(NextLetter(pattern));
        }
        found |= letter >= low && letter <= high;
    }
    if (!pattern.empty())
        pattern.remove_prefix(1);
    return found != isNegated;
}

}

int CompareTexts(std::string_view left, std::string_view right)
{
    left = WithoutTrailingBlanks(left);
    right = WithoutTrailingBlanks(right);
    int accents = 0;
    while (!left.empty() && !right.empty()) {
        const char32_t a = NextLetter(left);
        const char32_t b = NextLetter(right);
        if (a == b)
            continue;
        const char32_t baseA = BaseLetter(a);
        const char32_t baseB = BaseLetter(b);
        if (baseA != baseB)
            return baseA < baseB ? -1 : 1;
        if (accents == 0 && Folded(a) != Folded(b))
            accents = Folded(a) < Folded(b) ? -1 : 1;
    }
    if (left.empty() != right.empty())
        return left.empty() ? -1 : 1;
    return accents;
}

bool MatchesPattern(std::string_view text, std::string_view pattern, char32_t escape)
{
    while (!pattern.empty()) {
        const char32_t wanted = NextLetter(pattern);
        if (wanted == '%') {
            if (pattern.empty())
                return true;
            for (std::string_view rest = text;; NextLetter(rest)) {
                if (MatchesPattern(rest, pattern, escape))
                    return true;
                if (rest.empty())
                    return false;
            }
        }
        if (text.empty())
            return false;
        const char32_t letter = Folded(NextLetter(text));
        if (wanted == '_' && escape != '_')
            continue;
        if (wanted == '[' && escape != '[') {
            if (!IsInSet(letter, pattern))
                return false;
            continue;
        }
        const char32_t literal = escape != 0 && wanted == escape && !pattern.empty() ? NextLetter(pattern) : wanted;
        if (letter != Folded(literal))
            return false;
    }
    return WithoutTrailingBlanks(text).empty();
}
