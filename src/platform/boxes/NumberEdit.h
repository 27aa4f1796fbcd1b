#pragma once

#include "CheckedEntry.h"
#include "Edits.h"
#include "platform/text/TypedNumber.h"

// A box for a number. It takes every key, since a dropped one would leave another number, and refuses the whole text
// when that is read or left with Enter. An empty box passes, and so does the text that the window has put there.
class NumberEdit : public ValueEdit, public CheckedEntry
{
    Q_OBJECT
    Q_PROPERTY(int decimals MEMBER m_decimals)
    Q_PROPERTY(bool hasCommas MEMBER m_hasCommas)
    Q_PROPERTY(bool isText MEMBER m_isText)    // these three as in NumberKind
    Q_PROPERTY(int maxLength READ MaxLength WRITE setMaxLength)
    Q_PROPERTY(QString refusal MEMBER m_refusal)    // the window's own message for a text that is none of its numbers

public:
    explicit NumberEdit(QWidget *parent = nullptr);

    int MaxLength() const { return m_maxLength; }
    void setMaxLength(int length) { m_maxLength = length; }    // spelled as a form's generated code calls it

    // What was typed. Both throw a RefusedEntry, and so may only be asked where the nurse wants it taken.
    std::optional<double> Number();    // nothing from an empty box
    QString Entered();

    void CheckEntry() override;
    [[noreturn]] void Refuse();    // with the same message, for a number that the window cannot take

private:
    NumberKind Kind() const;

    int m_decimals = NumberKind().decimals;
    bool m_hasCommas = false;
    bool m_isText = false;
    int m_maxLength = 0;
    QString m_refusal;
    QString m_shown;    // by the window
};
