#pragma once

#include "Edits.h"

// Underlines the words that the system's English and medical dictionaries do not know, at a click and at the end of a
// word. The marks are no part of the text. On a workstation without the dictionaries nothing is marked.
class SpellCheckedEdit : public LimitedTextEdit
{
    Q_OBJECT

public:
    enum class Checking { Off, Marks, MarksAndSuggests };

    using LimitedTextEdit::LimitedTextEdit;

    void SetChecking(Checking checking) { m_checking = checking; }
    void MarkUnknownWords();

protected:
    void keyPressEvent(QKeyEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void contextMenuEvent(QContextMenuEvent *event) override;

private:
    Checking m_checking = Checking::Off;
};
