#include "Hospital.h"
#include "Nurse.h"
#include "dialogs/frmReport.h"
#include "dialogs/frmReportDate.h"
#include "platform/Database.h"
#include "platform/Formats.h"

#include <QLineEdit>
#include <QTest>
#include <QVBoxLayout>

class TestReportDates : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void RangeEndsTodayAtTheLatest();
    void DayMonthOrYear();
    void TypedAsItIsWritten();
    void TypedAcrossNewYear();
    void TheLastDigitCanBeTakenBack();
    void ShowsWideDigitsWhole();
};

void TestReportDates::RangeEndsTodayAtTheLatest()
{
    Hospital hospital;
    const QDate today = hospital.Station().database.Now().date();
    WhenAsked<frmReport>([&](QWidget &dialog) {
        QVERIFY(QTest::qWaitForWindowActive(&dialog));
        QCOMPARE(dialog.windowTitle(), u"Census"_s);
        Type(dialog, u"dtpTo"_s, DateText(today.addDays(1)));
        Press(dialog, Qt::Key_Tab);
        QCOMPARE(TextOf(dialog, u"dtpTo"_s), DateText(today));
        Type(dialog, u"dtpTo"_s, u"12/31/2020"_s);
        ExpectMessage(u"Invalid dates."_s);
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
        Click(dialog, u"cmdCancel"_s);
    });
    QVERIFY(!AskReportDate(hospital.Station(), nullptr, DateEdit::Unit::Year));
}

void TestReportDates::TypedAsItIsWritten()
{
    for (const QString &keys : {u"02/15/2021\n08:30:05 PM"_s, u"02152021\n083005P"_s, u"2/15/2021\n8:30:5 P"_s}) {
        Hospital hospital;
        Window window(hospital.Station(), nullptr);
        auto *day = new DateEdit;
        auto *time = new TimeEdit;
        auto *layout = new QVBoxLayout(&window);
        layout->addWidget(day);
        layout->addWidget(time);
        day->setDate(QDate(2020, 12, 31));
        time->setTime(QTime(1, 1, 1));
        window.show();
        QVERIFY(QTest::qWaitForWindowActive(&window));
        TypeKeys(window, keys + u'\t');
        QCOMPARE(day->date(), QDate(2021, 2, 15));
        QCOMPARE(time->time(), QTime(20, 30, 5));
    }
}

void TestReportDates::TypedAcrossNewYear()
{
    const QDate first(2026, 12, 28), last(2027, 1, 3);
    for (const auto &[shown, keys, expected] : {std::tuple(last, u"12/30/2026"_s, QDate(2026, 12, 30)),
                                                {first, u"01022027"_s, QDate(2027, 1, 2)},
                                                {first, u"1/2/2027"_s, QDate(2027, 1, 2)},
                                                {first, u"01/02/27"_s, QDate(2027, 1, 2)},
                                                {first, u"02/01/2027"_s, last}}) {
        Hospital hospital;
        Window window(hospital.Station(), nullptr);
        auto *day = new DateEdit(&window);
        day->setDateRange(first, last);
        day->setDate(shown);
        window.show();
        QVERIFY(QTest::qWaitForWindowActive(&window));
        TypeKeys(window, keys + u'\t');
        QCOMPARE(day->date(), expected);
    }
}

void TestReportDates::TheLastDigitCanBeTakenBack()
{
    Hospital hospital;
    Window window(hospital.Station(), nullptr);
    auto *day = new DateEdit(&window);
    day->setMinimumDate(QDate(2026, 12, 26));
    day->setDate(day->minimumDate());
    window.show();
    QVERIFY(QTest::qWaitForWindowActive(&window));
    TypeKeys(window, u"01/08/2028"_s);
    QTest::keyClick(day, Qt::Key_Backspace);
    TypeKeys(window, u"7\t"_s);
    QCOMPARE(day->date(), QDate(2027, 1, 8));
}

void TestReportDates::ShowsWideDigitsWhole()
{
    Hospital hospital;
    Window window(hospital.Station(), nullptr);
    auto *day = new DateEdit;
    auto *time = new TimeEdit;
    auto *layout = new QHBoxLayout(&window);
    layout->addWidget(day);
    layout->addWidget(time);
    layout->addStretch();
    window.show();
    day->setDate(QDate(2030, 4, 4));
    time->setTime(QTime(4, 44, 44));
    for (const QWidget *box : QWidgetList{day, time}) {
        auto *line = box->findChild<QLineEdit *>();
        line->end(false);
        line->grab();    // it scrolls when it is painted
        QCOMPARE(line->cursorPositionAt({3, line->height() / 2}), 0);
        QCOMPARE_GE(line->width(), line->fontMetrics().horizontalAdvance(line->text()) + 5);
    }
}

QTEST_MAIN(TestReportDates)
#include "TestReportDates.moc"
