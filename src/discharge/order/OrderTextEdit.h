#pragma once

#include "platform/boxes/Edits.h"
#include "platform/text/Formats.h"

// A text of the discharge order: in capitals, and with a back-quote for the apostrophe that billing cannot read
class OrderTextEdit : public LimitedTextEdit
{
public:
    explicit OrderTextEdit(QWidget *parent) : LimitedTextEdit(parent)
    {
        setHorizontalScrollBarPolicy(Qt::ScrollBarAlwaysOff);
    }

    void SetStored(const QString &text)
    {
        m_stored = text;
        setPlainText(text);
    }

    // A text that nobody has touched is stored again exactly as it was read
    QString ToStore() const { return document()->isModified() ? WithCrLf(toPlainText()) : m_stored; }

private:
    QString AsEntered(const QString &text) const override { return text.toUpper().replace(u'\'', u'`'); }

    QString m_stored;
};
