#pragma once

#include "platform/text/Literals.h"

#include <QLineEdit>
#include <QPlainTextEdit>

// For the event filter of a line whose text the program has proposed: a click marks it all, and not a place in it, so
// that the next key replaces it. True when the event is spent.
bool MarkAllAtClick(QLineEdit &line, const QEvent &event);
// Shift+Home or Shift+End in a value that is marked whole. It stays so, or the next value would be joined to it.
bool MarksAgain(const QLineEdit &line, const QKeyEvent &key);
// Whether the keys leave only for a menu or another window, and she goes on typing afterwards
bool ComesBack(const QFocusEvent &leaving);

// For a value, such as "HI" or "250 ml". As in an address bar, a click marks it, so that the next one is not joined to
// it, and a second click finds a place in it. While she types, every click does. An Enter that stays in it, as in a
// search, marks it too.
class ValueEdit : public QLineEdit
{
    Q_OBJECT

public:
    explicit ValueEdit(QWidget *parent = nullptr);

protected:
    bool event(QEvent *event) override;

private:
    bool m_isTyping = false;      // since the keys came here, or has clicked a second time
    bool m_wasClicked = false;    // as the last that she did here
};

// The same in capitals, also for a search
class UpperValueEdit : public ValueEdit
{
    Q_OBJECT

public:
    explicit UpperValueEdit(QWidget *parent = nullptr);
};

// Turns what is typed or pasted into capitals
class UpperEdit : public QLineEdit
{
    Q_OBJECT

public:
    explicit UpperEdit(QWidget *parent = nullptr);
};

// Shows a stored text whole, even one that is longer than the box lets the nurse type
void ShowStoredText(QLineEdit &box, const QString &text);

// Several lines, no longer than the database has room for, or of any length with a maxLength of 0; a line's end counts
// as the two characters that are stored. It says so when it is full. Only what the nurse types or pastes is limited: a
// stored text is never cut. Keys lead to its end, also where a save has shown it anew, and what is typed there first
// begins a new word.
class LimitedTextEdit : public QPlainTextEdit
{
    Q_OBJECT
    Q_PROPERTY(int maxLength READ MaxLength WRITE setMaxLength)
    Q_PROPERTY(bool enterLeaves MEMBER m_enterLeaves WRITE setEnterLeaves)

public:
    explicit LimitedTextEdit(QWidget *parent = nullptr);

    int MaxLength() const { return m_maxLength; }
    void setMaxLength(int length) { m_maxLength = length; }    // spelled as a form's generated code calls it
    void setEnterLeaves(bool on) { m_enterLeaves = on; }       // as it does a box of one line; Ctrl+Enter makes a line

    // Adds the text at the end, whole or not at all
    bool Append(const QString &text);

    // To its end. Nothing is added until she types: then a blank, unless she has clicked or moved there herself, and
    // corrects the last word.
    void GoBehind();

protected:
    virtual QString AsEntered(const QString &text) const { return text; }

    bool viewportEvent(QEvent *event) override;
    void focusInEvent(QFocusEvent *event) override;
    void keyPressEvent(QKeyEvent *event) override;
    void inputMethodEvent(QInputMethodEvent *event) override;
    void insertFromMimeData(const QMimeData *source) override;

private:
    QString Admit(const QString &text);
    bool NeedsBlankBefore(const QString &text) const;

    int m_maxLength = 100;
    bool m_enterLeaves = false;
    bool m_beginsWord = false;    // since the program has put the cursor behind the text
    qreal m_pressedY = 0;
    qreal m_lineY = 0;    // of the line that was pressed
};

// The same in capitals
class UpperTextEdit : public LimitedTextEdit
{
    Q_OBJECT

public:
    using LimitedTextEdit::LimitedTextEdit;

protected:
    QString AsEntered(const QString &text) const override { return text.toUpper(); }
};

// Leaves none of them chosen, which the options of one group do not allow by themselves
void ClearOptions(std::initializer_list<class QAbstractButton *> options);

// A double-click in a text marks 38.5 or 15,000.00 whole
void MarkNumbersWhole();
