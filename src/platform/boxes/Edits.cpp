#include "Edits.h"

#include "TextLength.h"
#include "platform/keys/Keys.h"
#include "platform/keys/ProgramFilter.h"
#include "platform/look/WorkArea.h"

#include <QAbstractButton>
#include <QApplication>
#include <QKeyEvent>
#include <QMimeData>
#include <QMouseEvent>
#include <QRegularExpression>
#include <QScrollBar>
#include <QTextBlock>
#include <QValidator>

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

// The number in which the marked part lies, also 38.5 or 15,000.00
QRegularExpressionMatch NumberAround(const QString &line, qsizetype start, qsizetype end)
{
    static const QRegularExpression number(u"\\w*\\d([.,]\\d+)+\\w*"_s);
    for (const QRegularExpressionMatch &found : number.globalMatch(line)) {
        if (found.capturedStart() <= start && end <= found.capturedEnd())
            return found;
    }
    return {};
}

void MarkNumber(QLineEdit &line)
{
    const auto number = NumberAround(line.text(), line.selectionStart(), line.selectionEnd());
    if (line.hasSelectedText() && number.hasMatch())
        line.setSelection(int(number.capturedStart()), int(number.capturedLength()));
}

void MarkNumber(QPlainTextEdit &text)
{
    QTextCursor marked = text.textCursor();
    const int line = marked.block().position();
    const auto number
        = NumberAround(marked.block().text(), marked.selectionStart() - line, marked.selectionEnd() - line);
    if (!number.hasMatch())
        return;
    marked.setPosition(line + int(number.capturedStart()));
    marked.setPosition(line + int(number.capturedEnd()), QTextCursor::KeepAnchor);
    text.setTextCursor(marked);
}

// Qt would part it at its point. Only when the button is released, since a hand that is not quite still marks the part
// again.
class NumberFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        // Where it has opened a window its release is lost, and the next click must not mark anything
        if (event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick)
            m_isDouble = event->type() == QEvent::MouseButtonDblClick;
        if (event->type() != QEvent::MouseButtonRelease || !receiver->isWidgetType()
            || !std::exchange(m_isDouble, false))
            return false;
        if (auto *line = qobject_cast<QLineEdit *>(receiver))
            MarkNumber(*line);
        else if (auto *text = qobject_cast<QPlainTextEdit *>(receiver->parent()))
            MarkNumber(*text);
        return false;
    }

private:
    bool m_isDouble = false;
};

qsizetype StoredLength(const QString &text)
{
    return text.size() + text.count(u'\n') + text.count(QChar::ParagraphSeparator);
}

}

bool MarkAllAtClick(QLineEdit &line, const QEvent &event)
{
    switch (event.type()) {
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonDblClick:
        line.selectAll();
        return true;
    case QEvent::MouseMove:    // or a hand that is not quite still would mark a part
    case QEvent::MouseButtonRelease:
        return true;
    default:
        return false;
    }
}

bool MarksAgain(const QLineEdit &line, const QKeyEvent &key)
{
    return line.selectedText() == line.text() && key.modifiers() == Qt::ShiftModifier
        && (key.key() == Qt::Key_Home || key.key() == Qt::Key_End);
}

bool ComesBack(const QFocusEvent &leaving)
{
    return leaving.reason() == Qt::ActiveWindowFocusReason || leaving.reason() == Qt::PopupFocusReason;
}

ValueEdit::ValueEdit(QWidget *parent) : QLineEdit(parent)
{
    connect(this, &QLineEdit::textChanged, this, [this] { m_isTyping = isModified(); });    // and not by the program
    connect(this, &QLineEdit::returnPressed, this, [this] {
        m_isTyping = false;
        selectAll();    // where Enter stays in the box, as in a search, the next value begins anew
    });
}

bool ValueEdit::event(QEvent *event)
{
    switch (event->type()) {
    case QEvent::FocusOut:
    case QEvent::FocusIn:    // while a message is open, the keys go elsewhere without a FocusOut
        m_isTyping &= ComesBack(*static_cast<QFocusEvent *>(event));
        m_wasClicked = false;
        break;
    case QEvent::MouseButtonDblClick:
        m_isTyping &= text().contains(u' ');    // 37.5 is one word, which Qt would part at its point
        m_wasClicked = false;
        break;
    case QEvent::KeyPress:
        m_wasClicked = false;
        if (MarksAgain(*this, *static_cast<QKeyEvent *>(event)))
            return true;
        break;
    case QEvent::MouseButtonPress:
        if (selectedText() == text())    // by the first click, or since it was refused, and is typed anew
            m_isTyping = m_wasClicked;
        m_wasClicked = true;
        break;
    default:
        break;
    }
    return (!m_isTyping && isEnabled() && MarkAllAtClick(*this, *event)) || QLineEdit::event(event);
}

UpperValueEdit::UpperValueEdit(QWidget *parent) : ValueEdit(parent)
{
    setValidator(new UpperValidator(this));
    // Qt takes the capitals for a text of the program, and a click into what she is typing would mark it all
    connect(this, &QLineEdit::textEdited, this, [this] { setModified(true); });
}

UpperEdit::UpperEdit(QWidget *parent) : QLineEdit(parent)
{
    setValidator(new UpperValidator(this));
}

void ShowStoredText(QLineEdit &box, const QString &text)
{
    WatchLength(box);
    box.setText(text);
}

LimitedTextEdit::LimitedTextEdit(QWidget *parent) : QPlainTextEdit(parent)
{
    setTabChangesFocus(true);
    const auto followText = [this] {
        const bool isShownAnew = !document()->isModified() && textCursor().atStart();
        if (isShownAnew && !isReadOnly() && window()->focusWidget() == this)
            GoBehind();    // as after a save, when she types on
        if (hasFocus())
            ScrollIntoSight(*this);
    };
    connect(this, &QPlainTextEdit::textChanged, this, followText, Qt::QueuedConnection);    // after its own scrolling
}

bool LimitedTextEdit::Append(const QString &text)
{
    moveCursor(QTextCursor::End);
    const QString admitted = Admit(text);
    if (admitted.isEmpty() && !text.isEmpty())
        return false;
    insertPlainText(admitted);
    m_beginsWord = true;
    return true;
}

void LimitedTextEdit::GoBehind()
{
    moveCursor(QTextCursor::End);
    m_beginsWord = true;
}

bool LimitedTextEdit::NeedsBlankBefore(const QString &text) const
{
    const QTextCursor cursor = textCursor();
    if (!m_beginsWord || cursor.hasSelection() || !cursor.atEnd() || cursor.atStart())
        return false;
    return !document()->characterAt(cursor.position() - 1).isSpace() && !text[0].isSpace()
        && !u",.;:)"_s.contains(text[0]);
}

// The whole text in place of the selection, or nothing where it has no room: half an instruction may be another one
QString LimitedTextEdit::Admit(const QString &text)
{
    QString entered = AsEntered(text).replace(u"\r\n"_s, u"\n"_s).replace(u'\r', u'\n');
    entered.replace(u"≥"_s, u">="_s).replace(u"≤"_s, u"<="_s);    // a server's varchar would make "=" of them
    if (entered.isEmpty())
        return {};
    if (NeedsBlankBefore(entered))
        entered.prepend(u' ');
    const qsizetype room = m_maxLength - StoredLength(toPlainText()) + StoredLength(textCursor().selectedText());
    if (m_maxLength == 0 || StoredLength(entered) <= room) {
        m_beginsWord = false;
        return entered;
    }
    TellFull(*this, viewport()->mapToGlobal(cursorRect().bottomLeft()), m_maxLength);
    return {};
}

// A hand that is not quite still keeps to the line on which it has pressed: it would mark the whole of it, and the next
// letter replace that. Above the first line, where Qt finds the start of the text, a click means that line. One that
// lay half below the edge has moved up at the press.
bool LimitedTextEdit::viewportEvent(QEvent *event)
{
    const auto *mouse = dynamic_cast<QMouseEvent *>(event);
    if (!mouse)
        return QPlainTextEdit::viewportEvent(event);
    QPointF place = mouse->position();
    const bool isPress = event->type() == QEvent::MouseButtonPress;
    if (isPress) {
        m_beginsWord = false;
        m_pressedY = place.y();
        m_lineY = qMax(m_pressedY, document()->documentMargin() + 1);
    }
    if (qAbs(place.y() - m_pressedY) < QApplication::startDragDistance())
        place.setY(m_lineY);
    const int topLine = verticalScrollBar()->value();
    QMouseEvent steady(event->type(), place, mouse->globalPosition(), mouse->button(), mouse->buttons(),
                       mouse->modifiers(), mouse->pointingDevice());
    const bool isHandled = QPlainTextEdit::viewportEvent(&steady);
    if (isPress && verticalScrollBar()->value() != topLine)
        m_lineY = cursorRect().center().y();
    return isHandled;
}

void LimitedTextEdit::focusInEvent(QFocusEvent *event)
{
    QPlainTextEdit::focusInEvent(event);
    const bool isByClick = (event->reason() == Qt::MouseFocusReason && viewport()->underMouse())    // not on the frame
        || event->reason() == Qt::PopupFocusReason;
    if (!isByClick && textCursor().atStart())
        GoBehind();
}

void LimitedTextEdit::keyPressEvent(QKeyEvent *event)
{
    const bool isLineEnd = IsEnter(event->key());
    if (isLineEnd && m_enterLeaves && !(event->modifiers() & Qt::ControlModifier))
        return event->ignore();
    const bool isLetter
        = !event->text().isEmpty() && event->text()[0].isPrint() && event->modifiers() != Qt::ControlModifier;
    if (isReadOnly() || !(isLineEnd || isLetter)) {
        QPlainTextEdit::keyPressEvent(event);
        m_beginsWord &= !event->isAccepted();    // Shift alone is not, nor Escape
        return;
    }
    const QString admitted = Admit(isLineEnd ? u"\n"_s : event->text());
    if (admitted.isEmpty())
        return;
    const Qt::KeyboardModifiers modifiers = isLineEnd ? Qt::NoModifier : event->modifiers();    // also with Ctrl
    QKeyEvent key(event->type(), event->key(), modifiers, admitted);
    QPlainTextEdit::keyPressEvent(&key);
    event->setAccepted(key.isAccepted());
}

// Accented letters come this way
void LimitedTextEdit::inputMethodEvent(QInputMethodEvent *event)
{
    event->setCommitString(Admit(event->commitString()), event->replacementStart(), event->replacementLength());
    QPlainTextEdit::inputMethodEvent(event);
}

void LimitedTextEdit::insertFromMimeData(const QMimeData *source)
{
    const QString admitted = Admit(source->text());
    if (admitted.isEmpty())
        return;
    insertPlainText(admitted);
    ensureCursorVisible();
}

void MarkNumbersWhole()
{
    [[maybe_unused]] static const auto *filter = new NumberFilter;
}

void ClearOptions(std::initializer_list<QAbstractButton *> options)
{
    for (QAbstractButton *option : options) {
        option->setAutoExclusive(false);
        option->setChecked(false);
        option->setAutoExclusive(true);
    }
}
