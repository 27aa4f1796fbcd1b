#include "EntryGrid.h"

#include "platform/keys/Keys.h"

#include <QHeaderView>
#include <QKeyEvent>
#include <QLineEdit>

// The part of the grid that leads the nurse from cell to cell.

bool EntryGrid::IsOpen(int row, int column) const
{
    return m_model && m_model->hasIndex(row, column) && !isColumnHidden(column)
        && m_model->IsOpen(m_model->index(row, column));
}

int EntryGrid::OpenColumn(int row, int from, int step) const
{
    for (int column = from; column >= 0 && column < model()->columnCount(); column += step) {
        if (IsOpen(row, column))
            return column;
    }
    return -1;
}

int EntryGrid::StopColumn(int row, int from, int step) const
{
    int column = OpenColumn(row, from, step);
    while (column >= 0 && m_model->Field(column).isPassedOver)
        column = OpenColumn(row, column + step, step);
    return column;
}

bool EntryGrid::HasEntries(int row) const
{
    for (int column = 0; column < model()->columnCount(); ++column) {
        if (IsOpen(row, column) && !Text(row, column).isEmpty())
            return true;
    }
    return false;
}

void EntryGrid::MoveTo(int row, int column)
{
    setCurrentIndex(model()->index(row, column));
    scrollTo(currentIndex());
    OpenBox();
}

void EntryGrid::MoveToRow(int row)
{
    MoveTo(row, qMax(0, OpenColumn(row, 0, 1)));
}

void EntryGrid::MoveToEntry(int row)
{
    int column = StopColumn(row, 0, 1);
    while (column >= 0 && !Text(row, column).isEmpty()) {
        const int next = StopColumn(row, column + 1, 1);
        if (next >= 0 && m_model->Field(next).isExtra)
            break;    // if the line lacks something all the same, this cell decides it, such as the frequency
        column = next;
    }
    column < 0 ? MoveToRow(row) : MoveTo(row, column);
}

// To the row that NextEntry names; in a full list the cursor stays. False in a grid without an empty line.
bool EntryGrid::MoveToNextEntry()
{
    const auto next = m_model->NextEntry(CurrentRow());
    if (next && *next < model()->rowCount())
        MoveToEntry(*next);
    return next.has_value();
}

// Takes over what was typed, before a key or a click of the nurse moves the cursor. False where it must not move, since
// the entry was refused, or has been moved already by the check.
bool EntryGrid::LeaveCell()
{
    const QPersistentModelIndex cell = currentIndex();
    return TakeOverTyped() && cell == currentIndex();
}

// Moves the cursor, or does what else the key means in the grid. False for a key that belongs to the box.
bool EntryGrid::Navigate(int key)
{
    const int page = qMax(1, viewport()->height() / verticalHeader()->defaultSectionSize());
    const bool arrowsLeave = m_box->isHidden() || (m_model->Field(CurrentColumn()).arrowsLeave && IsLeftAlone());
    if (IsEnter(key))
        Enter(EntryModel::Request::Enter);
    else if (key == Qt::Key_Up || key == Qt::Key_Down)
        StepRows(key == Qt::Key_Up ? -1 : 1);
    else if (key == Qt::Key_PageUp || key == Qt::Key_PageDown)
        StepRows(key == Qt::Key_PageUp ? -page : page);
    else if (key == Qt::Key_Home || (key == Qt::Key_Left && arrowsLeave))
        StepColumn(-1);
    else if (key == Qt::Key_End || (key == Qt::Key_Right && arrowsLeave))
        StepColumn(1);
    else if (key == Qt::Key_Escape && (HasTyped() || m_hasCleared))
        TakeBackTyped();
    else
        return false;
    return true;
}

// Up or down in the same column. Where the other row has that locked, to the nearest open one before it.
void EntryGrid::StepRows(int rows)
{
    if (!LeaveCell())
        return;
    const int row = qBound(0, CurrentRow() + rows, model()->rowCount() - 1);
    const int column = OpenColumn(row, CurrentColumn(), -1);
    if (row == CurrentRow() || (column != CurrentColumn() && m_model->Field(CurrentColumn()).staysInColumn))
        return;
    MoveTo(row, column < 0 ? CurrentColumn() : column);
}

void EntryGrid::StepColumn(int step)
{
    if (!LeaveCell())
        return;
    if (const int column = OpenColumn(CurrentRow(), CurrentColumn() + step, step); column >= 0)
        MoveTo(CurrentRow(), column);
}

// To the cell before this one, also of the line above. False when there is none.
bool EntryGrid::StepBack()
{
    int row = CurrentRow(), column = StopColumn(row, CurrentColumn() - 1, -1);
    while (column < 0 && --row >= 0)
        column = StopColumn(row, model()->columnCount() - 1, -1);
    if (column >= 0 && LeaveCell())
        MoveTo(row, column);
    return column >= 0;
}

// To the next cell of this line at which Enter stops. After the last one to the row that NextEntry names, or, in a grid
// without an empty line, to the next row, and from the last row to its own start.
// After a correction, such as of a dose and its quantity, the remarks of the line are left out: the nurse types the
// next line, and that must not become a remark on this one.
void EntryGrid::Advance()
{
    int row = CurrentRow(), column = StopColumn(row, CurrentColumn() + 1, 1);
    if (column >= 0 && m_hasCorrected && m_model->Field(column).isExtra)
        column = -1;
    if (column < 0 && MoveToNextEntry())
        return;
    while (column < 0 && ++row < model()->rowCount())
        column = StopColumn(row, 0, 1);
    column < 0 ? MoveToRow(CurrentRow()) : MoveTo(row, column);
}

// After an accepted entry: it is a correction in a line that had entries when the cursor came to it
void EntryGrid::NoteCorrection()
{
    if (CurrentColumn() == StopColumn(CurrentRow(), 0, 1))
        m_hasComeBack = false;    // the first cell makes it another item, whose whole line is typed
    m_hasCorrected = m_hasComeBack;
}

// Goes where a key belongs that was typed at a locked cell: to what this line still lacks, or to the empty line. If the
// key were lost, the next text would replace what this line holds. On the empty line itself, a word typed at a locked
// cell begins the line, but a number does not: a quantity needs its item first.
void EntryGrid::LeaveLockedCell()
{
    if (HasEntries(CurrentRow()) && m_model->NextEntry(CurrentRow() - 1) == CurrentRow())
        return MoveToEntry(CurrentRow());
    const int next = m_model->NextEntry(CurrentRow()).value_or(-1);
    const int first = m_model->Field(CurrentColumn()).number ? CurrentRow() + 1 : CurrentRow();
    if (first <= next && next < model()->rowCount() && !HasEntries(next))
        MoveToRow(next);
}

// In a line with entries Tab goes on as Enter does, as in a spreadsheet, and Shift+Tab back. But it only passes an
// empty cell, where Enter may open a list. It leaves the grid from an empty line, and after the last cell of all.
bool EntryGrid::focusNextPrevChild(bool isNext)
{
    if (!isEnabled())    // nobody has pressed Tab: Qt takes the keys from a disabled grid
        return QTableView::focusNextPrevChild(isNext);
    if (!isNext)
        return StepBack() || QTableView::focusNextPrevChild(isNext);
    const QPersistentModelIndex from = currentIndex();
    if (!HasTyped() && Typed().isEmpty()) {
        // In a table of numbers, one may stay empty even where its whole row is
        if (TakesNumber() || HasEntries(CurrentRow()))
            Advance();
    } else if (!Enter(EntryModel::Request::Enter)) {
        return true;
    }
    const bool isLedOn = from < currentIndex();
    const bool isLedBack = currentIndex() < from && m_model->NextEntry(CurrentRow());    // to what a line lacks
    return isLedOn || isLedBack || QTableView::focusNextPrevChild(isNext);
}

void EntryGrid::mousePressEvent(QMouseEvent *event)
{
    const QPersistentModelIndex cell = indexAt(event->position().toPoint());
    const bool isBelow = !cell.isValid();
    if (m_isSubmitting || cell == currentIndex() || !LeaveCell())
        return;
    if (isBelow) {
        MoveToNextEntry();          // otherwise what the nurse types next might go into a remark
    } else if (cell.isValid()) {    // leaving another line may have removed this one
        // In a grid without an empty line, a click on a line's name leads to its cell in the present column: what is
        // typed at a locked cell would be lost there
        const bool isName = !m_model->NextEntry(cell.row()) && !IsOpen(cell.row(), cell.column())
            && IsOpen(cell.row(), CurrentColumn());
        // Without scrolling, which would put another line under the second press of a double-click
        setCurrentIndex(isName ? cell.sibling(cell.row(), CurrentColumn()) : QModelIndex(cell));
        m_isClicked = true;
    }
}

// The second press counts for the cell of the first, even if the pointer has slipped over its edge
void EntryGrid::mouseDoubleClickEvent(QMouseEvent *event)
{
    if (!m_isClicked || m_box->isHidden())
        mousePressEvent(event);
}

void EntryGrid::currentChanged(const QModelIndex &current, const QModelIndex &previous)
{
    QTableView::currentChanged(current, previous);
    viewport()->update();    // the whole row is marked
    OpenBox();
    if (current.row() == previous.row())
        return;
    if (!m_isSubmitting)    // a check that removes other lines moves the cursor too
        m_hasComeBack = current.isValid() && HasEntries(current.row());
    m_hasCorrected = false;
    Q_EMIT CurrentChanged(current.row());
}
