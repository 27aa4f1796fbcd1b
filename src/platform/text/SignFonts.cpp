#include "SignFonts.h"

#include "Literals.h"

#include <QHash>

namespace {

constexpr char16_t privateUse = 0xF000;    // where some programs keep the signs of such a font

// Each begins with the sign of a blank; a blank in it is a code without a sign
constexpr QStringView symbolFrom0x20 = u" !∀#∃%&∋()∗+,−./0123456789:;<=>?≅ΑΒΧΔΕΦΓΗΙϑΚΛΜΝΟΠΘΡΣΤΥςΩΞΨΖ[∴]⊥_"
                                       "‾αβχδεφγηιϕκλμνοπθρστυϖωξψζ{|}∼";
constexpr QStringView symbolFrom0xA0
    = u"€ϒ′≤⁄∞ƒ♣♦♥♠↔←↑→↓°±″≥×∝∂•÷≠≡≈…|—↵ℵℑℜ℘⊗⊕∅∩∪⊃⊇⊄⊂⊆∈∉∠∇®©™∏√⋅¬∧∨⇔⇐⇑⇒⇓◊⟨®©™∑⎛⎜⎝⎡⎢⎣⎧⎨⎩⎪"
      " ⟩∫⌠⎮⌡⎞⎟⎠⎤⎥⎦⎫⎬⎭";

QChar SeenInSymbol(char16_t code)
{
    const QStringView signs = code < 0xA0 ? symbolFrom0x20 : symbolFrom0xA0;
    const qsizetype place = code - (code < 0xA0 ? 0x20 : 0xA0);
    return place >= 0 && place < signs.size() ? signs[place] : QChar(code);
}

// The marks and arrows of lists and ticked boxes
QChar SeenInWingdings(char16_t code)
{
    static const QHash<char16_t, QChar> signs{
        {u'l', u'●'}, {u'n', u'■'}, {u'o', u'□'}, {u'q', u'❑'}, {u'v', u'❖'}, {0xA7, u'▪'}, {0xA8, u'☐'}, {0xD8, u'➢'},
        {0xDF, u'←'}, {0xE0, u'→'}, {0xE1, u'↑'}, {0xE2, u'↓'}, {0xFB, u'✗'}, {0xFC, u'✓'}, {0xFD, u'☒'}, {0xFE, u'☑'}};
    return signs.value(code, QChar(code));
}

}

QString SeenInFont(const QString &text, const QString &font)
{
    const bool isSymbol = font == u"Symbol" || font == u"SymbolMT", isWingdings = font == u"Wingdings";
    if (!isSymbol && !isWingdings)
        return text;
    QString seen = text;
    for (QChar &letter : seen) {
        const char16_t code
            = letter.unicode() >> 8 == privateUse >> 8 ? letter.unicode() - privateUse : letter.unicode();
        if (code >= 0x20 && code <= 0xFF)
            letter = isSymbol ? SeenInSymbol(code) : SeenInWingdings(code);
    }
    return seen;
}
