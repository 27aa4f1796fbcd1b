#pragma once

#include "platform/messages/Refusal.h"
#include "platform/text/TypedNumber.h"

#include <QTableView>

#include <functional>

class QLabel;
class QLineEdit;
class QToolButton;

// Whether a cell turns letters into capitals. A text that does not fit is refused, and never cut.
enum class EntryFilter { Capitals, AsTyped };

// How a column looks and how it is typed in
struct EntryField {
    QString title = {};
    int width = 0;                            // in letters; 0 hides the column, and the cursor never comes there
    int length = 0;                           // the longest text that can be stored; 0 is any, as where Enter searches
    std::optional<NumberKind> number = {};    // where it takes nothing but numbers
    QString refusal = {};                     // told of anything that is no such number, in place of the usual text
    EntryFilter filter = EntryFilter::Capitals;
    QString hint = {};
    Qt::Alignment alignment = Qt::AlignLeft;
    bool stretches = false;        // takes the width that the others leave; what its text needs is kept, up to "width"
    bool isValue = false;          // such as "10 mg": every click marks it, as it marks a number
    bool isLookup = false;         // its Enter searches, which a save never does for the nurse
    bool isPassedOver = false;     // Enter goes past it; the mouse and End reach it
    bool isExtra = false;          // such as a remark: after a correction Enter leaves it out
    bool staysInColumn = false;    // Up and Down do nothing where the other row has this column locked
    bool arrowsLeave = false;      // Left and Right go to the next cell, until something is typed
    bool entersOnDoubleClick = false;
    bool hasUpDown = false;    // two buttons that count in the box; Enter takes the number as if it was typed
};

// The answer to Enter
enum class EntryResult {
    Accepted,    // the cursor moves on
    Refused,     // what was typed stays, selected
    Cleared,     // refused, and the box is emptied
};

// What an EntryGrid shows and asks. Windows use EntryLines.
class EntryModel : public QAbstractTableModel
{
public:
    enum class Request {
        Enter,
        Pass,    // Enter, where nothing was typed
        Pick,    // the "..." button
    };

    virtual const EntryField &Field(int column) const = 0;
    virtual bool IsOpen(const QModelIndex &cell) const = 0;
    virtual bool HasPicker(int column) const = 0;
    // The row to which Enter leads from the end of this one: the next that still lacks something, or the empty one. In
    // a full list it is the count of rows, and Enter stays. Nothing in a grid without an empty line, where Enter goes
    // from row to row.
    virtual std::optional<int> NextEntry(int row) const = 0;
    virtual EntryResult Submit(const QModelIndex &cell, const QString &typed, Request request) = 0;    // never throws
    // The nurse begins to type another code over the one in this cell: empties what belongs to the old one, such as its
    // name and price. False where the cell has no such code, and nothing has changed.
    virtual bool ClearForTyping(const QModelIndex &cell) = 0;
    // Brings all of that back, at Escape and before the new code is submitted
    virtual void TakeBackClearing(const QModelIndex &cell) = 0;
};

// Lines that are typed cell by cell, in one box that lies over the current cell. What was typed is handed on by Enter,
// by TakeOverTyped, and by every key and click that goes to another cell; where it is refused, the cursor stays. Only
// Escape takes it back. A message or a button that takes the focus changes nothing.
// A text that is too long, or no such number as the column takes, never reaches the model.
// Up and Down change the row, Home and End go to the open cell before and after. What is typed at a locked cell goes
// where its line still lacks something, or else into the empty line. A click below the lines leads where Enter does. In
// a number or a single letter every click marks it all, until the nurse types.
class EntryGrid : public QTableView
{
    Q_OBJECT

public:
    explicit EntryGrid(QWidget *parent = nullptr);

    void SetModel(EntryModel &model);
    void SetHintLabel(QLabel *label);

    int CurrentRow() const { return currentIndex().row(); }
    int CurrentColumn() const { return currentIndex().column(); }
    QString Text(int row, int column) const;
    QString Typed() const;                 // what stands in the box
    void SetTyped(const QString &text);    // by a check that refuses, in place of what the nurse typed
    bool HasTyped() const;                 // since the last Enter
    // Nothing was typed, not even the same text again
    bool IsLeftAlone() const { return !m_isEdited && !HasTyped() && !m_hasCleared; }
    bool TakesNumber() const;
    void MarkValue();    // marks a number or a single letter, so that the next one replaces it

    // These are for the program, and drop what was typed
    void MoveTo(int row, int column);
    void MoveToRow(int row);      // to its first open cell
    void MoveToEntry(int row);    // to the first cell that is still empty, or to the last one before the remarks

    // To be called first in every save, and before the cursor is moved for the nurse. Checks what was typed since the
    // last Enter as Enter does, but refuses a code that Enter would have to look up. False when the save must stop: the
    // nurse was told why, and the cursor stands on the cell.
    [[nodiscard]] bool TakeOverTyped();

Q_SIGNALS:
    void CurrentChanged(int row);
    void LinesChanged();

protected:
    bool event(QEvent *event) override;
    bool eventFilter(QObject *watched, QEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void inputMethodEvent(QInputMethodEvent *event) override;
    void resizeEvent(QResizeEvent *event) override;
    void focusInEvent(QFocusEvent *event) override;
    void focusOutEvent(QFocusEvent *event) override;
    void mousePressEvent(QMouseEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *) override { }    // a drag selects nothing
    void currentChanged(const QModelIndex &current, const QModelIndex &previous) override;
    void updateGeometries() override;
    bool focusNextPrevChild(bool isNext) override;

private:
    class Validator;
    struct Key {
        int code;
        Qt::KeyboardModifiers modifiers;
        QString text;
    };

    int WidthOf(int column) const;
    void ShareWidth();

    bool IsOpen(int row, int column) const;
    int OpenColumn(int row, int from, int step) const;    // the first open cell from there on; -1 without one
    int StopColumn(int row, int from, int step) const;    // the first at which Enter and Tab stop
    bool HasEntries(int row) const;
    bool MoveToNextEntry();
    bool LeaveCell();
    bool Navigate(int key);
    void StepRows(int rows);
    void StepColumn(int step);
    bool StepBack();
    void Advance();
    void NoteCorrection();
    void LeaveLockedCell();

    bool Enter(EntryModel::Request request);    // whether it was accepted
    bool IsReplacedWhole() const;
    std::optional<Refusal> CheckTyped() const;
    bool Submit(EntryModel::Request request);
    void ClearForTyping();
    void TakeBackTyped();
    QToolButton *AddArrow(const QString &name, Qt::ArrowType arrow, int step);
    void OpenBox();
    void PlaceBox();
    void ShowHint(const QString &hint);

    QLineEdit *const m_box;
    QToolButton *const m_picker;
    QToolButton *const m_up;
    QToolButton *const m_down;
    Validator *const m_validator;
    EntryModel *m_model = nullptr;
    QLabel *m_hint = nullptr;
    bool m_isEdited = false;      // a key has changed the text, which may be the same again by now
    bool m_isTyping = false;      // the nurse types here: a click sets the cursor, and does not mark the text
    bool m_isClicked = false;     // the cell was clicked since it was opened: only the first click marks any text
    bool m_hasCleared = false;    // by ClearForTyping, until the new code is accepted or taken back
    bool m_isSubmitting = false;
    bool m_hasComeBack = false;     // the current line had entries when the cursor came to it
    bool m_hasCorrected = false;    // and a cell of it was entered again
    QList<Key> m_typedAhead;        // while a check was running
};
