#include "Hospital.h"
#include "Nurse.h"
#include "dialogs/EntryLines.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"
#include "window/KeyFilters.h"
#include "window/Window.h"

#include <QApplication>
#include <QClipboard>
#include <QLabel>
#include <QMessageBox>
#include <QPushButton>
#include <QScrollBar>
#include <QTest>
#include <QVBoxLayout>

namespace {

struct Line {
    QString code, name;
    double quantity = 0;
    QString remarks;
};

enum Column { Number, Code, Name, Quantity, Remarks };

const QString grid = u"mshflexEntry"_s;

// A request as the ward's windows take one. Its catalogue has every code that begins with "A".
class frmSheet : public Window
{
    Q_OBJECT

public:
    explicit frmSheet(Station &station, int maxLines = 0) : Window(station, nullptr), lines(station)
    {
        auto *layout = new QVBoxLayout(this);
        auto *save = new QPushButton(u"&Save"_s);
        for (QWidget *part : std::initializer_list<QWidget *>{entry, hint, save})
            layout->addWidget(part);
        entry->setObjectName(grid);
        save->setObjectName(u"cmdSave"_s);
        resize(720, 300);
        IgnoreApostrophes(this);

        entry->SetHintLabel(hint);
        lines.ShowIn(entry,
                     {.columns = Columns(),
                      .isComplete = [](const Line &line) { return line.quantity > 0; },
                      .maxLines = maxLines});
        entry->setFocus();
        On(save, &QPushButton::clicked, [this] { Save(); });
    }

    EntryGrid *const entry = new EntryGrid;
    QLabel *const hint = new QLabel;
    EntryLines<Line> lines;
    QStringList saved;
    std::function<void()> duringLookup;

private:
    QList<EntryColumn<Line>> Columns()
    {
        const auto hasItem = [](const Line &line) { return !line.code.isEmpty(); };
        return {
            {.field = {.title = u"#"_s, .width = 2}},
            {.field = {.title = u"Code"_s, .width = 10, .hint = u"Type the code."_s, .isLookup = true},
             .text = &Line::code,
             .enter = std::bind_front(&frmSheet::EnterCode, this),
             .pick = [this](Line &line, const QString &) { return EnterCode(line, u"A99"_s); }},
            {.field = {.title = u"Item Description"_s, .width = 30, .stretches = true}, .text = &Line::name},
            {.field = {.title = u"Quantity"_s,
                       .width = 8,
                       .number = {{.length = 3}},
                       .hint = u"Type the quantity."_s,
                       .alignment = Qt::AlignRight},
             .text = [](const Line &line) { return line.quantity > 0 ? PlainNumber(line.quantity) : QString(); },
             .isOpen = hasItem,
             .enter = std::bind_front(&frmSheet::EnterQuantity, this)},
            {.field = {.title = u"Remarks"_s, .width = 20, .length = 10, .isValue = true},
             .text = &Line::remarks,
             .isOpen = hasItem,
             .enter =
                 [](Line &line, const QString &typed) {
                     line.remarks = typed;
                     return EntryResult::Accepted;
                 }},
        };
    }

    EntryResult EnterCode(Line &line, const QString &code)
    {
        line = {};
        if (const auto meanwhile = std::exchange(duringLookup, {}))
            meanwhile();
        if (!code.startsWith(u'A'))
            return EntryResult::Refused;
        if (lines.HasOther([&](const Line &other) { return other.code == code; })) {
            Tell(this, u"Already requested."_s);
            return EntryResult::Cleared;
        }
        line = {.code = code, .name = u"ITEM "_s + code, .quantity = 1, .remarks = {}};
        return EntryResult::Accepted;
    }

    EntryResult EnterQuantity(Line &line, const QString &typed)
    {
        line.quantity = ParseNumber(typed).value_or(0);
        if (line.quantity <= 0)
            throw Refused({u"Invalid quantity."_s});
        return EntryResult::Accepted;
    }

    void Save()
    {
        if (!entry->TakeOverTyped())
            return;
        saved.clear();
        for (const Line &line : lines.Complete())
            saved.append(u"%1 %2 %3"_s.arg(line.code, PlainNumber(line.quantity), line.remarks).trimmed());
    }
};

std::pair<int, int> Cursor(const frmSheet &sheet)
{
    return {sheet.entry->CurrentRow(), sheet.entry->CurrentColumn()};
}

std::pair<int, int> At(int row, Column column)
{
    return {row, column};
}

void Paste(QWidget &window, const QString &text)
{
    QApplication::clipboard()->setText(text);
    Press(window, Qt::Key_V, Qt::ControlModifier);
}

}

class TestEntryGrid : public QObject
{
    Q_OBJECT

private Q_SLOTS:
    void cleanup() { CheckExpectations(); }
    void TenLinesWithoutTheMouse();
    void RefusalsKeepOrClear();
    void WhatDoesNotFitIsRefusedWhole();
    void LeavingACellTakesOverWhatWasTyped();
    void WhatIsTypedAtALockedCellBeginsALine();
    void ACodeIsLookedUpOrTakenBack();
    void LeftAndRightMoveThroughWhatWasTyped();
    void AClickLeavesANumberMarked();
    void EnterIsOneWithShiftToo();
    void SaveTakesOverAllButACode();
    void KeysDuringALookup();
    void BehindACorrectedLineTheNextOneIsNew();
    void TabGoesOnAsEnterDoes();
    void RemovingAndTheLimit();
    void ANameIsReadWholeInANarrowWindow();
};

void TestEntryGrid::TenLinesWithoutTheMouse()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    QStringList expected;
    for (int i = 1; i <= 10; ++i) {
        QCOMPARE(sheet.hint->text(), u"Type the code."_s);
        TypeKeys(sheet, u"a%1\n%1.5\nnote %1\n"_s.arg(i).replace(u"10.5"_s, u"10"_s));
        expected.append(u"A%1 %1.5 NOTE %1"_s.arg(i).replace(u"10.5"_s, u"10"_s));
    }
    QCOMPARE(Cursor(sheet), At(10, Code));
    QCOMPARE(sheet.entry->Text(9, Name), u"ITEM A10"_s);

    // The box lies over its cell, in sight, and goes with it when the list scrolls
    const QWidget *box = Find(sheet, u"txtEntry"_s);
    QVERIFY(sheet.entry->viewport()->rect().contains(box->geometry()));
    sheet.entry->verticalScrollBar()->setValue(0);
    QCOMPARE(box->pos(), sheet.entry->visualRect(sheet.entry->currentIndex()).topLeft());

    TypeKeys(sheet, u"\t\n"_s);
    QCOMPARE(sheet.saved, expected);
}

void TestEntryGrid::RefusalsKeepOrClear()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"x1\n"_s);
    QCOMPARE(sheet.entry->Typed(), u"X1"_s);
    QCOMPARE(Cursor(sheet), At(0, Code));

    ExpectMessage(u"Invalid quantity."_s);
    TypeKeys(sheet, u"a1\n0\n"_s);
    QCOMPARE(sheet.entry->Typed(), u"0"_s);
    QCOMPARE(sheet.lines.Current().quantity, 1);    // a check that throws has changed nothing

    ExpectMessage(u"Already requested."_s);
    TypeKeys(sheet, u"2\n\na1\n"_s);
    QCOMPARE(sheet.entry->Typed(), QString());
    QCOMPARE(Cursor(sheet), At(1, Code));

    Click(sheet, u"cmdEntry"_s);
    QCOMPARE(Cursor(sheet), At(1, Quantity));
    // It comes under the pointer with the first press, and takes no second one
    const QPoint edge = sheet.entry->visualRect(sheet.entry->model()->index(0, Code)).bottomRight() - QPoint(6, 6);
    QTest::mouseDClick(sheet.windowHandle(), Qt::LeftButton, {}, sheet.entry->viewport()->mapTo(&sheet, edge));
    QCOMPARE(Cursor(sheet), At(0, Code));
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList({u"A1 2"_s, u"A99 1"_s}));
}

void TestEntryGrid::WhatDoesNotFitIsRefusedWhole()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"a1234567890\n"_s);    // what is looked up may be of any length
    for (const QString &text : {u"2x3"_s, u"1000"_s, u"1,5"_s, u"5'6"_s}) {
        ExpectMessage(text.toUpper() + u" cannot be taken."_s);
        TypeKeys(sheet, text + u'\n');
        QCOMPARE(sheet.entry->Typed(), text.toUpper());
        ExpectMessage(u" cannot be taken."_s);
        Paste(sheet, text);
        Click(sheet, u"cmdSave"_s);
        QCOMPARE(Cursor(sheet), At(0, Quantity));
    }
    Paste(sheet, u"25"_s);
    Press(sheet, Qt::Key_Enter, Qt::KeypadModifier);
    ExpectMessage(u"there is room for 10 characters, and it has 11."_s);
    TypeKeys(sheet, u"after lunch\n"_s);
    QCOMPARE(sheet.entry->Typed(), u"AFTER LUNCH"_s);
    Paste(sheet, u"año"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList{u"A1234567890 25 AÑO"_s});

    sheet.lines.Reset({{u"A1"_s, {}, 1, u"longer than the box takes"_s}});
    ClickCell(sheet, grid, 0, Remarks);
    Press(sheet, Qt::Key_Return);
    QCOMPARE(sheet.lines.All().first().remarks, u"longer than the box takes"_s);
}

// With 2, 3 and 4 in the quantities, she types over the one in the middle
void TestEntryGrid::LeavingACellTakesOverWhatWasTyped()
{
    Hospital hospital;
    const auto click
        = [](int row, Column column) { return [=](frmSheet &sheet) { ClickCell(sheet, grid, row, column); }; };
    const auto press = [](Qt::Key key) { return [=](frmSheet &sheet) { Press(sheet, key); }; };
    const auto clickBelow = [](frmSheet &sheet) {
        QTest::mouseClick(sheet.entry->viewport(), Qt::LeftButton, {}, sheet.entry->viewport()->rect().bottomLeft());
    };
    struct Way {
        std::function<void(frmSheet &)> go;
        std::pair<int, int> to;
    };
    const QList<Way> ways{{press(Qt::Key_Up), At(0, Quantity)},
                          {press(Qt::Key_Down), At(2, Quantity)},
                          {press(Qt::Key_Home), At(1, Code)},
                          {press(Qt::Key_End), At(1, Remarks)},
                          {press(Qt::Key_PageUp), At(0, Quantity)},
                          {press(Qt::Key_PageDown), At(3, Code)},
                          {press(Qt::Key_Return), At(1, Remarks)},
                          {click(0, Remarks), At(0, Remarks)},
                          {click(2, Name), At(2, Name)},
                          {clickBelow, At(3, Code)}};
    for (const Way &way : ways) {
        frmSheet sheet(hospital.Station());
        sheet.lines.Reset({{u"A1"_s, {}, 2, {}}, {u"A2"_s, {}, 3, {}}, {u"A3"_s, {}, 4, {}}});
        ClickCell(sheet, grid, 1, Quantity);
        ExpectMessage(u"Invalid quantity."_s);
        TypeKeys(sheet, u"0"_s);
        way.go(sheet);
        QCOMPARE(Cursor(sheet), At(1, Quantity));
        TypeKeys(sheet, u"21"_s);
        way.go(sheet);
        QCOMPARE(Cursor(sheet), way.to);
        Click(sheet, u"cmdSave"_s);
        QCOMPARE(sheet.saved, QStringList({u"A1 2"_s, u"A2 21"_s, u"A3 4"_s}));
    }

    frmSheet sheet(hospital.Station());
    sheet.lines.Reset({{u"A1"_s, {}, 0, {}}});
    ClickCell(sheet, grid, 0, Remarks);
    clickBelow(sheet);    // the next code would become the remark of a line that lacks its quantity
    QCOMPARE(Cursor(sheet), At(0, Quantity));
}

void TestEntryGrid::WhatIsTypedAtALockedCellBeginsALine()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    sheet.lines.Reset({{u"A1"_s, {}, 2, {}}, {u"A2"_s, {}, 3, {}}});
    ClickCell(sheet, grid, 0, Name);
    TypeKeys(sheet, u"a3\n5\n"_s);
    ClickCell(sheet, grid, 3, Name);
    TypeKeys(sheet, u"a4\n6\n"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList({u"A1 2"_s, u"A2 3"_s, u"A3 5"_s, u"A4 6"_s}));

    sheet.lines.Reset({{u"A1"_s, {}, 2, {}}, {u"A2"_s, {}, 0, {}}});
    ClickCell(sheet, grid, 1, Name);
    TypeKeys(sheet, u"3\n\na5\n4\n"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList({u"A1 2"_s, u"A2 3"_s, u"A5 4"_s}));
}

void TestEntryGrid::ACodeIsLookedUpOrTakenBack()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"a1\n\n\na2"_s);
    for (int refused = 0; refused < 2; ++refused)    // or she types the other cell's entry over this one
        ExpectMessage(u"A2 is not accepted yet."_s);
    Press(sheet, Qt::Key_Up);
    ClickCell(sheet, grid, 0, Remarks);
    QCOMPARE(Cursor(sheet), At(1, Code));
    Press(sheet, Qt::Key_Escape);
    QVERIFY(sheet.isVisible());
    Press(sheet, Qt::Key_Up);
    QCOMPARE(Cursor(sheet), At(0, Code));
    Press(sheet, Qt::Key_Delete);
    for (int refused = 0; refused < 2; ++refused)
        ExpectMessage(u"A1 still stands in this line."_s);
    Press(sheet, Qt::Key_Down);
    Click(sheet, u"cmdSave"_s);    // which would take an item that she believes removed
    QCOMPARE(sheet.saved, QStringList());
    Press(sheet, Qt::Key_Escape);
    QCOMPARE(sheet.lines.All().first().code, u"A1"_s);

    ClickCell(sheet, grid, 1, Quantity);    // closed without an item
    QVERIFY(Find(sheet, u"txtEntry"_s)->isHidden());
    TypeKeys(sheet, u"5\n"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList{u"A1 1"_s});
}

void TestEntryGrid::LeftAndRightMoveThroughWhatWasTyped()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"a1\n1"_s);
    Press(sheet, Qt::Key_Right);
    TypeKeys(sheet, u"0"_s);
    Press(sheet, Qt::Key_Left);
    Press(sheet, Qt::Key_Left);
    TypeKeys(sheet, u"2"_s);
    QCOMPARE(sheet.entry->Typed(), u"210"_s);
    QCOMPARE(Cursor(sheet), At(0, Quantity));
}

void TestEntryGrid::AClickLeavesANumberMarked()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    const auto type5After = [&](const std::function<void(QWindow *, QPoint)> &action) {
        const QWidget *box = Find(sheet, u"txtEntry"_s);
        action(sheet.windowHandle(), box->mapTo(&sheet, box->rect().center()));
        TypeKeys(sheet, u"5"_s);
        return sheet.entry->Typed();
    };
    const auto click = [](QWindow *screen, QPoint point) { QTest::mouseClick(screen, Qt::LeftButton, {}, point); };
    const auto drag = [](QWindow *screen, QPoint point) {
        QTest::mousePress(screen, Qt::LeftButton, {}, point);
        QTest::mouseMove(screen, point + QPoint(15, 0));
        QTest::mouseRelease(screen, Qt::LeftButton, {}, point + QPoint(15, 0));
    };
    const auto pressWheel
        = [](QWindow *screen, QPoint point) { QTest::mouseClick(screen, Qt::MiddleButton, {}, point); };
    TypeKeys(sheet, u"a1\n"_s);
    for (const auto &action : std::initializer_list<std::function<void(QWindow *, QPoint)>>{click, drag, pressWheel}) {
        QCOMPARE(type5After(action), u"5"_s);    // and not 51, of the quantity 1 that was offered
        Press(sheet, Qt::Key_Escape);
    }

    ExpectMessage(u" cannot be taken."_s);
    TypeKeys(sheet, u"1000\n"_s);
    QCOMPARE(type5After(click), u"5"_s);
    QVERIFY(type5After(click).size() == 2);    // in her own typing it finds a place
    TypeKeys(sheet, u".5"_s);
    QCOMPARE(type5After([](QWindow *screen, QPoint point) { QTest::mouseDClick(screen, Qt::LeftButton, {}, point); }),
             u"5"_s);    // and a double-click the whole of it
    Find(sheet, u"cmdSave"_s)->setFocus();
    QCOMPARE(type5After(click), u"5"_s);    // but not when she comes back from a button
    WhenAsked<QMessageBox>([](QWidget &box) {
        QVERIFY(QTest::qWaitForWindowActive(&box));
        box.close();
    });
    QMessageBox(&sheet).exec();
    Find(sheet, u"cmdSave"_s)->setFocus();    // before the grid's window is active again
    sheet.activateWindow();                   // as a screen does by itself
    QVERIFY(QTest::qWaitForWindowActive(&sheet));
    QCOMPARE(type5After(click), u"5"_s);
    Find(sheet, u"cmdSave"_s)->setFocus();
    sheet.entry->setFocus();    // as a window does behind a revoked charge
    TypeKeys(sheet, u"7"_s);
    QCOMPARE(sheet.entry->Typed(), u"7"_s);
    const QSignalBlocker keepsStill(Find(sheet, u"cmdSave"_s));
    Click(sheet, u"cmdSave"_s);    // which leaves the keys in the cell
    TypeKeys(sheet, u"6"_s);
    QCOMPARE(sheet.entry->Typed(), u"6"_s);
    Press(sheet, Qt::Key_Escape);
    click(sheet.windowHandle(), Find(sheet, u"txtEntry"_s)->mapTo(&sheet, QPoint(5, 5)));
    Press(sheet, Qt::Key_Right);
    TypeKeys(sheet, u"0"_s);
    QCOMPARE(sheet.entry->Typed(), u"10"_s);
    TypeKeys(sheet, u"\n10 mg\n"_s);
    ClickCell(sheet, grid, 0, Remarks);
    QCOMPARE(type5After(click), u"5"_s);    // and not 10 mg5

    Press(sheet, Qt::Key_Escape);
    sheet.entry->MoveTo(0, Code);           // as Enter does, behind which she clicks the same cell
    QCOMPARE(type5After(click), u"5"_s);    // and not A51
    Press(sheet, Qt::Key_Escape);
    type5After([&](QWindow *screen, QPoint point) {
        click(screen, point);
        click(screen, point);    // which finds a place in a text
    });
    QCOMPARE(sheet.entry->Typed().size(), 3);
    Press(sheet, Qt::Key_Escape);

    // A double-click on a line that is cut off at the lower edge keeps to it
    sheet.entry->MoveTo(1, Code);
    for (int line = 2; line < 20; ++line)
        TypeKeys(sheet, u"a%1\n\n\n"_s.arg(line));
    sheet.entry->MoveTo(0, Quantity);
    const QWidget *lines = sheet.entry->viewport();
    sheet.resize(sheet.width(), sheet.height() + 10 - lines->height() % sheet.entry->rowHeight(0));
    const int last = sheet.entry->rowAt(lines->height() - 5);
    const QPoint place = sheet.entry->visualRect(sheet.entry->model()->index(last, Quantity)).topLeft() + QPoint(5, 5);
    QTest::mouseDClick(sheet.windowHandle(), Qt::LeftButton, {}, lines->mapTo(&sheet, place));
    QCOMPARE(Cursor(sheet), At(last, Quantity));

    // So does one whose second press has slipped over the line's edge
    const QPointF above = place - QPoint(0, 8);
    QMouseEvent second(QEvent::MouseButtonDblClick, above, lines->mapToGlobal(above), Qt::LeftButton, Qt::LeftButton,
                       {});
    QCoreApplication::sendEvent(sheet.entry->viewport(), &second);
    QCOMPARE(Cursor(sheet), At(last, Quantity));
}

void TestEntryGrid::EnterIsOneWithShiftToo()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"A1"_s);
    Press(sheet, Qt::Key_Return, Qt::ShiftModifier);
    QCOMPARE(Cursor(sheet), At(0, Quantity));
    QCOMPARE(sheet.focusWidget(), sheet.entry);
}

void TestEntryGrid::SaveTakesOverAllButACode()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"a1\n0"_s);
    ExpectMessage(u"Invalid quantity."_s);
    Click(sheet, u"cmdSave"_s);
    QVERIFY(sheet.saved.isEmpty());
    TypeKeys(sheet, u"4"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(std::exchange(sheet.saved, {}), QStringList{u"A1 4"_s});

    ClickCell(sheet, grid, 1, Code);
    TypeKeys(sheet, u"a2"_s);
    ExpectMessage(u"A2 is not accepted yet."_s);
    Click(sheet, u"cmdSave"_s);
    QVERIFY(sheet.saved.isEmpty());
    QVERIFY(sheet.lines.Current().code.isEmpty());
    TypeKeys(sheet, u"\n"_s);
    QCOMPARE(sheet.lines.Current().code, u"A2"_s);
}

void TestEntryGrid::KeysDuringALookup()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    sheet.duringLookup = [&] { TypeKeys(sheet, u"3\tnow\na2\n4\n\n"_s); };
    TypeKeys(sheet, u"a1\n"_s);

    sheet.duringLookup = [&] { TypeKeys(sheet, u"a5\n"_s); };
    TypeKeys(sheet, u"x\n"_s);
    QCOMPARE(sheet.entry->Typed(), u"X"_s);    // they were meant for the cell after it
    Press(sheet, Qt::Key_Escape);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList({u"A1 3 NOW"_s, u"A2 4"_s}));
}

void TestEntryGrid::BehindACorrectedLineTheNextOneIsNew()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    const Line first{u"A1"_s, {}, 2, {}}, second{u"A2"_s, {}, 3, {}};
    sheet.lines.Reset({first, second});
    ClickCell(sheet, grid, 0, Quantity);
    TypeKeys(sheet, u"9\n\na3\n4\n\n"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList({u"A1 9"_s, u"A2 3"_s, u"A3 4"_s}));

    // One that she has left half done goes on where it lacks something
    sheet.lines.Reset({first, second, {u"A3"_s, {}, 0, {}}});
    ClickCell(sheet, grid, 0, Remarks);
    TypeKeys(sheet, u"now\n5\n"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList({u"A1 2 NOW"_s, u"A2 3"_s, u"A3 5"_s}));
}

void TestEntryGrid::TabGoesOnAsEnterDoes()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    TypeKeys(sheet, u"a1\t2\tnow\ta2\t"_s);
    Press(sheet, Qt::Key_Backtab, Qt::ShiftModifier);
    Press(sheet, Qt::Key_Backtab, Qt::ShiftModifier);
    QCOMPARE(Cursor(sheet), At(0, Remarks));
    ExpectMessage(u" cannot be taken."_s);
    TypeKeys(sheet, u"soon\ta3\t10pcs\t"_s);
    QCOMPARE(Cursor(sheet), At(2, Quantity));
    TypeKeys(sheet, u"3\t\t\t\n"_s);    // from the empty line to the button
    QCOMPARE(sheet.saved, QStringList({u"A1 2 SOON"_s, u"A2 1"_s, u"A3 3"_s}));

    // It passes an empty cell without a question, and comes back to what the line lacks
    sheet.lines.Reset({{u"A1"_s, {}, 0, {}}});
    sheet.entry->setFocus();
    TypeKeys(sheet, u"\tnow\t5"_s);
    Click(sheet, u"cmdSave"_s);
    QCOMPARE(sheet.saved, QStringList{u"A1 5 NOW"_s});
}

void TestEntryGrid::RemovingAndTheLimit()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station(), 2);
    TypeKeys(sheet, u"a1\n\n\na2\n\n\n"_s);
    QCOMPARE(sheet.lines.All().size(), 2);

    ClickCell(sheet, grid, 0, Quantity);
    TypeKeys(sheet, u"9"_s);
    sheet.lines.Remove(0);
    QCOMPARE(sheet.entry->Typed(), QString());
    QCOMPARE(Cursor(sheet), At(1, Code));
    QCOMPARE(sheet.entry->Text(0, Number) + sheet.entry->Text(0, Code), u"1A2"_s);
    sheet.lines.Remove(1);
    sheet.lines.Remove(0);
    QCOMPARE(sheet.lines.All().size(), 1);
    TypeKeys(sheet, u"a3\n"_s);
    QCOMPARE(sheet.lines.Complete().size(), 1);
}

void TestEntryGrid::ANameIsReadWholeInANarrowWindow()
{
    Hospital hospital;
    frmSheet sheet(hospital.Station());
    sheet.resize(480, 300);
    TypeKeys(sheet, u"a%1\n"_s.arg(QString(12, u'9')));
    QCOMPARE_GE(sheet.entry->columnWidth(Name),
                sheet.entry->fontMetrics().horizontalAdvance(sheet.entry->Text(0, Name)));
}

QTEST_MAIN(TestEntryGrid)
#include "TestEntryGrid.moc"
