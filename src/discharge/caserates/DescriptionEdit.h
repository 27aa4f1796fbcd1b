#pragma once

#include "platform/Edits.h"
#include "platform/Keys.h"

#include <QKeyEvent>

// The wording of a diagnosis or procedure, in capitals unless the hospital keeps it as it is typed
class DescriptionEdit : public LimitedTextEdit
{
public:
    using LimitedTextEdit::LimitedTextEdit;

    void SetUpperCases(bool on) { m_upperCases = on; }
    QString Description() const { return toPlainText().replace(u'\n', u' ').trimmed(); }
    void SetDescription(const QString &text) { ShowStoredText(*this, text); }

protected:
    // It is stored in one line. Enter moves on, as from a box.
    void keyPressEvent(QKeyEvent *event) override
    {
        IsEnter(event->key()) ? event->ignore() : LimitedTextEdit::keyPressEvent(event);
    }

private:
    QString AsEntered(const QString &text) const override { return m_upperCases ? text.toUpper() : text; }

    bool m_upperCases = true;
};
