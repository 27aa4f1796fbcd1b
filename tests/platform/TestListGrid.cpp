#include "Nurse.h"

#include <QScrollBar>
#include <QSignalSpy>
#include <QTest>
#include <QThread>

class TestListGrid : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }

    void AnUnreadListIsNotAnEmptyOne();
    void OnlyTheNursePicks();
    void KeepsItsRowByTheKey();
    void TheMouseNeverScrolls();
    void ShowsValuesByTheirType();
    void OnlyTheNamedColumnGivesWay();
    void SettlesAtEverySize();
    void NoPartOfANumberIsShown();
    void NoLetterIsCutAtTheEdge();
    void ADateAtTheEdgeIsWhole();
    void TypingFindsARow();
    void AWholeCodeComesFirst();
    void ASlowServerEndsNoName();
    void APauseTakesNoOtherRow();
    void AMissLeavesNoRow();
    void LettersFindNamesAlone();
    void DigitsFindNoQuantityNorDate();
    void APickOutlastsAPush();
    void OpensTheRowUnderARestingPointer();
    void OpensNothingThatHasMovedUnderThePointer();
    void ActsOnNoClickMadeDuringARead();
    void OpensTheRowToWhichThePointerHasMovedDuringARead();
    void ReadsNoRowThatIsGone();
    void TicksByBoxAndSpace();
    void OnlyTheListWithTheKeysIsStrong();
};

namespace {

enum Column { Code, Name };

const QString name = u"list"_s;

struct Shown {
    Shown()
    {
        list.setObjectName(name);
        list.resize(400, 200);
        window.resize(400, 420);
        list.SetColumns({{Code, u"Code"_s}, {Name, u"Name"_s, ColumnStyle::Rest}});
        Press(window, Qt::Key_Shift);
        list.setFocus();
    }

    void Load(const QStringList &names)
    {
        list.Load([&] { return names; }, [](const QString &each) { return QVariantList{each.size(), each}; });
        QCoreApplication::processEvents();
    }

    QPoint PointIn(int row, int x) const
    {
        return list.viewport()->mapTo(&window, QPoint(x, list.rowViewportPosition(row) + 1));
    }

    QWidget window;
    ListGrid list{&window};
};

const QStringList exams{u"CBC"_s, u"CHEST AP"_s, u"CHEST PA"_s, u"SODIUM"_s};

}

void TestListGrid::AnUnreadListIsNotAnEmptyOne()
{
    Shown shown;
    shown.list.SetEmptyText(u"No panic values"_s);
    QVERIFY(shown.list.EmptyText().contains(u"could not be read"));
    shown.Load(exams);

    QSignalSpy changed(&shown.list, &ListGrid::CurrentChanged);
    QVERIFY_THROWS_EXCEPTION(std::runtime_error, shown.list.Load([]() -> Result { throw std::runtime_error("gone"); }));
    QCOMPARE(shown.list.Count(), 0);
    QVERIFY(shown.list.EmptyText().contains(u"could not be read"));
    QCOMPARE(changed, QList<QVariantList>{{-1}});

    shown.Load({});
    QCOMPARE(shown.list.EmptyText(), u"No panic values"_s);
}

void TestListGrid::OnlyTheNursePicks()
{
    Shown shown;
    QVERIFY(QTest::qWaitForWindowActive(&shown.window));
    QSignalSpy picked(&shown.list, &ListGrid::Picked);
    QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
    shown.list.SetStartRow(ListGrid::StartRow::None);
    shown.Load(exams);
    shown.list.clearFocus();
    shown.list.setFocus(Qt::TabFocusReason);
    Press(shown.window, Qt::Key_Return);
    QVERIFY(!shown.list.Selected() && chosen.isEmpty());

    Press(shown.window, Qt::Key_Down);
    ClickRow(shown.window, name, 2);
    ClickRow(shown.window, name, 2);
    shown.list.SetCurrentRow(1);
    shown.Load(exams);
    QCOMPARE(picked, (QList<QVariantList>{{0}, {2}, {2}}));
    QCOMPARE(shown.list.CurrentRow(), -1);

    Choose(shown.window, name, 3);
    QCOMPARE(chosen, QList<QVariantList>{{3}});
}

void TestListGrid::KeepsItsRowByTheKey()
{
    Shown shown;
    shown.list.SetKey(Name);
    shown.Load(exams);
    ClickRow(shown.window, name, 3);
    shown.Load({u"POTASSIUM"_s, u"SODIUM"_s, u"UREA"_s});
    QCOMPARE(shown.list.Item<QString>(shown.list.CurrentRow()), u"SODIUM"_s);
    for (int load = 0; load < 2; ++load) {    // the row has gone: a second press means no other one
        shown.Load({u"POTASSIUM"_s, u"UREA"_s});
        QCOMPARE(shown.list.CurrentRow(), -1);
    }
    shown.list.SetCurrentRow(-1);    // a new search
    shown.Load(exams);
    QCOMPARE(shown.list.CurrentRow(), 0);
}

void TestListGrid::TheMouseNeverScrolls()
{
    Shown shown;
    shown.list.SetColumns({{Code, u"Code"_s}, {Name, u"Name"_s}});
    shown.list.FollowMouse([] { return true; });
    shown.Load(QStringList(30, QString(90, u'W')));
    shown.list.horizontalScrollBar()->setValue(120);
    shown.list.verticalScrollBar()->setValue(7);

    const int cut = shown.list.rowAt(shown.list.viewport()->height() - 1);
    const QPoint point = shown.PointIn(cut, 100);
    QTest::mouseMove(shown.window.windowHandle(), point);
    QTest::mouseClick(shown.window.windowHandle(), Qt::LeftButton, {}, point);
    QCOMPARE(shown.list.CurrentRow(), cut);
    QCOMPARE(shown.list.verticalScrollBar()->value(), 7);

    Press(shown.window, Qt::Key_End);
    QCOMPARE(shown.list.rowAt(shown.list.viewport()->height() - 1), 29);
    QCOMPARE(shown.list.horizontalScrollBar()->value(), 120);
}

void TestListGrid::ShowsValuesByTheirType()
{
    const QDateTime midnight = QDate(2026, 3, 9).startOfDay();
    const std::tuple<QVariant, ColumnStyle, QString, Qt::AlignmentFlag> cases[] = {
        {QVariant::fromValue(Money::FromDouble(3200)), ColumnStyle::Plain, u"3,200.00"_s, Qt::AlignRight},
        {1250.5, ColumnStyle::Amount, u"1,250.50"_s, Qt::AlignRight},
        {2.5, ColumnStyle::Plain, u"2.5"_s, Qt::AlignRight},
        {u"007 "_s, ColumnStyle::Plain, u"007"_s, Qt::AlignLeft},
        {midnight, ColumnStyle::Plain, u"03/09/2026 12:00:00 AM"_s, Qt::AlignLeft},
        {midnight, ColumnStyle::Day, u"03/09/2026"_s, Qt::AlignLeft},
        {QVariant(), ColumnStyle::Amount, QString(), Qt::AlignRight},
    };
    for (const auto &[value, style, text, alignment] : cases) {
        ListGrid list;
        list.SetColumns({{Code, {}, style}});
        const Result rows({u"Given"_s}, {{value}});
        list.Load([&] { return rows; });
        QCOMPARE(list.Text(0, Code), text);
        QVERIFY2(list.model()->index(0, 0).data(Qt::TextAlignmentRole).toInt() & alignment, qPrintable(text));
        QCOMPARE(list.model()->headerData(0, Qt::Horizontal), u"Given"_s);
    }
}

void TestListGrid::OnlyTheNamedColumnGivesWay()
{
    const QString code = u"WWW-2026-000417"_s;
    const Result rows({u"Code"_s, u"Name"_s}, {{u"1"_s, u"Short"_s}, {code, u"Turn every two hours. "_s.repeated(6)}});
    for (const ColumnStyle style : {ColumnStyle::Rest, ColumnStyle::Wrapped}) {
        Shown shown;
        shown.list.SetColumns({{Code}, {Name, {}, style}});
        shown.list.Load([&] { return rows; });
        QCoreApplication::processEvents();
        QVERIFY(shown.list.columnWidth(Code) > shown.list.fontMetrics().horizontalAdvance(code) + 10);
        QCOMPARE(shown.list.columnWidth(Code) + shown.list.columnWidth(Name), shown.list.viewport()->width());
        QCOMPARE(shown.list.rowHeight(1) > 2 * shown.list.rowHeight(0), style == ColumnStyle::Wrapped);
    }
}

// Wrapped columns that take turns: narrower ones make the list longer, its bar makes them scroll and grow wide again
void TestListGrid::SettlesAtEverySize()
{
    const QString exam = u"SERUM PROTEIN ELECTROPHORESIS WITH IMMUNOFIXATION"_s;
    const QString remark = u"PATIENT WAS TOLD TO FAST FROM MIDNIGHT UNTIL THE BLOOD IS OUT"_s;
    const QList<QVariantList> rows(4, {u"A100001N"_s, exam, u"Paid"_s, u"12/26/2026 08:15:00 AM"_s, remark});
    Shown shown;
    shown.list.SetColumns({{0}, {1, {}, ColumnStyle::Wrapped}, {2}, {3}, {4, {}, ColumnStyle::Wrapped}});
    shown.list.Load([&] { return Result({u"No"_s, u"Exam"_s, u"Status"_s, u"Moment"_s, u"Remarks"_s}, rows); });

    struct : QObject {
        bool eventFilter(QObject *, QEvent *event) override
        {
            turns += event->type() == QEvent::Resize;
            return false;
        }
        int turns = 0;
    } counter;
    shown.list.viewport()->installEventFilter(&counter);
    for (int height = 90; height < 240; height += 10) {
        for (int width = 500; width < 1100; width += 7) {
            shown.list.resize(width, height);
            counter.turns = 0;
            QTest::qWait(0);
            QTest::qWait(0);
            counter.turns = 0;
            QTest::qWait(1);
            QVERIFY2(counter.turns == 0, qPrintable(u"%1 x %2"_s.arg(width).arg(height)));
        }
    }
}

void TestListGrid::NoPartOfANumberIsShown()
{
    Shown shown;
    shown.list.SetColumns({{0}, {1}, {2}});
    const auto picture = [&](const QVariant &value, int scrolled) {
        const Result row({u"Examination"_s, u"Result"_s, u"Name"_s}, {{value, value, QString(90, u'x')}});
        shown.list.Load([&] { return row; });
        QCoreApplication::processEvents();
        shown.list.horizontalScrollBar()->setValue(scrolled);
        return shown.list.viewport()->grab({0, 0, shown.list.columnWidth(0) - scrolled, 20}).toImage();
    };
    QVERIFY(picture(247, 0) != picture(238, 0));
    QVERIFY(picture(247, shown.list.columnWidth(0) - 24) == picture(238, shown.list.columnWidth(0) - 24));
    QVERIFY(picture(u"247"_s, 14) != picture(u"238"_s, 14));    // there is room for the whole number
    QVERIFY(picture(u"12/28/2026 10:15 PM"_s, 50) != picture(u"12/29/2026 10:15 PM"_s, 50));
}

void TestListGrid::NoLetterIsCutAtTheEdge()
{
    const QString words = u"WHITE CELLS "_s.repeated(12);
    Shown shown;
    shown.list.SetStartRow(ListGrid::StartRow::None);    // a current row has lines of its own
    shown.list.SetColumns({{0, u"Exam"_s}, {1, u"Remarks"_s, ColumnStyle::Wrapped}});
    shown.list.Load([&] { return Result({u"Exam"_s, u"Remarks"_s}, {{words.left(40), words}}); });
    QCoreApplication::processEvents();
    for (int scrolled = 0; scrolled < shown.list.horizontalScrollBar()->maximum(); scrolled += 3) {
        shown.list.horizontalScrollBar()->setValue(scrolled);
        const QImage picture = shown.list.viewport()->grab().toImage();
        for (int y = 0; y < picture.height(); ++y)
            QVERIFY(qGray(picture.pixel(picture.width() - 1, y)) > 180);
    }
}

void TestListGrid::ADateAtTheEdgeIsWhole()
{
    Shown shown;
    shown.list.SetColumns({{0, {}, ColumnStyle::Wrapped}, {1}, {2}});
    shown.list.Load([] {
        return Result({u"Order"_s, u"Ordered"_s, u"Doctor"_s},
                      {{u"Turn every two hours. "_s.repeated(6), u"12/28/2026 10:15 PM"_s, QString(90, u'x')}});
    });
    QCoreApplication::processEvents();
    QVERIFY(shown.list.horizontalScrollBar()->maximum() > 0);
    QCOMPARE_LE(shown.list.columnViewportPosition(2), shown.list.viewport()->width());
}

void TestListGrid::TypingFindsARow()
{
    const std::tuple<QString, int, int> cases[]
        = {{u"s"_s, 3, 0},   {u"cb"_s, 0, 0},   {u"chest p"_s, 2, 0}, {u"cc"_s, 2, 0},   {u"6\n"_s, 3, 1},
           {u"x "_s, -1, 0}, {u"x  "_s, -1, 0}, {u"so "_s, 3, 0},     {u"so  "_s, 3, 1}, {u"so \n"_s, 3, 1}};
    for (const auto &[keys, row, times] : cases) {
        Shown shown;
        shown.list.SetChosenByClick();
        shown.Load(exams);
        QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
        TypeKeys(shown.window, keys);
        QVERIFY2(shown.list.CurrentRow() == row && chosen.size() == times, qPrintable(keys));
    }
}

void TestListGrid::AWholeCodeComesFirst()
{
    Shown shown;
    shown.list.SetColumns({{0, u"Name"_s}, {1, u"Code"_s}, {2, u"Sex"_s}});
    shown.list.Load([] {
        return Result({u"Name"_s, u"Code"_s, u"Sex"_s},
                      {{u"CREATINE KINASE"_s, u"CK"_s, u"F"_s},
                       {u"CREATININE"_s, u"CREA"_s, u"M"_s},
                       {u"KUB"_s, u"KUB"_s, u"F"_s},
                       {u"POTASSIUM"_s, u"K"_s, u"F"_s},
                       {u"MUÑOZ TEST"_s, u"7"_s, u"F"_s},
                       {u"CARIÑO TEST"_s, u"8"_s, u"F"_s},
                       {u"TANGCO, LUZ"_s, u"9"_s, u"F"_s},
                       {u"TAN, ANA"_s, u"10"_s, u"F"_s}});
    });
    const std::pair<QString, int> cases[]
        = {{u"cre"_s, 0},    {u"crea"_s, 1}, {u"creatine"_s, 0}, {u"k"_s, 3},       {u"kk"_s, 2},
           {u"ku"_s, 2},     {u"7"_s, 4},    {u"m"_s, 4},        {u"munoz t"_s, 4}, {u"carino"_s, 5},
           {u"CARIÑO"_s, 5}, {u"t"_s, 6},    {u"tan"_s, 7},      {u"tang"_s, 6},    {u"tan, a"_s, 7}};
    for (const auto &[keys, row] : cases) {
        Press(shown.window, Qt::Key_End);    // ends what was typed before
        TypeKeys(shown.window, keys);
        QVERIFY2(shown.list.CurrentRow() == row, qPrintable(keys));
    }
}

void TestListGrid::ASlowServerEndsNoName()
{
    Shown shown;
    shown.Load(exams);
    const auto type = [&](Qt::Key key, quint64 moment) {
        QKeyEvent press(QEvent::KeyPress, key, {}, key == Qt::Key_Shift ? QString() : QChar(key));
        press.setTimestamp(moment);
        QCoreApplication::sendEvent(&shown.list, &press);
    };
    type(Qt::Key_C, 1000);
    QThread::msleep(1250);
    type(Qt::Key_H, 1150);
    QCOMPARE(shown.list.CurrentRow(), 1);
    QThread::msleep(1250);
    type(Qt::Key_Shift, 5000);
    type(Qt::Key_S, 5080);    // begins a new one
    QCOMPARE(shown.list.CurrentRow(), 3);
}

// She looks for a key, and nobody knows whether what follows is the rest of the name or another one
void TestListGrid::APauseTakesNoOtherRow()
{
    struct Case {
        QString before, behind;    // < is Backspace, and v the Down key
        int row = -1;              // taken by the last key; -1 where she is told that it may be several
        QByteArray property = {};
        bool leaves = false;    // the list, and comes back
        QString first = {};     // with a pause before the others
        Shown shown = {};
    };
    Case cases[] = {
        {u"p"_s, u"t\n"_s},
        {u"p"_s, u"t  "_s},
        {u"p"_s, u"t "_s, -1, "ticksByBlank"},
        {u"p"_s, u"t\t"_s, -1, "tabTakes"},
        {u"lac"_s, u"son\n"_s},
        {.before = u"lac"_s, .behind = u"s\n"_s, .first = u"thyroid"_s},
        {u"th"_s, u"<r\n"_s, 5},    // a corrected letter, and no R
        {u"p"_s, u"thy\n"_s, 4},    // no name goes on so
        {u"p"_s, u"tv\n"_s, 5},
        {u"p"_s, u"tt\n"_s, 5},    // to the next with a T
        {u"l"_s, u"l\n"_s, 0},
        {u"lac"_s, u"lac\n"_s, 0},
        {u"ty"_s, u" ong\n"_s, 6},          // and not ONG
        {u"p"_s, u"t\n"_s, 4, {}, true},    // in the last window, which has the focus
    };
    for (Case &each : cases) {
        if (each.behind[0] != u' ')
            each.shown.list.SetChosenByClick();
        each.shown.list.setProperty(each.property, true);
        each.shown.Load(
            {u"LACSON"_s, u"LLANES"_s, u"PT"_s, u"SONGCO"_s, u"THYROID"_s, u"TROPONIN"_s, u"TY ONG"_s, u"ONG"_s});
        TypeKeys(each.shown.window, each.first);
    }
    QTest::qWait(1300);
    for (Case &each : cases) {
        TypeKeys(each.shown.window, each.before);
        if (each.leaves) {
            each.shown.list.clearFocus();
            each.shown.list.setFocus();
        }
    }
    QTest::qWait(1300);
    for (Case &each : cases) {
        const QSignalSpy chosen(&each.shown.list, &ListGrid::Chosen);
        if (each.row < 0)
            ExpectMessage(u"\"%1\" may be a name, or the rest of \"%2\""_s.arg(each.behind.trimmed(), each.before));
        for (const QChar key : each.behind) {
            if (key == u'v' || key == u'<')
                Press(each.shown.window, key == u'v' ? Qt::Key_Down : Qt::Key_Backspace);
            else
                TypeKeys(each.shown.window, key);
        }
        const auto expected = each.row < 0 ? QList<QVariantList>() : QList<QVariantList>{{each.row}};
        QVERIFY2(chosen == expected, qPrintable(each.before + u' ' + each.behind));
        QCOMPARE(each.shown.list.CurrentRow(), each.row);    // for the window's buttons
    }
}

// Or the next Enter, button or box would mean the row that was current before
void TestListGrid::AMissLeavesNoRow()
{
    Shown shown;
    shown.Load(exams);
    QSignalSpy picked(&shown.list, &ListGrid::Picked), chosen(&shown.list, &ListGrid::Chosen);
    ExpectMessage(u"Nothing in this list begins with \"sodx\""_s);
    TypeKeys(shown.window, u"sodx\n\n"_s);
    QCOMPARE(picked, (QList<QVariantList>{{3}, {3}, {3}, {-1}}));
    ExpectMessage(u"Nothing in this list begins with \"x\""_s);
    TypeKeys(shown.window, u"x\t"_s);
    shown.Load(exams);
    QVERIFY(!shown.list.Selected() && chosen.isEmpty());

    Press(shown.window, Qt::Key_Home);    // begins anew
    TypeKeys(shown.window, u"chesx"_s);
    Press(shown.window, Qt::Key_Backspace);
    TypeKeys(shown.window, u"t p\n"_s);
    QCOMPARE(chosen, QList<QVariantList>{{2}});
}

void TestListGrid::LettersFindNamesAlone()
{
    Shown shown;
    shown.list.SetColumns({{0}, {1}, {2}, {3}, {4}});
    shown.list.SetNameColumn(1, 0);
    shown.list.Load([] {
        return Result({u"No"_s, u"Last"_s, u"First"_s, u"Middle"_s, u"Room"_s},
                      {{u"2601"_s, u"JOCSON"_s, u"ANA"_s, u"SANTOS"_s, u"301"_s},
                       {u"27"_s, u"OCAMPO"_s, u"JOSE"_s, u"REYES"_s, u"260"_s},
                       {u"28"_s, u"OCAMPO"_s, u"PILAR"_s, u"CRUZ"_s, u"260"_s},
                       {u"28"_s, u"OCAMPO"_s, u"PILAR"_s, u"CRUZ"_s, u"302"_s},
                       {u"29"_s, u"OCA"_s, u"PILAR"_s, u"CRUZ"_s, u"303"_s},
                       {u"30"_s, u"OCAMPO"_s, u"JUAN"_s, u"CRUZ"_s, u"304"_s},
                       {u"31"_s, u"OCAMPO"_s, u"JUANITO"_s, u"CRUZ"_s, u"P05"_s},
                       {u"32"_s, u"O'GO"_s, u"PAZ"_s, u"REYES"_s, u"306"_s},
                       {u"33"_s, u"O'GO"_s, u"PAZ"_s, u"PEÑA"_s, u"307"_s}});
    });
    const QString none = u"Nothing in this list begins"_s, several = u"Several rows match"_s;
    const std::tuple<QString, int, QString> cases[] = {
        {u"o"_s, 1, {}},        {u"olaguer"_s, -1, none},    {u"santos"_s, -1, none},      {u"27"_s, 1, {}},
        {u"28"_s, 2, {}},       {u"260"_s, -1, several},     {u"ocampo"_s, -1, several},   {u"OCAMPO, "_s, -1, several},
        {u"ocampo p"_s, 2, {}}, {u"ocampo, pilar"_s, 2, {}}, {u"ocampo pilar"_s, 2, {}},   {u"oca"_s, 4, {}},
        {u"oca p"_s, 4, {}},    {u"ocamp p"_s, -1, none},    {u"ocampo j"_s, -1, several}, {u"ocampo juan"_s, 5, {}},
        {u"oc"_s, -1, several}, {u"ogo paz"_s, -1, several}, {u"O'Go, Paz Peña"_s, 8, {}}, {u"OGO PAZ REYES"_s, 7, {}},
        {u"p05"_s, 6, {}}};
    for (const auto &[keys, row, message] : cases) {
        Press(shown.window, Qt::Key_Home);    // ends what was typed before
        QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
        if (row < 0)
            ExpectMessage(message + u" "_s);
        TypeKeys(shown.window, keys + u'\n');
        QVERIFY2(chosen == (row < 0 ? QList<QVariantList>() : QList<QVariantList>{{row}}), qPrintable(keys));
    }
    QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
    TypeKeys(shown.window, u"jocson\njocson\nocampo"_s);    // the same patient again
    QVERIFY(!shown.list.Selected());                        // for the window's buttons
    Press(shown.window, Qt::Key_Down);
    TypeKeys(shown.window, u"\nocampo "_s);
    QTest::qWait(1300);    // she looks for the first name
    TypeKeys(shown.window, u"p\n"_s);
    QCOMPARE(chosen, (QList<QVariantList>{{0}, {0}, {1}, {2}}));
}

void TestListGrid::DigitsFindNoQuantityNorDate()
{
    Shown shown;
    shown.list.SetColumns({{0}, {1, {}, ColumnStyle::Number}, {2, {}, ColumnStyle::Amount}, {3}, {4}});
    const QDateTime christmas = QDate(2026, 12, 25).startOfDay();
    shown.list.Load([&] {
        return Result({u"Given"_s, u"Issued"_s, u"Price"_s, u"Admitted"_s, u"Room"_s},
                      {{2., u"2"_s, u"2"_s, christmas.addMonths(1), u"307"_s},
                       {1., u"1"_s, u"1.50"_s, christmas, u"308"_s},
                       {2., u"2"_s, u"2"_s, christmas.addMonths(1), u"101"_s}});
    });
    TypeKeys(shown.window, u"1"_s);
    QCOMPARE(shown.list.CurrentRow(), 2);
}

// The arrow keys stand on one patient while the pointer rests on another
void TestListGrid::APickOutlastsAPush()
{
    Shown shown;
    shown.list.FollowMouse([] { return true; });
    shown.Load(exams);
    QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
    const QPoint point = shown.PointIn(2, 100);
    const auto moveTo = [&](const QPoint &place) {
        QCursor::setPos(shown.window.mapToGlobal(place));
        QCoreApplication::processEvents();
    };
    moveTo(point);
    QCOMPARE(shown.list.CurrentRow(), 2);
    for (const Qt::Key key : {Qt::Key_Home, Qt::Key_C}) {
        Press(shown.window, key);
        moveTo(point + QPoint(1, 1));
        moveTo(point);
        QCOMPARE(shown.list.CurrentRow(), key == Qt::Key_Home ? 0 : 1);
    }
    QTest::mouseDClick(shown.window.windowHandle(), Qt::LeftButton, {}, point);
    QCOMPARE(chosen, QList<QVariantList>{{2}});

    moveTo(shown.PointIn(3, 100));
    QCOMPARE(shown.list.CurrentRow(), 3);

    ClickRow(shown.window, name, 1);
    moveTo(shown.PointIn(2, 100));
    QCOMPARE(shown.list.CurrentRow(), 1);
    Press(shown.window, Qt::Key_Home);
    QTest::qWait(1300);    // until another letter would begin a new name
    moveTo(shown.PointIn(3, 100) + QPoint(60, 0));
    QCOMPARE(shown.list.CurrentRow(), 0);
    const QPointF inRow(100, shown.list.rowViewportPosition(2) + 1);
    QWheelEvent turn(inRow, QCursor::pos(), {}, {0, -120}, Qt::NoButton, {}, Qt::NoScrollPhase, false);
    QApplication::sendEvent(shown.list.viewport(), &turn);
    QCOMPARE(shown.list.CurrentRow(), 0);
}

// When a window over the list closes, the list is told that the pointer is there, but of no move
void TestListGrid::OpensTheRowUnderARestingPointer()
{
    Shown shown;
    shown.Load(exams);
    const QPoint point = shown.PointIn(1, 100), inList = shown.list.viewport()->mapFrom(&shown.window, point);
    QTest::mouseMove(shown.window.windowHandle(), point);
    shown.list.FollowMouse([] { return true; });    // from now on
    QEnterEvent enter(inList, point, shown.window.mapToGlobal(point));
    QCoreApplication::sendEvent(shown.list.viewport(), &enter);
    QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
    QTest::mouseDClick(shown.window.windowHandle(), Qt::LeftButton, {}, point);
    QCOMPARE(chosen, QList<QVariantList>{{1}});
}

// As when the rows are read anew, or something above the list grows, while the nurse's hand rests on the mouse
void TestListGrid::OpensNothingThatHasMovedUnderThePointer()
{
    Shown shown;
    shown.list.FollowMouse([] { return true; });
    shown.list.SetKey(Name);
    shown.Load(exams);
    QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
    const QPoint point = shown.PointIn(2, 100);
    QTest::mouseMove(shown.window.windowHandle(), point);
    QStringList more = exams;
    more.prepend(u"BLOOD TYPE"_s);
    shown.Load(more);
    QCOMPARE(shown.list.Item<QString>(shown.list.CurrentRow()), exams[2]);

    QTest::mouseDClick(shown.window.windowHandle(), Qt::LeftButton, {}, point);
    QVERIFY(chosen.isEmpty());
    QCOMPARE(shown.list.CurrentRow(), 2);    // now the nurse sees who is there
    QTest::mouseDClick(shown.window.windowHandle(), Qt::LeftButton, {}, point);
    QCOMPARE(chosen, QList<QVariantList>{{2}});
}

// The server is slow, and the nurse clicks on: her clicks come after the read, when other rows stand there
void TestListGrid::ActsOnNoClickMadeDuringARead()
{
    Shown shown;
    shown.list.FollowMouse([] { return true; });
    shown.list.SetKey(Name);
    shown.list.setContextMenuPolicy(Qt::CustomContextMenu);
    shown.Load(exams);
    const QSignalSpy picked(&shown.list, &ListGrid::Picked), chosen(&shown.list, &ListGrid::Chosen),
        menu(&shown.list, &QWidget::customContextMenuRequested);
    const QPoint point(100, shown.list.rowViewportPosition(2) + 1);
    const auto click = [&] {
        QWidget *rows = shown.list.viewport();
        const QPointF place = rows->mapToGlobal(point);
        for (const auto type : {QEvent::MouseMove, QEvent::MouseButtonPress, QEvent::MouseButtonRelease,
                                QEvent::MouseButtonDblClick, QEvent::MouseButtonRelease}) {
            const auto button = type == QEvent::MouseMove ? Qt::NoButton : Qt::LeftButton;
            const auto held = type == QEvent::MouseButtonRelease ? Qt::NoButton : button;
            QCoreApplication::postEvent(rows, new QMouseEvent(type, point, place, button, held, {}));
        }
        QCoreApplication::postEvent(rows, new QContextMenuEvent(QContextMenuEvent::Mouse, point, place.toPoint()));
    };
    shown.list.Load(
        [&] {
            click();
            QThread::msleep(60);
            return QStringList{u"BLOOD TYPE"_s} + exams;
        },
        [](const QString &each) {
            return QVariantList{each.size(), each};
        });
    QTest::qWait(1);
    QVERIFY(picked.isEmpty() && chosen.isEmpty() && menu.isEmpty());
    QTRY_VERIFY(shown.list.TakesClicks());

    click();
    QTest::qWait(1);
    QCOMPARE(chosen, QList<QVariantList>{{2}});
    QCOMPARE(menu.size(), 1);
}

// She moves on to the next patient while the list is read anew, and double-clicks without another move
void TestListGrid::OpensTheRowToWhichThePointerHasMovedDuringARead()
{
    Shown shown;
    shown.list.FollowMouse([] { return true; });
    shown.list.SetKey(Name);
    shown.Load(exams);
    const auto load = [&](const QStringList &names, int row) {
        shown.list.Load(
            [&] {
                QCursor::setPos(shown.window.mapToGlobal(shown.PointIn(row, 100)));
                QThread::msleep(60);
                return names;
            },
            [](const QString &each) {
                return QVariantList{each.size(), each};
            });
        QTRY_VERIFY(shown.list.TakesClicks());
        QTest::mouseDClick(shown.window.windowHandle(), Qt::LeftButton, {}, shown.PointIn(row, 100));
    };
    QCursor::setPos(shown.window.mapToGlobal(shown.PointIn(0, 100)));
    QTest::qWait(1);
    const QSignalSpy chosen(&shown.list, &ListGrid::Chosen);
    load(exams, 2);
    QCOMPARE(chosen, QList<QVariantList>{{2}});

    load(QStringList{u"BLOOD TYPE"_s} + exams, 1);    // where she saw another one
    QCOMPARE(chosen.size(), 1);

    // A read that fails, or is refused, leaves no deaf list behind
    QVERIFY_THROWS_EXCEPTION(std::runtime_error, shown.list.Load([]() -> Result {
        QThread::msleep(60);
        throw std::runtime_error("gone");
    }));
    QTRY_VERIFY(shown.list.TakesClicks());
}

void TestListGrid::ReadsNoRowThatIsGone()
{
    Shown shown;
    shown.Load(exams);
    QVERIFY_THROWS_EXCEPTION(std::exception, shown.list.Record(-1).Text(0));
    QVERIFY_THROWS_EXCEPTION(std::exception, shown.list.Item<QString>(-1));
}

void TestListGrid::TicksByBoxAndSpace()
{
    Shown shown;
    shown.list.SetTicks([](int) { return false; });
    shown.Load(exams);
    QSignalSpy toggled(&shown.list, &ListGrid::Toggled);
    QTest::mouseDClick(shown.window.windowHandle(), Qt::LeftButton, {}, shown.PointIn(1, 14));
    ClickRow(shown.window, name, 2);
    TypeKeys(shown.window, u"\n "_s);
    QWidget *rows = shown.list.viewport();
    const int edge = shown.list.rowViewportPosition(1);
    QTest::mousePress(rows, Qt::LeftButton, {}, {14, edge - 1});
    QTest::mouseRelease(rows, Qt::LeftButton, {}, {14, edge + 2});    // a hand that is not quite still
    QCOMPARE(toggled, (QList<QVariantList>{{1}, {2}, {0}}));
}

void TestListGrid::OnlyTheListWithTheKeysIsStrong()
{
    Shown shown;
    QVERIFY(QTest::qWaitForWindowActive(&shown.window));
    shown.Load(exams);
    const auto saturation = [&] { return shown.list.viewport()->grab().toImage().pixelColor(300, 8).saturation(); };
    const int withKeys = saturation();
    shown.list.clearFocus();
    QVERIFY(withKeys > 2 * saturation());
}

QTEST_MAIN(TestListGrid)
#include "TestListGrid.moc"
