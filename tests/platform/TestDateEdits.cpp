#include "Hospital.h"
#include "Nurse.h"
#include "platform/boxes/DateEdits.h"
#include "platform/text/Formats.h"
#include "window/Window.h"

#include <QCalendarWidget>
#include <QLineEdit>
#include <QPushButton>
#include <QSignalSpy>
#include <QTableView>
#include <QTest>
#include <QVBoxLayout>

namespace {

// A date, a time and a button that saves both
class Form : public Window
{
public:
    explicit Form(Station &station) : Window(station, nullptr)
    {
        auto *column = new QVBoxLayout(this);
        column->addWidget(&day);
        column->addWidget(&time);
        column->addWidget(&save);
        day.setDate({2026, 2, 3});
        time.setTime({19, 17, 42});
        save.setObjectName(u"save"_s);
        On(&save, &QPushButton::clicked, [this] { saved = QDateTime(day.date(), time.time()); });
        show();
    }

    DateEdit day;
    TimeEdit time;
    QPushButton save;
    QDateTime saved;
};

// How the nurse gets into a box
enum class Way {
    Tab,
    ClickOnFirstPart,
    ClickOnSecondPart,
    ClickBeforeMinutes,
    ClickOnSeconds,    // or on a year
    ClickOnHalf,
    ClickBehindMinutes,
    DragOverMinutes,
    DragOverDigit,
    DoubleClickOnColon,
    MarkAll
};

void Enter(MomentEdit &box, Way way)
{
    auto *line = box.findChild<QLineEdit *>();
    const auto behind = [&](const QString &before) {
        return QPoint(line->fontMetrics().horizontalAdvance(before) + 4, line->height() / 2);
    };
    const auto click = [&](const QString &before) { QTest::mouseClick(line, Qt::LeftButton, {}, behind(before)); };
    const auto drag = [&](int from, int to) {
        QTest::mousePress(line, Qt::LeftButton, {}, behind(line->text().left(from)));
        QTest::mouseMove(line, behind(line->text().left(to)));
        QTest::mouseRelease(line, Qt::LeftButton, {}, behind(line->text().left(to)));
    };
    if (way == Way::ClickOnFirstPart)
        click(u"0"_s);
    else if (way == Way::ClickOnSecondPart)
        click(u"00:0"_s);
    else if (way == Way::ClickBeforeMinutes)
        click(line->text().left(3));
    else if (way == Way::ClickOnHalf)
        click(line->text());
    else if (way == Way::ClickOnSeconds)
        click(u"00:00:0"_s);
    else if (way == Way::ClickBehindMinutes)
        click(line->text().left(6));    // and so easily behind their colon
    else if (way == Way::DragOverMinutes)
        drag(6, 3);
    else if (way == Way::DragOverDigit)
        drag(4, 5);
    else if (way == Way::DoubleClickOnColon)
        QTest::mouseDClick(line, Qt::LeftButton, {}, behind(line->text().left(2)));
    else
        box.setFocus(Qt::TabFocusReason);
    if (way == Way::DoubleClickOnColon)
        QTest::mouseRelease(line, Qt::LeftButton, {}, behind(line->text().left(2)));
    if (way == Way::MarkAll)
        QTest::keyClick(&box, Qt::Key_A, Qt::ControlModifier);
}

// The row's keys, into the time
void TypeAsFetched(Form &form)
{
    QFETCH(const Way, way);
    QFETCH(const QList<int>, keys);
    QVERIFY(QTest::qWaitForWindowActive(&form));
    Enter(form.time, way);
    for (const int key : keys)
        key == Qt::Key_Undo ? QTest::keyClick(&form.time, Qt::Key_Z, Qt::ControlModifier)
                            : QTest::keyClick(&form.time, Qt::Key(key));
}

}

class TestDateEdits : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void ReadsWhatIsTypedWhole_data();
    void ReadsWhatIsTypedWhole();
    void ChangesOnlyThePart_data();
    void ChangesOnlyThePart();
    void ALastDigitAloneIsRefused_data();
    void ALastDigitAloneIsRefused();
    void AYearTakesItsLastTwoDigits();
    void AnHourTakenBackLeavesTheProposedTime();
    void WhatIsPlannedLiesAheadAlsoWhereDigitsAreTakenBack();
    void KeepsTheNurseInARefusedBox();
    void ARefusedTextStaysUntilItIsCorrected();
    void RefusesWhatLiesOutsideTheLimits();
    void ShowsWideDigitsWhole();
    void TheShownDayCanBeChosenInTheCalendar();
    void ADateTypedInTheCalendarIsThatOfTheBox();

private:
    Hospital m_hospital;
};

void TestDateEdits::ReadsWhatIsTypedWhole_data()
{
    QTest::addColumn<bool>("isDate");
    QTest::addColumn<QString>("typed");
    QTest::addColumn<QString>("read");    // empty where it is refused
    const auto add = [](bool isDate, std::initializer_list<std::pair<const char16_t *, QString>> typings) {
        for (const auto &[typed, read] : typings) {
            const QString text = QString::fromUtf16(typed);
            QTest::addRow("%s", qPrintable(text)) << isDate << text << read;
        }
    };
    // Over 07:17:42 PM
    add(false,
        {{u"14:30", u"02:30:00 PM"_s},
         {u"1430", u"02:30:00 PM"_s},
         {u"2:30p", u"02:30:00 PM"_s},
         {u"20:00", u"08:00:00 PM"_s},
         {u"00:30", u"12:30:00 AM"_s},
         {u"0700", u"07:00:00 AM"_s},
         {u"12:00", u"12:00:00 PM"_s},
         {u"06:00", u"06:00:00 PM"_s},
         {u"830", u"08:30:00 PM"_s},
         {u"06:00 AM", u"06:00:00 AM"_s},
         {u"12:15 am", u"12:15:00 AM"_s},
         {u"8:30:5 P", u"08:30:05 PM"_s},
         {u"083005A", u"08:30:05 AM"_s},
         {u"2pm", u"02:00:00 PM"_s},
         {u"12nn", u"12:00:00 PM"_s},
         {u"12:15 MN", u"12:15:00 AM"_s},
         {u"0730H", u"07:30:00 AM"_s},
         {u"1330h", u"01:30:00 PM"_s},
         {u"11nn", {}},
         {u"25:00", {}},
         {u"14:60", {}},
         {u"14:30 AM", {}},
         {u"00:30 PM", {}},
         {u"2.30", {}},
         {u"noon", {}}});
    // Over 02/03/2026
    add(true,
        {{u"12/26/2026", u"12/26/2026"_s},
         {u"12262026", u"12/26/2026"_s},
         {u"1/2/2027", u"01/02/2027"_s},
         {u"01/02/27", u"01/02/2027"_s},
         {u"12/26", u"12/26/2025"_s},
         {u"0804", u"08/04/2026"_s},
         {u"02/30/2027", {}},
         {u"26/12/2026", {}},
         {u"12/26/202", {}},
         {u"tomorrow", {}}});
}

void TestDateEdits::ReadsWhatIsTypedWhole()
{
    QFETCH(const bool, isDate);
    QFETCH(const QString, typed);
    QFETCH(const QString, read);
    for (const Way way : {Way::Tab, Way::ClickOnFirstPart, Way::ClickOnSecondPart, Way::ClickOnSeconds, Way::MarkAll}) {
        Form form(m_hospital.Station());
        QVERIFY(QTest::qWaitForWindowActive(&form));
        Enter(isDate ? static_cast<MomentEdit &>(form.day) : form.time, way);
        TypeKeys(form, typed);
        if (read.isEmpty())
            ExpectMessage(u"\"%1\" is no "_s.arg(typed));
        Click(form, u"save"_s);
        const QString saved = isDate ? DateText(form.saved.date()) : TimeText(form.saved.time());
        QCOMPARE(saved, read);
    }
}

void TestDateEdits::ChangesOnlyThePart_data()
{
    QTest::addColumn<Way>("way");
    QTest::addColumn<QList<int>>("keys");
    QTest::addColumn<QString>("shown");
    QTest::addRow("hour") << Way::ClickOnFirstPart << QList<int>{Qt::Key_0, Qt::Key_8} << u"08:17:42 PM"_s;
    QTest::addRow("hour of the day") << Way::Tab << QList<int>{Qt::Key_1, Qt::Key_3} << u"01:17:42 PM"_s;
    QTest::addRow("minutes") << Way::ClickOnSecondPart << QList<int>{Qt::Key_3, Qt::Key_0} << u"07:30:42 PM"_s;
    QTest::addRow("minutes, at their edge")
        << Way::ClickBeforeMinutes << QList<int>{Qt::Key_3, Qt::Key_0} << u"07:30:42 PM"_s;
    QTest::addRow("Right") << Way::Tab << QList<int>{Qt::Key_0, Qt::Key_8, Qt::Key_Right, Qt::Key_3, Qt::Key_0}
                           << u"08:30:42 PM"_s;
    QTest::addRow("Left and Right") << Way::Tab << QList<int>{Qt::Key_Right, Qt::Key_5, Qt::Key_Left, Qt::Key_8}
                                    << u"08:05:42 PM"_s;
    QTest::addRow("colon") << Way::Tab << QList<int>{Qt::Key_Colon, Qt::Key_5} << u"07:05:42 PM"_s;
    QTest::addRow("an hour") << Way::ClickOnSeconds << QList<int>{Qt::Key_9} << u"09:00:00 PM"_s;
    QTest::addRow("Up") << Way::ClickOnSecondPart << QList<int>{Qt::Key_Up, Qt::Key_Up} << u"07:19:42 PM"_s;
    QTest::addRow("typed, then Down") << Way::Tab << QList<int>{Qt::Key_9, Qt::Key_Down} << u"08:17:42 PM"_s;
    QTest::addRow("taken back, and anew")
        << Way::ClickBehindMinutes << QList<int>{Qt::Key_Backspace, Qt::Key_Backspace, Qt::Key_1, Qt::Key_5}
        << u"07:15:42 PM"_s;
    QTest::addRow("taken back, and one digit")
        << Way::ClickBehindMinutes << QList<int>{Qt::Key_Backspace, Qt::Key_Backspace, Qt::Key_5} << u"07:05:42 PM"_s;
    QTest::addRow("half of the day, taken back")
        << Way::ClickOnHalf << QList<int>{Qt::Key_Backspace, Qt::Key_A, Qt::Key_M} << u"07:17:42 AM"_s;
    QTest::addRow("marked minutes") << Way::DragOverMinutes << QList<int>{Qt::Key_3, Qt::Key_0} << u"07:30:42 PM"_s;
    QTest::addRow("minutes, marked in part")
        << Way::DragOverDigit << QList<int>{Qt::Key_1, Qt::Key_5} << u"07:15:42 PM"_s;
    QTest::addRow("hour, marked at its colon")
        << Way::DoubleClickOnColon << QList<int>{Qt::Key_0, Qt::Key_8} << u"08:17:42 PM"_s;
    QTest::addRow("taken back") << Way::Tab
                                << QList<int>{Qt::Key_1, Qt::Key_5, Qt::Key_3, Qt::Key_0, Qt::Key_Undo, Qt::Key_Undo}
                                << u"07:17:42 PM"_s;
    QTest::addRow("half of the day") << Way::Tab << QList<int>{Qt::Key_A} << u"07:17:42 AM"_s;
}

void TestDateEdits::ChangesOnlyThePart()
{
    Form form(m_hospital.Station());
    TypeAsFetched(form);
    form.save.setFocus();
    QTEST(form.time.text(), "shown");
}

void TestDateEdits::ALastDigitAloneIsRefused_data()
{
    QTest::addColumn<Way>("way");
    QTest::addColumn<QList<int>>("keys");
    QTest::addRow("marked") << Way::DragOverDigit << QList<int>{Qt::Key_5};
    QTest::addRow("taken back") << Way::ClickBehindMinutes << QList<int>{Qt::Key_Backspace, Qt::Key_5};
}

void TestDateEdits::ALastDigitAloneIsRefused()
{
    Form form(m_hospital.Station());
    TypeAsFetched(form);
    // It may stand for 07:05 or 07:15
    ExpectMessage(u"\"5\" lacks a digit. Please enter everything again, like 07:17:42 PM."_s);
    Click(form, u"save"_s);
    QVERIFY(!form.saved.isValid());
    TypeKeys(form, u"0715p"_s);
    Click(form, u"save"_s);
    QCOMPARE(form.saved.time(), QTime(19, 15));
    form.day.setFocus();
    Enter(form.time, Way::Tab);
    TypeKeys(form, u"8"_s);
    Click(form, u"save"_s);
    QCOMPARE(form.saved.time(), QTime(20, 15));
}

void TestDateEdits::AYearTakesItsLastTwoDigits()
{
    Form form(m_hospital.Station());
    auto *line = form.day.findChild<QLineEdit *>();
    const int behindDay = line->fontMetrics().horizontalAdvance(u"02/03"_s) + 5;
    QTest::mouseClick(line, Qt::LeftButton, {}, {behindDay, line->height() / 2});
    TypeKeys(form, u"28"_s);
    QCOMPARE(form.day.date(), QDate(2026, 2, 28));    // and not 2028
    Enter(form.day, Way::ClickOnSeconds);
    Press(form, Qt::Key_Backspace);
    Press(form, Qt::Key_Backspace);
    TypeKeys(form, u"27"_s);
    QCOMPARE(form.day.date(), QDate(2027, 2, 28));
}

void TestDateEdits::AnHourTakenBackLeavesTheProposedTime()
{
    Form form(m_hospital.Station());
    form.time.Propose({19, 17, 42});
    Enter(form.time, Way::Tab);
    TypeKeys(form, u"08"_s);
    Press(form, Qt::Key_Z, Qt::ControlModifier);
    Click(form, u"save"_s);
    QCOMPARE(form.saved.time(), QTime(19, 17, 42));
}

void TestDateEdits::WhatIsPlannedLiesAheadAlsoWhereDigitsAreTakenBack()
{
    Form form(m_hospital.Station());
    form.day.PlanFrom({2026, 12, 28});
    form.day.setDate({2026, 12, 28});
    form.time.PlanFor(&form.day, [] { return QDateTime({2026, 12, 28}, {6, 45}); });
    form.time.Propose({7, 45});
    for (MomentEdit *box : std::initializer_list<MomentEdit *>{&form.day, &form.time}) {
        auto *line = box->findChild<QLineEdit *>();
        const int behindFirst = line->fontMetrics().horizontalAdvance(line->text().left(2)) + 2;
        QTest::mouseClick(line, Qt::LeftButton, {}, {behindFirst, line->height() / 2});
        Press(form, Qt::Key_Backspace);
        Press(form, Qt::Key_Backspace);
        TypeKeys(form, u"01"_s);
    }
    QCOMPARE(DateTimeText({form.day.date(), form.time.time()}), u"01/28/2027 01:00:00 PM"_s);

    form.time.setTime({7, 30});    // as it is stored
    form.save.setFocus();
    Enter(form.time, Way::ClickOnFirstPart);
    ExpectMessage(u"Is it 6:30 AM or PM?"_s);
    TypeKeys(form, u"6\n"_s);
    TypeKeys(form, u"630a\n"_s);
    QCOMPARE(form.time.time(), QTime(6, 30));
    Enter(form.time, Way::ClickOnFirstPart);
    TypeKeys(form, u"2\n"_s);
    QCOMPARE(form.time.time(), QTime(14, 30));
    form.time.setTime({18, 0});
    Enter(form.time, Way::ClickOnFirstPart);
    ExpectMessage(u"Is it 7:00 AM or PM?"_s);
    TypeKeys(form, u"7\n"_s);

    form.day.PlanFrom({2026, 1, 15});    // but a year that she types is the one that she means
    form.day.setDate({2026, 1, 15});
    Enter(form.day, Way::Tab);
    TypeKeys(form, u"12/15/2026"_s);
    QCOMPARE(form.day.date(), QDate(2026, 12, 15));
}

void TestDateEdits::KeepsTheNurseInARefusedBox()
{
    Form form(m_hospital.Station());
    QVERIFY(QTest::qWaitForWindowActive(&form));
    TypeKeys(form, u"02/30/2027"_s);
    ExpectMessage(u"\"02/30/2027\" is no date."_s);
    Press(form, Qt::Key_Return);
    QCOMPARE(form.focusWidget(), &form.day);
    QCOMPARE(form.day.findChild<QLineEdit *>()->selectedText(), u"02/30/2027"_s);
    TypeKeys(form, u"02282027\n1430\n"_s);
    QCOMPARE(DateTimeText({form.day.date(), form.time.time()}), u"02/28/2027 02:30:00 PM"_s);
}

void TestDateEdits::ARefusedTextStaysUntilItIsCorrected()
{
    Form form(m_hospital.Station());
    QVERIFY(QTest::qWaitForWindowActive(&form));
    Enter(form.time, Way::Tab);
    TypeKeys(form, u"25:00"_s);
    form.day.setFocus();
    form.time.hide();    // as when she looks at another page
    form.time.show();
    QCOMPARE(form.time.text(), u"25:00"_s);
    ExpectMessage(u"\"25:00\" is no time."_s);
    Click(form, u"save"_s);
    QVERIFY(!form.saved.isValid());
    Enter(form.time, Way::ClickOnSecondPart);
    TypeKeys(form, u"1430"_s);    // in place of it
    Click(form, u"save"_s);
    QCOMPARE(form.saved.time(), QTime(14, 30));
}

void TestDateEdits::RefusesWhatLiesOutsideTheLimits()
{
    const QDate first(2026, 12, 28), last(2027, 1, 3);
    for (const auto &[shown, typed, read] : {std::tuple(last, u"12/30/2026"_s, QDate(2026, 12, 30)),
                                             {first, u"01022027"_s, QDate(2027, 1, 2)},
                                             {first, u"01/08/2028<7"_s, QDate()},
                                             {first, u"01/02/2028<7"_s, QDate(2027, 1, 2)},
                                             {first, u"12/27/2026"_s, QDate()}}) {
        Form form(m_hospital.Station());
        form.day.setDateRange(first, last);
        form.day.setDate(shown);
        QVERIFY(QTest::qWaitForWindowActive(&form));
        for (const QChar key : typed) {
            if (key == u'<')
                Press(form, Qt::Key_Backspace);
            else
                TypeKeys(form, key);
        }
        if (!read.isValid())
            ExpectMessage(typed.startsWith(u'0') ? u"must not be later than 01/03/2027."_s
                                                 : u"must not be earlier than 12/28/2026."_s);
        Click(form, u"save"_s);
        QCOMPARE(form.saved.date(), read);
    }
}

void TestDateEdits::ShowsWideDigitsWhole()
{
    Form form(m_hospital.Station());
    form.layout()->setAlignment(Qt::AlignLeft);
    form.day.setDate({2030, 4, 4});
    form.time.setTime({4, 44, 44});
    for (const QWidget *box : QWidgetList{&form.day, &form.time}) {
        auto *line = box->findChild<QLineEdit *>();
        line->end(false);
        line->grab();    // it scrolls when it is painted
        QCOMPARE(line->cursorPositionAt({3, line->height() / 2}), 0);
        QCOMPARE_GE(line->width(), line->fontMetrics().horizontalAdvance(line->text()) + 5);
    }
}

void TestDateEdits::TheShownDayCanBeChosenInTheCalendar()
{
    Form form(m_hospital.Station());
    const QSignalSpy entered(&form.day, &MomentEdit::Entered);
    for (int times = 1; times <= 2; ++times) {
        QTest::mouseClick(&form.day, Qt::LeftButton, {}, {form.day.width() - 8, form.day.height() / 2});
        auto &days = *form.day.calendarWidget()->findChild<QTableView *>();
        QTRY_VERIFY(days.isVisible());
        QTest::mouseClick(days.viewport(), Qt::LeftButton, {}, days.visualRect(days.currentIndex()).center());
        QVERIFY(!days.isVisible());
        QCOMPARE(entered.count(), times);
    }
    QCOMPARE(form.day.date(), QDate(2026, 2, 3));
}

void TestDateEdits::ADateTypedInTheCalendarIsThatOfTheBox()
{
    Form form(m_hospital.Station());
    QTest::mouseClick(&form.day, Qt::LeftButton, {}, {form.day.width() - 8, form.day.height() / 2});
    auto &days = *form.day.calendarWidget()->findChild<QTableView *>();
    QTRY_VERIFY(days.isVisible());
    QTest::keyClick(&days, Qt::Key_0);
    QVERIFY(!days.isVisible());
    QTest::keyClicks(&form.day, u"1/18"_s);
    QCOMPARE(form.day.date(), QDate(2026, 1, 18));
}

QTEST_MAIN(TestDateEdits)
#include "TestDateEdits.moc"
