#pragma once

#include "platform/messages/Refusal.h"
#include "platform/text/TypedNumber.h"

#include <QTableView>

#include <functional>

class QLabel;
class QLineEdit;
class QToolButton;

// What a cell makes of its keys. None is lost but an apostrophe: what does not fit is refused, and not cut or changed.
enum class EntryFilter { Capitals, AsTyped };

// How a column looks and how it is typed in
struct EntryField {
    QString title = {};
    int width = 0;                            // in letters; 0 hides the column, and the cursor never comes there
    int length = 0;                           // of the text that is stored; 0 is any, as where Enter searches
    std::optional<NumberKind> number = {};    // all that it takes
    QString refusal = {};                     // what is told of anything else, where the shared text does not do
    EntryFilter filter = EntryFilter::Capitals;
    QString hint = {};
    Qt::Alignment alignment = Qt::AlignLeft;
    bool stretches = false;        // takes the width that the others leave; its own is what a name may need
    bool isValue = false;          // such as "10 mg": every click marks it, as it marks a number
    bool isLookup = false;         // its Enter searches, which a save never does for the nurse
    bool isPassedOver = false;     // Enter goes past it; the mouse and End reach it
    bool isExtra = false;          // such as a remark: behind a correction Enter goes to the next line instead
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
        Pass,    // Enter, where she has typed nothing
        Pick,
    };

    virtual const EntryField &Field(int column) const = 0;
    virtual bool IsOpen(const QModelIndex &cell) const = 0;
    virtual bool HasPicker(int column) const = 0;
    // The row that waits for her next entry when she has gone through this one; in a full list the count of rows, which
    // keeps her where she is. Nothing where she goes from row to row.
    virtual std::optional<int> NextEntry(int row) const = 0;
    virtual EntryResult Submit(const QModelIndex &cell, const QString &typed, Request request) = 0;    // never throws
    // Before another code takes its place, all that hangs on the present one goes. True when the line has such a code.
    // It is back when the new one is submitted, and gone for good once she leaves the cell empty.
    virtual bool ClearForTyping(const QModelIndex &cell) = 0;
    virtual void TakeBackClearing(const QModelIndex &cell) = 0;
};

// Lines that are typed cell by cell, in one box that lies over the current cell. What was typed is handed on by Enter,
// by TakeOverTyped, and by every key and click that goes to another cell; where it is refused, the cursor stays. Only
// Escape takes it back. A message or a button that takes the focus changes nothing.
// A text that is too long, or no such number as the column takes, never reaches the model.
// Up and Down change the row, Home and End go to the open cell before and after. What is typed at a locked cell is
// what its line lacks, or begins the empty line. So does a click below the lines, unless a line lacks something: that
// comes first, as with Enter. A number or a single letter stays marked under every click until she types.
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
    // She has not even typed the same again
    bool IsLeftAlone() const { return !m_isEdited && !HasTyped() && !m_hasCleared; }
    bool TakesNumber() const;
    void MarkValue();    // a number or a single letter, so that the next one is not joined to it

    // By the program, which drops what was typed
    void MoveTo(int row, int column);
    void MoveToRow(int row);      // to its first open cell
    void MoveToEntry(int row);    // to the first cell that is still empty, or to the last one before the remarks

    // First in every save, and in what moves the cursor for the nurse. What was typed since the last Enter passes
    // Enter's checks; a typed code is not looked up. False when the save must stop: the cursor then stands on the cell.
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
    int OpenColumn(int row, int from, int step) const;    // the first from there on; -1 without one
    int StopColumn(int row, int from, int step) const;    // the same for Enter and Tab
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
    bool IsReplaced() const;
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
    bool m_isEdited = false;      // by a key, which may have typed the same again
    bool m_isTyping = false;      // since the keys came here: a click finds a place in it
    bool m_isClicked = false;     // since the cell was opened: the first click leaves any text marked
    bool m_hasCleared = false;    // the current line, at the first key; until she goes on
    bool m_isSubmitting = false;
    bool m_hasComeBack = false;     // to a line with entries
    bool m_hasCorrected = false;    // a cell of it
    QList<Key> m_typedAhead;        // while a lookup ran
};
