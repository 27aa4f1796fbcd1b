#include "platform/database/Result.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "platform/text/Money.h"
#include "platform/text/TypedNumber.h"

#include <QTest>

class TestFormats : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void Numbers();
    void TypedNumbers();
    void NumbersOfOtherPrograms();
    void Dates();
    void MoneyIsExact();
    void HalfACentRoundsAwayFromZero();
    void AnAmountNeverOverflows();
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

    struct Case {
        NumberKind kind;
        QString taken, refused;
    };
    for (const Case &example : {
             Case{{}, u"2 .5 37.5 0.1234"_s, u"-2 3,2 1,250 0.12345 1/2 5'6"_s},
             Case{{.decimals = 0, .length = 3}, u"0 99 100"_s, u"99.5 99. 99.0 1000 1,000"_s},
             Case{{.decimals = 0, .hasCommas = true, .length = 7},
                  u"3,500.00 2240 1,234,567"_s,
                  u"2240.50 3,50 35,00.00 12345678 -5"_s},
             Case{{.isText = true, .length = 5}, u"5/4 5/0 3.2"_s, u"5/ /4 5/4/3 3,2/1 12.5/10"_s},
         }) {
        for (const QString &text : example.taken.split(u' '))
            QVERIFY2(ParseTyped(text, example.kind), qPrintable(text));
        for (const QString &text : example.refused.split(u' '))
            QVERIFY2(!ParseTyped(text, example.kind), qPrintable(text));
    }
    QCOMPARE(ParseTyped(u"3,500.00", {.decimals = 0, .hasCommas = true}), 3500.0);
    QVERIFY(ParseTyped(u"00012345678901234567", {.isText = true, .length = 20}));

    QCOMPARE(RefusalOf(u"3,2"_s, {.length = 4}), u"3,2 cannot be taken. Please enter a number, such as 2.5."_s);
    QCOMPARE(RefusalOf(u"1/2"_s, {}), u"1/2 cannot be taken. Please enter a number, such as 0.5."_s);
    for (const QString &ownWords : {QString(), u"Invalid quantity."_s})
        QVERIFY(RefusalOf(u"12.345"_s, {.length = 4}, ownWords).endsWith(u", with at most 4 characters."_s));
    QCOMPARE(RefusalOf(u"0"_s, {.length = 4}, u"Invalid quantity."_s), u"Invalid quantity."_s);
}

void TestFormats::NumbersOfOtherPrograms()
{
    const std::tuple<QString, double, QString> texts[] = {{u"1,250.50"_s, 1250.5, u"1250.5"_s},
                                                          {u"12.5 mg"_s, 12.5, u"12.5"_s},
                                                          {u"1,250.50 ML"_s, 1250.5, u"1250.5"_s},
                                                          {u"1,5"_s, 1, u"1"_s},
                                                          {{}, 0, u"0"_s}};
    for (const auto &[text, number, amount] : texts) {
        const Result stored({u"Value"_s}, {{text}});
        QCOMPARE(stored.First().Number(0), number);
        QCOMPARE(stored.First().Amount(0).ToText(), amount);
    }
}

void TestFormats::Dates()
{
    const QDateTime noon(QDate(2026, 1, 2), QTime(12, 4, 5));
    QCOMPARE(DateTimeText(noon), u"01/02/2026 12:04:05 PM"_s);
    QCOMPARE(DateTimeText({}), QString());
    for (const QString &text : {u"01/02/2026 12:04:05 PM"_s, u"1/2/2026 12:04:05"_s, u"2026-01-02 12:04:05.000"_s,
                                u"2026-01-02 12:04:05.0000000"_s})
        QCOMPARE(ParseDateTime(text), noon);
    for (const QString &text :
         {u"01/02/2026"_s, u"Jan  2 2026 12:00AM"_s, u"Jan  2 2026"_s, u"Jan 02, 2026"_s, u"02 Jan 2026"_s})
        QCOMPARE(ParseDateTime(text), noon.date().startOfDay());
    QCOMPARE(ParseDateTime(u"Nov 18 2026 11:20AM"), QDateTime(QDate(2026, 11, 18), QTime(11, 20)));
    for (const QString &text : {u"Nov  8 2026  1:20PM"_s, u"2026-11-08 13:20"_s})
        QCOMPARE(ParseDateTime(text), QDateTime(QDate(2026, 11, 8), QTime(13, 20)));
    QVERIFY(!ParseDateTime(u"13/45/2026"));
    for (const QString &text : {u"01/02/2026 12:04:05 PM / VERIFIED"_s, u"01/02/2026 12:04:05PM"_s,
                                u"2026-01-02 12:04:05.12"_s, u"1/2/2026 12:04:05 AMENDED"_s, u"2026-01-02T12:04:05"_s})
        QCOMPARE(LeadingDateTime(text), noon);
    for (const QString &text :
         {u"1/12/2026 1:04:05 PM / VERIFIED"_s, u"1/12/2026 1:04:05.000 PM"_s, u"1/12/2026 1:04:05.0000000PM"_s})
        QCOMPARE(LeadingDateTime(text), QDateTime(QDate(2026, 1, 12), QTime(13, 4, 5)));
    for (const QString &text :
         {u"2026-01-02 01:04:05 PM"_s, u"1/2/2026 1:04:05 P.M."_s, u"1/2/2026 1:04P"_s, u"2026-01-02T01:04:05Z"_s})
        QVERIFY(!LeadingDateTime(text));    // which is not 1 AM

    const Row times = Result({u"Text"_s, u"Null"_s}, {{u" 1:20PM"_s, {}}}).First();
    QCOMPARE(times.Time(0), QTime(13, 20));
    QVERIFY(!times.Time(1).isValid());
}

void TestFormats::MoneyIsExact()
{
    Money sum;
    for (int i = 0; i < 10; ++i)
        sum += Money::FromDouble(0.1);
    QCOMPARE(sum, Money::FromDouble(1));
    QCOMPARE((Money::FromDouble(1250.5) * 1.1).ToText(), u"1375.55"_s);
    QCOMPARE(Money::FromDouble(-200).ToText(), u"-200"_s);
    QCOMPARE((*Money::FromText(u"0.011") * 1.15).ToText(), u"0.0127"_s);
    QCOMPARE(Money::FromText(u"1,234.56785")->ToText(), u"1234.5679"_s);
    for (const QString &text : {u"12a"_s, u""_s, u"."_s, u"99999999999999999999"_s})
        QVERIFY2(!Money::FromText(text), qPrintable(text));
}

void TestFormats::HalfACentRoundsAwayFromZero()
{
    const QList<std::pair<QString, QString>> shown{
        {u"1234.5"_s, u"1,234.50"_s}, {u"12.075"_s, u"12.08"_s}, {u"12.0749"_s, u"12.07"_s}, {u"-1.005"_s, u"-1.01"_s},
        {u"0.995"_s, u"1.00"_s},      {u"-0.004"_s, u"0.00"_s},  {u"-0.05"_s, u"-0.05"_s}};
    for (const auto &[amount, text] : shown)
        QCOMPARE(Money::FromText(amount)->ToDisplay(), text);
}

void TestFormats::AnAmountNeverOverflows()
{
    const Money most = *Money::FromText(u"999999999999.99");
    QCOMPARE(most.ToDisplay(), u"999,999,999,999.99"_s);
    QVERIFY_THROWS_EXCEPTION(Refused, most * 2);
    QVERIFY_THROWS_EXCEPTION(Refused, Money::FromDouble(1e12));
    QVERIFY_THROWS_EXCEPTION(Refused, Money::FromDouble(qQNaN()));
    QVERIFY(!Money::FromText(u"1000000000000"));
}

QTEST_MAIN(TestFormats)
#include "TestFormats.moc"
