#pragma once

#include "platform/text/Literals.h"

#include <QLineEdit>
#include <QPlainTextEdit>

// For an event filter or handler: a click marks the whole text, so that the next key replaces it, and does not set the
// cursor in it. True where the event needs nothing else.
bool MarkAllAtClick(QLineEdit &line, const QEvent &event);
// Whether the key is Shift+Home or Shift+End in a text that is marked whole. Qt would take the mark away, and the next
// value be joined to this one.
bool WouldUnmark(const QLineEdit &line, const QKeyEvent &key);
// Whether the keys leave the box, or come back, only because of a menu or another window: the nurse types on afterwards
bool IsInterruption(const QFocusEvent &event);

// For a value, such as "HI" or "250 ml". As in an address bar, a click marks it whole, so that the next value replaces
// it, and a second click sets the cursor. While the nurse types, every click sets the cursor. Where Enter stays in the
// box, as in a search, it marks the value too.
class ValueEdit : public QLineEdit
{
    Q_OBJECT

public:
    explicit ValueEdit(QWidget *parent = nullptr);

protected:
    bool event(QEvent *event) override;

private:
    bool m_isTyping = false;      // a click sets the cursor: the nurse has typed here, or clicked a second time
    bool m_wasClicked = false;    // the last thing that she did here was a click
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
// stored text is never cut. When the keys come here other than by a click, or a save has shown the text anew, the
// cursor goes behind the text, as by GoBehind.
class LimitedTextEdit : public QPlainTextEdit
{
    Q_OBJECT
    Q_PROPERTY(int maxLength READ MaxLength WRITE setMaxLength)
    Q_PROPERTY(bool enterLeaves MEMBER m_enterLeaves WRITE setEnterLeaves)

public:
    explicit LimitedTextEdit(QWidget *parent = nullptr);

    int MaxLength() const { return m_maxLength; }
    void setMaxLength(int length) { m_maxLength = length; }    // spelled as a form's generated code calls it
    void setEnterLeaves(bool on) { m_enterLeaves = on; }       // Enter goes to the next box; Ctrl+Enter makes a line

    // Adds the text at the end, whole or not at all
    bool Append(const QString &text);

    // Puts the cursor at the end of the text. What is typed there first begins a new word, and gets a blank before it.
    // Where the nurse has put the cursor there herself, she corrects the last word, and no blank is added.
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
    qreal m_pressedY = 0;         // where the mouse was pressed
    qreal m_lineY = 0;            // a height within the line that was pressed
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

// Leaves none of these options chosen. Qt itself always keeps one of a group.
void ClearOptions(std::initializer_list<class QAbstractButton *> options);

// Lets a double-click in any text mark 38.5 or 15,000.00 whole.
void MarkNumbersWhole();
