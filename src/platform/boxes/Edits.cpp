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

// The number with a point or commas in which the marked part lies, such as 38.5 or 15,000.00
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

// Marks a whole number after a double-click, where Qt marks only the part up to the point. Not before the button is
// released: the slightest move of the mouse would mark the part again.
class NumberFilter : public ProgramFilter
{
public:
    bool eventFilter(QObject *receiver, QEvent *event) override
    {
        // Each press counts anew: the release of a double-click that has opened a window never arrives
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

bool WouldUnmark(const QLineEdit &line, const QKeyEvent &key)
{
    return line.selectedText() == line.text() && key.modifiers() == Qt::ShiftModifier
        && (key.key() == Qt::Key_Home || key.key() == Qt::Key_End);
}

bool IsInterruption(const QFocusEvent &event)
{
    return event.reason() == Qt::ActiveWindowFocusReason || event.reason() == Qt::PopupFocusReason;
}

ValueEdit::ValueEdit(QWidget *parent) : QLineEdit(parent)
{
    // A text that the program has set does not count as typed
    connect(this, &QLineEdit::textChanged, this, [this] { m_isTyping = isModified(); });
    connect(this, &QLineEdit::returnPressed, this, [this] {
        m_isTyping = false;
        selectAll();
    });
}

bool ValueEdit::event(QEvent *event)
{
    switch (event->type()) {
    case QEvent::FocusOut:
    case QEvent::FocusIn:    // while a message is open, the keys go elsewhere without a FocusOut
        m_isTyping &= IsInterruption(*static_cast<QFocusEvent *>(event));
        m_wasClicked = false;
        break;
    case QEvent::MouseButtonDblClick:
        m_isTyping &= text().contains(u' ');    // one word is marked whole: of 37.5 Qt would mark only a part
        m_wasClicked = false;
        break;
    case QEvent::KeyPress:
        m_wasClicked = false;
        if (WouldUnmark(*this, *static_cast<QKeyEvent *>(event)))
            return true;
        break;
    case QEvent::MouseButtonPress:
        if (selectedText() == text())
            m_isTyping = m_wasClicked;    // a second click; but what is marked after a refusal is typed anew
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
    // Turned into capitals, the text counts for Qt as the program's, and a click would mark it while the nurse types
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

// What is to be entered in place of the selection: the whole text, or nothing where there is no room for it, since half
// an instruction may be another one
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

// Keeps the mouse on the line where it was pressed, as long as it moves only a few pixels. On the next line it would
// mark the text between, and the next letter would replace that. A click above the first line means that line, and not
// the start of the text, where Qt would go.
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
        m_lineY = cursorRect().center().y();    // the line was half out of sight, and has moved at the press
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
        m_beginsWord &= !event->isAccepted();    // false once the cursor was moved; Shift and Escape are not accepted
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
    new NumberFilter;    // the application owns it
}

void ClearOptions(std::initializer_list<QAbstractButton *> options)
{
    for (QAbstractButton *option : options) {
        option->setAutoExclusive(false);
        option->setChecked(false);
        option->setAutoExclusive(true);
    }
}
