#include "NumberEdit.h"

#include "Edits.h"
#include "Formats.h"
#include "Refusal.h"

#include <QFocusEvent>

NumberEdit::NumberEdit(QWidget *parent) : QLineEdit(parent)
{
    connect(this, &QLineEdit::textChanged, this, [this](const QString &text) {
        if (!isModified())
            m_shown = text;
    });
    connect(this, &QLineEdit::textEdited, this, [this] { m_isTyping = true; });
}

bool NumberEdit::event(QEvent *event)
{
    if (event->type() == QEvent::FocusOut) {
        const Qt::FocusReason reason = static_cast<QFocusEvent *>(event)->reason();
        m_isTyping &= reason == Qt::ActiveWindowFocusReason || reason == Qt::PopupFocusReason;
    }
    if (event->type() == QEvent::MouseButtonPress)
        m_isTyping &= selectedText() != text();    // a refused number is marked, and typed anew
    return (!m_isTyping && isEnabled() && MarkAllAtClick(*this, *event)) || QLineEdit::event(event);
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
