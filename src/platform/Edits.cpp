#include "Edits.h"

#include "EntryGrid.h"

#include <QKeyEvent>
#include <QMimeData>
#include <QRegularExpressionValidator>
#include <QTextEdit>

namespace {

class UpperValidator : public QValidator
{
public:
    using QValidator::QValidator;
    State validate(QString &text, int &) const override
    {
        text = text.toUpper();
        return Acceptable;
    }
};

class ApostropheFilter : public QObject
{
public:
    using QObject::QObject;
    bool eventFilter(QObject *, QEvent *event) override
    {
        return event->type() == QEvent::KeyPress && static_cast<QKeyEvent *>(event)->text() == u"'";
    }
};

}

UpperEdit::UpperEdit(QWidget *parent) : QLineEdit(parent)
{
    setValidator(new UpperValidator(this));
}

UpperTextEdit::UpperTextEdit(QWidget *parent) : QPlainTextEdit(parent)
{
    setTabChangesFocus(true);
}

void UpperTextEdit::keyPressEvent(QKeyEvent *event)
{
    QKeyEvent upper(event->type(), event->key(), event->modifiers(), event->text().toUpper());
    QPlainTextEdit::keyPressEvent(&upper);
    event->setAccepted(upper.isAccepted());
    if (toPlainText().size() > m_maxLength)
        textCursor().deletePreviousChar();
}

void UpperTextEdit::insertFromMimeData(const QMimeData *source)
{
    const int room = m_maxLength - int(toPlainText().size()) + int(textCursor().selectedText().size());
    insertPlainText(source->text().toUpper().left(qMax(0, room)));
}

DigitEdit::DigitEdit(QWidget *parent) : QLineEdit(parent)
{
    SetDecimals(false);
}

void DigitEdit::SetDecimals(bool on)
{
    m_hasDecimals = on;
    delete validator();
    setValidator(new QRegularExpressionValidator(QRegularExpression(on ? u"[0-9]*\\.?[0-9]*"_s : u"[0-9]*"_s), this));
}

void IgnoreApostrophes(QWidget *window)
{
    auto *filter = new ApostropheFilter(window);
    for (QWidget *widget : window->findChildren<QWidget *>()) {
        if (qobject_cast<QLineEdit *>(widget) || qobject_cast<QTextEdit *>(widget)
            || qobject_cast<QPlainTextEdit *>(widget) || qobject_cast<EntryGrid *>(widget))
            widget->installEventFilter(filter);
    }
}
