#include "NumberEdit.h"

#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

NumberEdit::NumberEdit(QWidget *parent) : ValueEdit(parent)
{
    connect(this, &QLineEdit::textChanged, this, [this](const QString &text) {
        if (!isModified())
            m_shown = text;
    });
}

NumberKind NumberEdit::Kind() const
{
    return {.decimals = m_decimals, .hasCommas = m_hasCommas, .isText = m_isText, .length = m_maxLength};
}

void NumberEdit::CheckEntry()
{
    const QString typed = text().trimmed();
    if (!typed.isEmpty() && text() != m_shown && !ParseTyped(typed, Kind()))
        Refuse();
}

void NumberEdit::Refuse()
{
    throw RefusedEntry(this, {RefusalOf(text().trimmed(), Kind(), m_refusal)});
}

QString NumberEdit::Entered()
{
    CheckEntry();
    return text() == m_shown ? m_shown : text().trimmed();
}

std::optional<double> NumberEdit::Number()
{
    const QString number = Entered().trimmed();
    if (number.isEmpty())
        return std::nullopt;
    return ParseTyped(number, Kind()).value_or(LeadingNumber(number));
}
