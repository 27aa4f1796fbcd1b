#include "RichText.h"

#include "Literals.h"
#include "SignFonts.h"

#include <QHash>
#include <QRegularExpression>
#include <QSet>
#include <QStringDecoder>

#include <algorithm>
#include <optional>

namespace {

struct Look {
    enum Height { OnTheLine, Raised, Lowered };

    bool isBold = false, isItalic = false, isUnderlined = false, isStruck = false;
    bool isHidden = false, isDeleted = false;    // either is never shown
    Height height = OnTheLine;
    int points = 0;    // 0 and an empty colour: as the text around it
    QString color = {};

    bool operator==(const Look &) const = default;
};

struct Run {
    QString text;
    Look look = {};
};

// Not every system knows the code pages by name, so the one that nearly all texts use is spelled out
QString Decode(const QByteArray &bytes, int codePage)
{
    constexpr int western = 1252, utf8 = 65001;
    if (codePage == utf8)
        return QString::fromUtf8(bytes);
    if (codePage != western) {
        QStringDecoder decoder(QByteArray("windows-" + QByteArray::number(codePage)).constData());
        if (decoder.isValid())
            return decoder.decode(bytes);
    }
    constexpr QStringView from0x80 = u"€?‚ƒ„…†‡ˆ‰Š‹Œ?Ž??‘’“”•–—˜™š›œ?žŸ";
    QString text = QString::fromLatin1(bytes);
    for (QChar &letter : text) {
        if (letter.unicode() >= 0x80 && letter.unicode() < 0xA0)
            letter = from0x80[letter.unicode() - 0x80];
    }
    return text;
}

class RtfReader
{
public:
    explicit RtfReader(QStringView rtf) : m_rest(rtf) { }

    QList<Run> Read()
    {
        while (!m_rest.isEmpty()) {
            const QChar next = Take();
            if (next == u'\\' && m_rest.startsWith(u'\'')) {
                ReadByte();
                continue;
            }
            if (next == u'\r' || next == u'\n')
                continue;
            FlushBytes();
            if (next == u'\\')
                ReadControl();
            else if (next == u'{' || next == u'}')
                PassBrace(next);
            else if (!SkipStandIn())
                Write(next);
        }
        FlushBytes();
        return m_runs;
    }

private:
    enum class Content { Text, Fonts, Colors, FieldCode, Skipped };

    struct Font {
        QString name;
        std::optional<int> codePage;    // the document's, where it names none
    };

    // What a closing brace brings back
    struct Group {
        Look look = {};
        Content content = Content::Text;
        int font = 0;
        int standIns = 1;    // the characters that follow a Unicode escape for readers that don't know it
    };

    QChar Take()
    {
        const QChar first = m_rest.front();
        m_rest = m_rest.sliced(1);
        return first;
    }

    QStringView TakeWhile(auto belongs)
    {
        const QStringView taken(m_rest.begin(), std::find_if_not(m_rest.begin(), m_rest.end(), belongs));
        m_rest = m_rest.sliced(taken.size());
        return taken;
    }

    // Text after one closing brace too many is still read: a reading must not lose its end without a sign
    void PassBrace(QChar brace)
    {
        m_standIns = 0;
        if (brace == u'{')
            m_outer.append(m_group);
        else if (!m_outer.isEmpty()) {
            const Content closed = m_group.content;
            m_group = m_outer.takeLast();
            if (closed == Content::FieldCode && m_group.content != closed)
                ShowFieldSign();
        }
    }

    // Some programs keep a sign that was picked from a list in a field: SYMBOL 179 \f "Symbol"
    void ShowFieldSign()
    {
        static const QRegularExpression picked(uR"(^\s*SYMBOL\s+(\d+)\s.*\\f\s*"?(\w+))"_s);
        const auto found = picked.match(std::exchange(m_fieldCode, {}));
        m_hasShownField = found.hasMatch();
        if (m_hasShownField)
            Append(SeenInFont(QChar(found.captured(1).toUShort()), found.captured(2)));
    }

    // True for a character that only stands in for the Unicode escape before it. Each call passes over one.
    bool SkipStandIn() { return m_standIns > 0 && m_standIns-- > 0; }

    void ReadByte()
    {
        Take();
        bool isByte = false;
        const uint byte = m_rest.left(2).toUInt(&isByte, 16);
        if (!isByte)
            return;
        m_rest = m_rest.mid(2);
        if (!SkipStandIn())
            m_bytes.append(char(byte));
    }

    // Bytes are decoded together, since a letter may take several
    void FlushBytes()
    {
        if (!m_bytes.isEmpty())
            Write(Decode(std::exchange(m_bytes, {}), m_fonts.value(m_group.font).codePage.value_or(m_codePage)));
    }

    void ReadControl()
    {
        const QString word = TakeWhile([](QChar c) { return c.unicode() < 0x80 && c.isLetter(); }).toString();
        if (word.isEmpty()) {
            if (!m_rest.isEmpty())
                ObeySymbol(Take());
            return;
        }
        const bool isNegative = m_rest.size() > 1 && m_rest[0] == u'-' && m_rest[1].isDigit();
        if (isNegative)
            Take();
        const QStringView digits = TakeWhile([](QChar c) { return c >= u'0' && c <= u'9'; });
        if (m_rest.startsWith(u' '))
            Take();
        Obey(word, digits.isEmpty() ? std::nullopt : std::optional(digits.toInt() * (isNegative ? -1 : 1)));
    }

    void ObeySymbol(QChar symbol)
    {
        static const QHash<QChar, QChar> letters{{u'\\', u'\\'}, {u'{', u'{'},   {u'}', u'}'},  {u'~', u' '},
                                                 {u'_', u'-'},   {u'\n', u'\n'}, {u'\r', u'\n'}};
        if (symbol == u'*')
            m_group.content = Content::Skipped;
        else if (letters.contains(symbol) && !SkipStandIn())
            Write(letters[symbol]);
    }

    void Obey(const QString &word, std::optional<int> number)
    {
        static const QHash<QString, QChar> letters{{u"par"_s, u'\n'},      {u"line"_s, u'\n'},    {u"row"_s, u'\n'},
                                                   {u"page"_s, u'\n'},     {u"sect"_s, u'\n'},    {u"tab"_s, u'\t'},
                                                   {u"cell"_s, u'\t'},     {u"emdash"_s, u'—'},   {u"endash"_s, u'–'},
                                                   {u"bullet"_s, u'•'},    {u"lquote"_s, u'‘'},   {u"rquote"_s, u'’'},
                                                   {u"ldblquote"_s, u'“'}, {u"rdblquote"_s, u'”'}};
        static const QSet<QString> notText{u"stylesheet"_s, u"info"_s,   u"pict"_s,     u"object"_s,
                                           u"header"_s,     u"footer"_s, u"listtable"_s};
        const int value = number.value_or(0);
        if (word == u"bin")
            m_rest = m_rest.mid(std::max(value, 0));
        else if (word == u"fldinst" && !m_outer.isEmpty() && m_outer.last().content == Content::Text)
            m_group.content = Content::FieldCode;
        else if (m_group.content == Content::Skipped)
            return;
        else if (word == u"fldrslt" && std::exchange(m_hasShownField, false))
            m_group.content = Content::Skipped;
        else if (notText.contains(word))
            m_group.content = Content::Skipped;
        else if (word == u"colortbl")
            m_group.content = Content::Colors;
        else if (word == u"fonttbl")
            m_group.content = Content::Fonts;
        else if (word == u"f")
            ChooseFont(value);
        else if (m_group.content == Content::Fonts)
            ReadCharset(word, value);
        else if (m_group.content == Content::Colors)
            MixColor(word, value);
        else if (letters.contains(word))
            Write(letters[word]);
        else if (word == u"ansicpg")
            m_codePage = value;
        else if (word == u"deff")
            m_group.font = m_defaultFont = value;
        else if (word == u"uc")
            m_group.standIns = value;
        else if (word == u"u") {
            Write(QChar(char16_t(value)));
            m_standIns = m_group.standIns;
        } else
            ChangeLook(word, number);
    }

    void ChangeLook(const QString &word, std::optional<int> number)
    {
        static const QHash<QString, Look::Height> heights{{u"super"_s, Look::Raised},
                                                          {u"up"_s, Look::Raised},
                                                          {u"sub"_s, Look::Lowered},
                                                          {u"dn"_s, Look::Lowered},
                                                          {u"nosupersub"_s, Look::OnTheLine}};
        Look &look = m_group.look;
        const bool isOn = number != 0;
        if (word == u"plain") {
            look = {};
            m_group.font = m_defaultFont;
        } else if (word == u"b")
            look.isBold = isOn;
        else if (word == u"i")
            look.isItalic = isOn;
        else if (word == u"ul" || word == u"uldb" || word == u"ulw" || word == u"ulnone")
            look.isUnderlined = isOn && word != u"ulnone";
        else if (word == u"strike" || word == u"striked")
            look.isStruck = isOn;
        else if (word == u"v")
            look.isHidden = isOn;
        else if (word == u"deleted")
            look.isDeleted = isOn;
        else if (heights.contains(word))
            look.height = isOn ? heights[word] : Look::OnTheLine;
        else if (word == u"fs" && number)
            look.points = std::clamp(*number / 2, 6, 36);    // given in half points
        else if (word == u"cf")
            look.color = m_colors.value(number.value_or(0));
    }

    // In the table of fonts, what follows describes it
    void ChooseFont(int number)
    {
        m_group.font = number;
        if (m_group.content == Content::Fonts)
            m_fonts[number] = {};
    }

    // A byte is another letter in a Greek font than in a Cyrillic one
    void ReadCharset(const QString &word, int charset)
    {
        static const QHash<int, int> codePages{{2, 1252},   {128, 932},  {129, 949},  {134, 936},  {136, 950},
                                               {161, 1253}, {162, 1254}, {163, 1258}, {177, 1255}, {178, 1256},
                                               {186, 1257}, {204, 1251}, {222, 874},  {238, 1250}};
        if (word == u"fcharset" && codePages.contains(charset))
            m_fonts[m_group.font].codePage = codePages[charset];
    }

    void MixColor(const QString &word, int value)
    {
        const int shift = word == u"red" ? 16 : word == u"green" ? 8 : 0;
        if (shift > 0 || word == u"blue")
            m_mixed = m_mixed.value_or(0) | std::clamp(value, 0, 255) << shift;
    }

    void Write(const QString &text)
    {
        if (m_group.content == Content::Colors && text == u";") {
            m_colors.append(m_mixed ? u"#%1"_s.arg(*m_mixed, 6, 16, QChar(u'0')) : QString());
            m_mixed.reset();
        }
        if (m_group.content == Content::Fonts && text != u";")
            m_fonts[m_group.font].name += text;
        if (m_group.content == Content::FieldCode)
            m_fieldCode += text;
        if (m_group.content == Content::Text && text != QChar::Null)
            Append(SeenInFont(text, m_fonts.value(m_group.font).name));
    }

    void Append(const QString &text)
    {
        if (m_group.look.isHidden || m_group.look.isDeleted)
            return;
        if (m_runs.isEmpty() || m_runs.last().look != m_group.look)
            m_runs.append({{}, m_group.look});
        m_runs.last().text += text;
    }

    QStringView m_rest;
    Group m_group;
    QList<Group> m_outer;
    int m_standIns = 0;    // still to be passed over
    int m_codePage = 1252;
    QByteArray m_bytes;
    QHash<int, Font> m_fonts;
    int m_defaultFont = 0;
    QString m_fieldCode;
    bool m_hasShownField = false;    // its result would show the sign again
    QStringList m_colors;
    std::optional<int> m_mixed;
    QList<Run> m_runs;
};

QList<Run> Runs(const QString &stored)
{
    const QStringView rtf = QStringView(stored).trimmed();
    if (!rtf.startsWith(u"{\\rtf"))
        return {{QString(stored).remove(u'\r')}};
    QList<Run> runs = RtfReader(rtf).Read();
    while (!runs.isEmpty() && runs.last().text.trimmed().isEmpty())
        runs.removeLast();
    while (!runs.isEmpty() && runs.last().text.back().isSpace())
        runs.last().text.chop(1);
    return runs;
}

QString Style(const Look &look)
{
    QString style;
    if (look.isBold)
        style += u"font-weight:700;";
    if (look.isItalic)
        style += u"font-style:italic;";
    if (look.isUnderlined || look.isStruck) {
        style += u"text-decoration:%1;"_s.arg(!look.isStruck          ? u"underline"
                                                  : look.isUnderlined ? u"underline line-through"
                                                                      : u"line-through");
    }
    if (look.height != Look::OnTheLine)
        style += look.height == Look::Raised ? u"vertical-align:super;" : u"vertical-align:sub;";
    if (look.points > 0)
        style += u"font-size:%1pt;"_s.arg(look.points);
    if (!look.color.isEmpty())
        style += u"color:%1;"_s.arg(look.color);
    return style;
}

}

QString RichTextAsHtml(const QString &stored)
{
    QString html;
    for (const Run &run : Runs(stored)) {
        const QString text = run.text.toHtmlEscaped().replace(u'\n', u"<br/>"_s);
        html += run.look == Look() ? text : u"<span style=\"%1\">%2</span>"_s.arg(Style(run.look), text);
    }
    return html;
}

QString RichTextAsPlain(const QString &stored)
{
    QString text;
    bool isInPower = false;
    for (const Run &run : Runs(stored)) {
        if (run.look.isStruck)
            continue;
        const bool isRaised = run.look.height == Look::Raised && !run.text.trimmed().isEmpty();
        if (isRaised && !isInPower)
            text += u'^';
        text += run.text;
        isInPower = isRaised;
    }
    return text;
}
