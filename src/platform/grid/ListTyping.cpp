#include "ListGrid.h"

#include "RowModel.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"

#include <QKeyEvent>
#include <QLineEdit>

// The part of the list that hears what the nurse types in it.

namespace {

QString SeveralText(const QString &typed)
{
    return u"Several rows match \"%1\". Type the whole name, or choose with the arrows."_s.arg(typed.trimmed());
}

}

// True where the key belonged to the name that she types, and is spent
bool ListGrid::TakeTyped(const QKeyEvent &event)
{
    const int key = event.key();
    const bool isFound = m_found == Found::One;
    m_typed.Hear(event, m_found == Found::Several && m_typed.EndsWithBlank());    // she looks for the first name
    const bool isBetweenWords = m_typed.IsOpen() && !m_typed.EndsWithBlank();
    const bool takesBlanks = m_isChosenByClick || m_model->isTicked;    // for the row
    if (!TypedSign(event).isNull() && (key != Qt::Key_Space || isBetweenWords)) {
        keyboardSearch(event.text());
    } else if (key == Qt::Key_Backspace && m_typed.Text().size() > 1 && (m_found == Found::None || m_typed.MayGoOn())) {
        m_typed.TakeBackLetter();
        FindTyped(0);
    } else if (!isFound && (IsEnter(key) || (m_found == Found::Either && key == Qt::Key_Space))) {
        m_found == Found::None ? TellMissed() : TellNamesakes();
    } else if (key == Qt::Key_Space && (!isFound || (!takesBlanks && m_typed.MayGoOn()))) {
        m_typed.BeginNextWord();
    } else {
        return false;
    }
    return true;
}

// A blank belongs to the name; the next one is meant for the row. Where "ticksByBlank" is set, already the first ticks
// it, and a name that goes on behind the blank takes that back.
void ListGrid::keyboardSearch(const QString &letters)
{
    const bool isBlank = letters == u" ", ticksByBlank = property("ticksByBlank").toBool();
    if (ticksByBlank && isBlank && m_found == Found::Either)
        return TellNamesakes();
    if (ticksByBlank && m_typed.IsOpen() && CurrentRow() >= 0) {
        const bool isNextWord = m_typed.EndsWithBlank();
        if (isNextWord && m_search.FindBeginning(m_typed.Text() + letters, 0) < 0)
            m_typed.End();    // of the next item
        else if (isNextWord || isBlank)
            Act(CurrentRow());
    }
    const bool isNew = !m_typed.IsOpen();
    m_typed.Add(letters);
    // A letter goes on to the next row, but the same name means the same patient when it is typed again
    if (!isBlank)
        FindTyped(isNew ? NextRow() : 0);
}

void ListGrid::FindTyped(int from)
{
    const QString &text = m_typed.Text();
    int row = m_search.Find(text, from);
    if (row < 0 && m_typed.IsOneLetter())
        row = m_search.FindBeginning(text.first(1), NextRow());
    if (row < 0)
        return Miss();
    Pick(row);
    const int whole = FindWithEarlier();
    const bool isShared = m_search.IsShared(text, row);
    if (!isShared && (whole < 0 || whole == row))
        return;
    m_found = isShared ? Found::Several : Found::Either;
    Q_EMIT CurrentChanged(-1);
    Q_EMIT Picked(-1);
}

// PT, where she has looked for the T; -1 without such a row. One letter again and again only walks through the rows.
int ListGrid::FindWithEarlier()
{
    const QString name = m_typed.Earlier() + m_typed.Text();
    const bool isWalk = name.count(name.front(), Qt::CaseInsensitive) == name.size();
    const int row = m_typed.Earlier().isEmpty() || isWalk ? -1 : m_search.FindBeginning(name, 0);
    if (row < 0)
        m_typed.ForgetEarlier();
    return row;
}

void ListGrid::TellNamesakes()
{
    const bool hasPaused = std::exchange(m_found, Found::Several) == Found::Either;    // the arrows begin at the mark
    m_typed.End();
    const QString typed = m_typed.Text().trimmed();
    TellRefusal(this,
                hasPaused
                    ? u"\"%1\" may be a name, or the rest of \"%2\". Type the whole name without a pause, or choose "
                      "with the arrows."_s.arg(typed, m_typed.Earlier().trimmed())
                    : SeveralText(typed),
                Icon::Warning);
}

// Or Enter, a button or what stands beside the list would mean the row that was current before
void ListGrid::Miss()
{
    viewport()->update();
    m_isPicked = true;    // nobody, also for the mouse
    if (m_found == Found::None)
        return;
    SetCurrentRow(-1);
    if (CurrentRow() >= 0)
        return;    // the window keeps the row whose entries she did not want to lose
    m_found = Found::None;
    Q_EMIT Picked(-1);
}

QString ListGrid::MissedText() const
{
    return m_found == Found::None ? u"Nothing in this list begins with \"%1\""_s.arg(m_typed.Text()) : QString();
}

// Or what she types on would be lost unseen, or mean another row
void ListGrid::TellMissed()
{
    const QString text = MissedText();
    SetCurrentRow(-1);    // it is told once
    m_isRowGone = true;
    m_typed.End();
    TellRefusal(this, text, Icon::Warning);
    Q_EMIT Missed();
}

// Qt also asks for the next place when the list is hidden or disabled: she has gone on by a button. Where "tabTakes" is
// set, Tab behind a name takes its row as Enter does, or it would only be marked.
bool ListGrid::focusNextPrevChild(bool isNext)
{
    const bool takes = property("tabTakes").toBool() && !m_typed.HasEnded() && currentIndex().isValid();
    if (!(m_found == Found::None || takes) || !isNext || !isVisible() || !isEnabled())
        return QTableView::focusNextPrevChild(isNext);
    if (m_found == Found::None) {
        TellMissed();
    } else if (IsUnsure()) {
        TellNamesakes();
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
