#include "Hospital.h"
#include "Nurse.h"
#include "dialogs/frmReport.h"
#include "dialogs/frmReportDate.h"
#include "platform/database/Database.h"
#include "platform/text/Formats.h"

#include <QTest>

class TestReportDates : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void RangeEndsTodayAtTheLatest();
    void AWholeMonthIsThatSoFar();
    void DayMonthOrYear();
};

void TestReportDates::RangeEndsTodayAtTheLatest()
{
    Hospital hospital;
    const QDate today = hospital.Station().database.Now().date();
    WhenAsked<frmReport>([&](QWidget &dialog) {
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        QCOMPARE(dialog.windowTitle(), u"Census"_s);
        Type(dialog, u"dtpTo"_s, DateText(today.addMonths(1)));
        ExpectMessage(u"The date must not be later than %1."_s.arg(DateText(today)));
        Click(dialog, u"cmdOption_0"_s);
        Type(dialog, u"dtpTo"_s, DateText(today));
        Type(dialog, u"dtpFrom"_s, DateText(today.addDays(1)));
        ExpectMessage(u"The date must not be later than %1."_s.arg(DateText(today)));
        Click(dialog, u"cmdOption_0"_s);
        Type(dialog, u"dtpFrom"_s, DateText(today));
        Type(dialog, u"dtpTo"_s, u"12/31/2020"_s);
        ExpectMessage(u"Invalid dates."_s);
        Click(dialog, u"cmdOption_0"_s);
        Type(dialog, u"dtpFrom"_s, u"10/01/1752"_s);    // which no datetime holds
        ExpectMessage(u"The date must not be earlier than 01/01/1753."_s);
        Click(dialog, u"cmdOption_0"_s);
        Type(dialog, u"dtpFrom"_s, u"12/30/2020"_s);
        TypeKeys(dialog, u"\n\n"_s);
    });
    const auto range = AskDateRange(hospital.Station(), nullptr, u"Census"_s);
    QVERIFY(range);
    QCOMPARE(range->from, QDate(2020, 12, 30));
    QCOMPARE(range->to, QDate(2020, 12, 31));

    WhenAsked<frmReport>([](QWidget &dialog) { Click(dialog, u"cmdOption_1"_s); });
    QVERIFY(!AskDateRange(hospital.Station(), nullptr));
}

void TestReportDates::AWholeMonthIsThatSoFar()
{
    Hospital hospital;
    hospital.SetClock({{2026, 12, 30}, {12, 5}});
    for (const QString &first : {u"12/01"_s, u"01/01"_s}) {
        WhenAsked<frmReport>([&](QWidget &dialog) {
            Type(dialog, u"dtpFrom"_s, first);
            Type(dialog, u"dtpTo"_s, u"12/31"_s);
            Click(dialog, u"cmdOption_0"_s);
        });
        const auto range = AskDateRange(hospital.Station(), nullptr);
        QVERIFY(range);
        QCOMPARE(DateText(range->from) + u' ' + DateText(range->to), first + u"/2026 12/30/2026"_s);
    }
}

void TestReportDates::DayMonthOrYear()
{
    Hospital hospital;
    const QDate today = hospital.Station().database.Now().date();
    WhenAsked<frmReportDate>([](QWidget &dialog) { Press(dialog, Qt::Key_Return); });
    QCOMPARE(AskReportDate(hospital.Station(), nullptr), today);

    WhenAsked<frmReportDate>([](QWidget &dialog) {
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        TypeKeys(dialog, u"03/2020"_s);
        Click(dialog, u"cmdOK"_s);
    });
    QCOMPARE(AskReportDate(hospital.Station(), nullptr, DateEdit::Unit::Month).value_or(QDate()),
             QDate(2020, 3, today.day()));

    WhenAsked<frmReportDate>([&](QWidget &dialog) {
        QCOMPARE(TextOf(dialog, u"dtpDate"_s), QString::number(today.year()));
        Type(dialog, u"dtpDate"_s, u"9999"_s);
        ExpectMessage(u"The date must not be later than %1."_s.arg(DateText(today)));
        Click(dialog, u"cmdOK"_s);
        Click(dialog, u"cmdCancel"_s);
    });
    QVERIFY(!AskReportDate(hospital.Station(), nullptr, DateEdit::Unit::Year));
}

QTEST_MAIN(TestReportDates)
#include "TestReportDates.moc"
