#include "platform/text/Literals.h"
#include "platform/text/RichText.h"

#include <QRandomGenerator>
#include <QRegularExpression>
#include <QTest>

class TestRichText : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void ReadsTheWords();
    void SaysWhatWasWritten();
    void KeepsTheLook();
    void SurvivesDamage();
};

namespace {

const QString reading
    = uR"({\rtf1\ansi\ansicpg1252{\fonttbl{\f0 Arial;}}{\colortbl ;\red255\green0\blue16;}{\*\generator X;})"
      uR"({\pict\bin3 }{}}\pard {\b a}\i\ul b\ulnone\i0 c\cf1\fs28 <d>\plain\par\u8804?\'f1\par})"_s;

}

void TestRichText::ReadsTheWords()
{
    const QList<std::pair<QString, QString>> cases{
        {u"plain {\\b text}\r\nnext"_s, u"plain {\\b text}\nnext"_s},
        {reading, u"abc<d>\n≤ñ"_s},
        {uR"({\rtf1 5\'b5g \'93x\'94 \{\\\}\tab\endash})"_s, u"5µg “x” {\\}\t–"_s},
        {uR"({\rtf1\ansicpg1251 \'c4\'e0})"_s, u"Да"_s},
        {uR"({\rtf1\uc2\u8805\'3e\'3d5{\uc0\u-10179\u-8704}!})"_s, u"≥5😀!"_s},
        {uR"({\rtf1{\field{\*\fldinst INCLUDEPICTURE "x"}{\fldrslt shown}}})"_s, u"shown"_s},
        {uR"({\rtf1 no} mass\par seen\)"_s, u"no mass\nseen"_s},
        {u"\r\n{\\rtf1 no mass}"_s, u"no mass"_s},
    };
    for (const auto &[stored, words] : cases)
        QCOMPARE(RichTextAsPlain(stored), words);
}

// Each of these once said something else
void TestRichText::SaysWhatWasWritten()
{
    const QString fonts
        = uR"({\rtf1\deff0{\fonttbl{\f0 Arial;}{\f1\fcharset2 Symbol;}{\f2\fcharset161 Arial;}{\f3 Wingdings;}})"_s;
    const QList<std::pair<QString, QString>> cases{
        {uR"(There is \strike no \strike0 pneumothorax)"_s, u"There is pneumothorax"_s},
        {uR"(50 {\f1 m}g; \f1\'b3\f0  3 mm; {\f1\u-3919?}5 {\f2\'ec}g)"_s, u"50 μg; ≥ 3 mm; ±5 μg"_s},
        {uR"({\f1 a\plain a} {\f3\'fc\'fb l}\endash)"_s, u"αa ✓✗ ●–"_s},
        {uR"(10{\super 5} 10\up6 1\b 2\up0  H{\sub 2}O)"_s, u"10^5 10^12 H2O"_s},
        {uR"(seen{\v  not} {\deleted twice }once\v x\v0 .)"_s, u"seen once."_s},
        {uR"({\field{\*\fldinst {\f1 SYMBOL 163 \\f "Symbol" \\s 12}}{\fldrslt\f1\'a3}} 3{\field{\fldrslt  mm}})"_s,
         u"≤ 3 mm"_s},
    };
    for (const auto &[stored, words] : cases)
        QCOMPARE(RichTextAsPlain(fonts + stored + u'}'), words);
    QCOMPARE(
        RichTextAsHtml(uR"({\rtf1 is {\strike no}{\ul\strike t} 10{\super 5}H{\sub 2}})"_s),
        u"is <span style=\"text-decoration:line-through;\">no</span><span style=\"text-decoration:underline line-through;\">t</span>"
        " 10<span style=\"vertical-align:super;\">5</span>H<span style=\"vertical-align:sub;\">2</span>"_s);
}

void TestRichText::KeepsTheLook()
{
    QCOMPARE(
        RichTextAsHtml(reading),
        u"<span style=\"font-weight:700;\">a</span><span style=\"font-style:italic;text-decoration:underline;\">b</span>"
        "c<span style=\"font-size:14pt;color:#ff0010;\">&lt;d&gt;</span><br/>≤ñ"_s);
    QCOMPARE(RichTextAsHtml(u"<img src=x>"_s), u"&lt;img src=x&gt;"_s);
}

void TestRichText::SurvivesDamage()
{
    const QStringList splinters
        = uR"({ } \ \' \u \u-1 \bin99 \bin-5 \uc-3 \cf99999999999 \cf-1 \fs-9 \colortbl \red999 ; <a> \f1 \strike \super \fonttbl {\*\fldinst \fldrslt " \* \ansicpg932 \ansicpg0)"_s
              .split(u' ');
    const QRegularExpression ownTags(u"<span style=\"[-a-z0-9:;# ]*\">|</span>|<br/>"_s);
    QRandomGenerator dice(1);
    for (int round = 0; round < 20'000; ++round) {
        QString text = reading;
        for (int blow = dice.bounded(8); blow >= 0; --blow) {
            const qsizetype at = 5 + dice.bounded(text.size() - 4);
            text.remove(at, dice.bounded(6)).insert(at, splinters[dice.bounded(splinters.size())]);
        }
        text.truncate(5 + dice.bounded(2 * text.size()));
        QVERIFY2(!QString::fromUtf8(RichTextAsHtml(text).toUtf8()).remove(ownTags).contains(u'<'), qPrintable(text));
    }
    QCOMPARE(RichTextAsPlain(u"{\\rtf1"_s + QString(200'000, u'{') + u"deep"_s), u"deep");
}

QTEST_GUILESS_MAIN(TestRichText)
#include "TestRichText.moc"
