#include "ListGrid.h"

#include "RowModel.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"

#include <QKeyEvent>
#include <QLineEdit>

// The part of the list that finds the row whose name, code or room the nurse types.

namespace {

QString SeveralText(const QString &typed)
{
    return u"Several rows match \"%1\". Type the whole name, or choose with the arrows."_s.arg(typed.trimmed());
}

}

// Uses the key for the name that the nurse types. False where it belongs to no name, and does something else.
bool ListGrid::SearchByKey(const QKeyEvent &event)
{
    const int key = event.key();
    const bool isFound = m_found == Found::One;
    // After "VERGARA ", where there are several, she may take her time to look up the first name
    m_typed.NoteKey(event, m_found == Found::Several && m_typed.EndsWithBlank());
    const bool isInWord = m_typed.IsOpen() && !m_typed.EndsWithBlank();
    const bool blankActsOnRow = m_isChosenByClick || m_model->isTicked;
    if (!TypedSign(event).isNull() && (key != Qt::Key_Space || isInWord)) {
        keyboardSearch(event.text());
    } else if (key == Qt::Key_Backspace && m_typed.Text().size() > 1 && (m_found == Found::None || m_typed.MayGoOn())) {
        m_typed.TakeBackLetter();
        FindTyped(0);
    } else if (!isFound && (IsEnter(key) || (m_found == Found::Either && key == Qt::Key_Space))) {
        m_found == Found::None ? TellMissed() : TellAmbiguous();
    } else if (key == Qt::Key_Space && (!isFound || (!blankActsOnRow && m_typed.MayGoOn()))) {
        m_typed.BeginNextWord();
    } else {
        return false;
    }
    return true;
}

// Finds the row for what was typed, these letters included. A blank right after a word belongs to the name, and only a
// second one acts on the row. Where "ticksByBlank" is set, the first one already ticks the row. If the name then goes
// on with another word, the tick is taken back.
void ListGrid::keyboardSearch(const QString &letters)
{
    const bool isBlank = letters == u" ", ticksByBlank = property("ticksByBlank").toBool();
    if (ticksByBlank && isBlank && m_found == Found::Either)
        return TellAmbiguous();
    if (ticksByBlank && m_typed.IsOpen() && CurrentRow() >= 0) {
        const bool isNextWord = m_typed.EndsWithBlank();
        if (isNextWord && m_search.FindBeginning(m_typed.Text() + letters, 0) < 0)
            m_typed.End();    // no name goes on so: the letter begins that of the next item
        else if (isNextWord || isBlank)
            Act(CurrentRow());
    }
    const bool isNew = !m_typed.IsOpen();
    m_typed.Add(letters);
    // The first letter finds the next row that begins with it, so that it can be typed again to go on. A longer name is
    // looked for from the top, and finds the same patient each time.
    if (!isBlank)
        FindTyped(isNew ? NextRow() : 0);
}

// Makes the row current that begins with what was typed. Where it may also mean another row, it is only marked.
void ListGrid::FindTyped(int from)
{
    const QString &text = m_typed.Text();
    int row = m_search.Find(text, from);
    if (row < 0 && m_typed.IsOneLetter())
        row = m_search.FindBeginning(text.first(1), NextRow());
    if (row < 0)
        return LeaveNoneCurrent();
    Pick(row);
    const int whole = FindWithEarlier();
    const bool isShared = m_search.IsShared(text, row);
    if (!isShared && (whole < 0 || whole == row))
        return;
    m_found = isShared ? Found::Several : Found::Either;
    Q_EMIT CurrentChanged(-1);
    Q_EMIT Picked(-1);
}

// The row that begins with what was typed before and after a pause, such as PT, where the nurse had to look for the T;
// -1 without one. The same letter again and again is no name: it goes from row to row.
int ListGrid::FindWithEarlier()
{
    const QString name = m_typed.Earlier() + m_typed.Text();
    const bool isOneLetter = name.count(name.front(), Qt::CaseInsensitive) == name.size();
    const int row = m_typed.Earlier().isEmpty() || isOneLetter ? -1 : m_search.FindBeginning(name, 0);
    if (row < 0)
        m_typed.ForgetEarlier();
    return row;
}

void ListGrid::TellAmbiguous()
{
    // Either way the arrows now begin at the marked row
    const bool hasPaused = std::exchange(m_found, Found::Several) == Found::Either;
    m_typed.End();
    const QString typed = m_typed.Text().trimmed();
    TellRefusal(this,
                hasPaused
                    ? u"\"%1\" may be a name, or the rest of \"%2\". Type the whole name without a pause, or choose "
                      "with the arrows."_s.arg(typed, m_typed.Earlier().trimmed())
                    : SeveralText(typed),
                Icon::Warning);
}

// Nothing begins with what the nurse has typed. If the row from before stayed current, Enter would open that one, and a
// button would act on it.
void ListGrid::LeaveNoneCurrent()
{
    viewport()->update();
    m_isPicked = true;    // the mouse marks none either
    if (m_found == Found::None)
        return;
    SetCurrentRow(-1);
    if (CurrentRow() >= 0)
        return;    // the window has gone back to it, since the nurse did not want to lose what she has entered there
    m_found = Found::None;
    Q_EMIT Picked(-1);
}

QString ListGrid::MissedText() const
{
    return m_found == Found::None ? u"Nothing in this list begins with \"%1\""_s.arg(m_typed.Text()) : QString();
}

// Enter or Tab after a name that no row has: the nurse may not have looked at the screen
void ListGrid::TellMissed()
{
    const QString text = MissedText();
    SetCurrentRow(-1);    // which also takes the text away from the list
    m_isRowGone = true;
    m_typed.End();
    TellRefusal(this, text, Icon::Warning);
    Q_EMIT Missed();
}

// Tab after a name that no row has says so, as Enter does. Where "tabTakes" is set, it also chooses the row it finds.
bool ListGrid::focusNextPrevChild(bool isNext)
{
    const bool takes = property("tabTakes").toBool() && !m_typed.HasEnded() && currentIndex().isValid();
    const bool isByTab = isVisible() && isEnabled();    // Qt also calls this to move the keys out of a hidden list
    if (!(m_found == Found::None || takes) || !isNext || !isByTab)
        return QTableView::focusNextPrevChild(isNext);
    if (m_found == Found::None) {
        TellMissed();
    } else if (IsAmbiguous()) {
        TellAmbiguous();
    } else {
        m_typed.End();
        Q_EMIT Chosen(CurrentRow());
    }
    return true;
}

void ListGrid::RefuseSeveral() const
{
    if (m_found == Found::Several)
        throw RefusedEntry(focusProxy(), {SeveralText(qobject_cast<QLineEdit *>(focusProxy())->text())});
}
