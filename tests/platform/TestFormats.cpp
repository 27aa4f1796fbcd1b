#include "platform/Formats.h"
#include "platform/Money.h"

#include <QTest>

class TestFormats : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Numbers();
    void TypedNumbers();
    void Dates();
    void MoneyIsExact();
};

void TestFormats::Numbers()
{
    const QList<std::pair<QString, double>> texts{{u"12.5 mg"_s, 12.5}, {u" .5"_s, 0.5}, {u"-3x"_s, -3},
                                                  {u"1.2.3"_s, 1.2},    {u"mg 5"_s, 0},  {{}, 0}};
    for (const auto &[text, number] : texts)
        QCOMPARE(LeadingNumber(text), number);
    QCOMPARE(PlainNumber(1e-9), u"0"_s);
    QCOMPARE(PlainNumber(1234567.5), u"1234567.5"_s);
    QCOMPARE(ApplyDigitMask(42, u"000-0000"), u"000-0042"_s);
    QCOMPARE(ApplyDigitMask(123456789, u"000-0000"), u"12345-6789"_s);
}

void TestFormats::TypedNumbers()
{
    const QList<std::pair<QString, double>> numbers{
        {u" 2 "_s, 2}, {u".5"_s, 0.5}, {u"3."_s, 3}, {u"-0.25"_s, -0.25}, {u"1,250.50"_s, 1250.5}};
    for (const auto &[text, number] : numbers)
        QCOMPARE(ParseNumber(text), number);
    for (const QString &text : u"1/2|1.2.3|1,5|0,500|1 2|2 mg|1e3|nan|.|-||9999999999999999"_s.split(u'|'))
        QVERIFY2(!ParseNumber(text), qPrintable(text));
}

void TestFormats::Dates()
{
    const QDateTime noon(QDate(2026, 1, 2), QTime(12, 4, 5));
    QCOMPARE(DateTimeText(noon), u"01/02/2026 12:04:05 PM"_s);
    QCOMPARE(DateTimeText({}), QString());
    for (const QString &text : {u"01/02/2026 12:04:05 PM"_s, u"1/2/2026 12:04:05"_s, u"2026-01-02 12:04:05.000"_s})
        QCOMPARE(ParseDateTime(text), noon);
    QCOMPARE(ParseDateTime(u"01/02/2026"), noon.date().startOfDay());
    QVERIFY(!ParseDateTime(u"13/45/2026"));
}

void TestFormats::MoneyIsExact()
{
    Money sum;
    for (int i = 0; i < 10; ++i)
        sum += Money::FromDouble(0.1);
    QCOMPARE(sum, Money::FromDouble(1));
    QCOMPARE((Money::FromDouble(1250.5) * 1.1).ToText(), u"1375.55"_s);
    QCOMPARE(Money::FromDouble(-200).ToText(), u"-200"_s);
    QCOMPARE(Money::FromDouble(1234.5).ToDisplay(), u"1,234.50"_s);
    QCOMPARE(Money::FromText(u"1,234.56785")->ToText(), u"1234.5679"_s);
    for (const QString &text : {u"12a"_s, u""_s, u"."_s, u"99999999999999999999"_s})
        QVERIFY2(!Money::FromText(text), qPrintable(text));
}

QTEST_MAIN(TestFormats)
#include "TestFormats.moc"
