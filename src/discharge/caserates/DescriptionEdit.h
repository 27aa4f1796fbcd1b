#pragma once

#include "platform/boxes/Edits.h"

// The wording of a diagnosis or procedure, in capitals unless the hospital keeps it as it is typed
class DescriptionEdit : public LimitedTextEdit
{
public:
    explicit DescriptionEdit(QWidget *parent = nullptr) : LimitedTextEdit(parent)
    {
        setEnterLeaves(true);    // it is stored in one line
    }

    void SetUpperCases(bool on) { m_upperCases = on; }
    QString Description() const { return toPlainText().replace(u'\n', u' ').trimmed(); }
    void SetDescription(const QString &text)
    {
        setPlainText(text);
        GoBehind();
    }

private:
    QString AsEntered(const QString &text) const override { return m_upperCases ? text.toUpper() : text; }

    bool m_upperCases = true;
};
