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
        if (next >= 0 && m_model->Field(next).isExtra)    // what the line lacks hangs on this cell, as on a frequency
            break;
        column = next;
    }
    column < 0 ? MoveToRow(row) : MoveTo(row, column);
}

// To the line that waits for her next entry; in a full list she stays. False where she goes from row to row.
bool EntryGrid::MoveToNextEntry()
{
    const auto next = m_model->NextEntry(CurrentRow());
    if (next && *next < model()->rowCount())
        MoveToEntry(*next);
    return next.has_value();
}

// For a key or a click of the nurse. A check may have moved the cursor itself.
bool EntryGrid::LeaveCell()
{
    const QPersistentModelIndex cell = currentIndex();
    return TakeOverTyped() && cell == currentIndex();
}

// True where the key is spent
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

// Where the other row has this column locked, to the nearest open one before it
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

// To the next cell of this line that Enter stops at; behind the last one to the line that waits for her next entry, or,
// where she goes from row to row, to the next row; after the last of all to the start of its row. Behind what she has
// corrected, such as a dose and its quantity, she types the next line, which must not become a remark on this one.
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

// Behind an accepted entry, which is a correction in a line that had entries when she came to it
void EntryGrid::NoteCorrection()
{
    if (CurrentColumn() == StopColumn(CurrentRow(), 0, 1))
        m_hasComeBack = false;    // another item, whose whole line she types
    m_hasCorrected = m_hasComeBack;
}

// What she types there is what this line still lacks, or begins the empty line. If it were lost, the next text would
// replace what this line holds. On the empty line itself a word begins it, but a quantity without its item does not.
void EntryGrid::LeaveLockedCell()
{
    if (HasEntries(CurrentRow()) && m_model->NextEntry(CurrentRow() - 1) == CurrentRow())
        return MoveToEntry(CurrentRow());
    const int next = m_model->NextEntry(CurrentRow()).value_or(-1);
    const int first = m_model->Field(CurrentColumn()).number ? CurrentRow() + 1 : CurrentRow();
    if (first <= next && next < model()->rowCount() && !HasEntries(next))
        MoveToRow(next);
}

// In a line with entries Tab goes on as Enter does, as in a spreadsheet, and Shift+Tab back. It passes an empty cell,
// where Enter may open a list. It leaves the grid from an empty line and behind the last cell of all.
bool EntryGrid::focusNextPrevChild(bool isNext)
{
    if (!isEnabled())    // Qt takes the keys from a grid that is greyed by this way, and she has pressed none
        return QTableView::focusNextPrevChild(isNext);
    if (!isNext)
        return StepBack() || QTableView::focusNextPrevChild(isNext);
    const QPersistentModelIndex from = currentIndex();
    if (!HasTyped() && Typed().isEmpty()) {
        // An empty number has its place in a table of them, and may be passed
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
    if (isBelow) {    // she must not type on in a remark
        MoveToNextEntry();
    } else if (cell.isValid()) {    // leaving another line may have removed this one
        // Where she goes from row to row no empty line takes what she types at a line's name: it would be lost
        const bool isName = !m_model->NextEntry(cell.row()) && !IsOpen(cell.row(), cell.column())
            && IsOpen(cell.row(), CurrentColumn());
        // Scrolled, the next line would come under the second press
        setCurrentIndex(isName ? cell.sibling(cell.row(), CurrentColumn()) : QModelIndex(cell));
        m_isClicked = true;
    }
}

// Its second press belongs to the cell of the first, whose edge a hand that is not quite still may cross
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
