#include "MomentEdit.h"

#include "Edits.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Literals.h"

#include <QCalendarWidget>
#include <QKeyEvent>
#include <QLineEdit>
#include <QScopedValueRollback>

namespace {

bool MayChangeText(QKeyEvent &event)
{
    return !TypedSign(event).isNull() || event.key() == Qt::Key_Backspace || event.key() == Qt::Key_Delete
        || event.matches(QKeySequence::Paste) || event.matches(QKeySequence::Cut);
}

// Whether the key counts the marked part up or down
bool IsStep(int key)
{
    return key == Qt::Key_Up || key == Qt::Key_Down || key == Qt::Key_PageUp || key == Qt::Key_PageDown;
}

}

// Qt judges each key by the part it falls into, and makes 01:30 of "14:30". So it hears nothing of what is typed until
// that was read as a whole: see SetTyped.
MomentEdit::MomentEdit(const QVariant &start, QMetaType::Type type, QWidget *parent)
    : QDateTimeEdit(start, type, parent)
{
    setLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    lineEdit()->setValidator(nullptr);
    disconnect(lineEdit(), &QLineEdit::textChanged, this, nullptr);
    connect(lineEdit(), &QLineEdit::textChanged, this, [this] { SetTyped(true); });
    lineEdit()->installEventFilter(this);
}

// While something typed is unread, the line sends no signals to Qt. That they are blocked is also the only mark of it.
void MomentEdit::SetTyped(bool hasTyped)
{
    lineEdit()->blockSignals(hasTyped);
}

bool MomentEdit::HasTyped() const
{
    return lineEdit()->signalsBlocked();
}

void MomentEdit::ForgetTyped()
{
    SetTyped(false);
    m_wantsAllDigits = false;
    m_partSize = 0;
    m_before.clear();
    m_after.clear();
}

void MomentEdit::ShowUnread(const QString &typed)
{
    ForgetTyped();
    lineEdit()->selectAll();
    lineEdit()->insert(typed);
}

void MomentEdit::CheckEntry()
{
    if (!HasTyped())
        return;
    const QString typed = lineEdit()->text();
    const QString part = typed.mid(m_before.size(), typed.size() - m_before.size() - m_after.size());
    if (m_wantsAllDigits && m_partSize == 2 && part.size() == 1)
        Refuse(u"\"%1\" lacks a digit. Please enter everything again, like %2."_s.arg(
            part, dateTime().toString(displayFormat())));
    Read(typed);
    Q_EMIT Entered();
}

void MomentEdit::Refuse(const QString &text)
{
    throw RefusedEntry(this, {text, Icon::Warning});
}

// Reads what was typed, in a place where nobody can be told why it is refused. Then it stays in the box, unread, and is
// refused again by whoever asks for the value.
bool MomentEdit::TryRead()
{
    try {
        CheckEntry();
        return true;
    } catch (const std::exception &) {
        return false;
    }
}

void MomentEdit::SelectPart(int index)
{
    setSelectedSection(sectionAt(qBound(0, index, sectionCount() - 1)));
}

// After a click, marks the part under it, which the next digits then replace. Everything is marked where the nurse has
// dragged over several parts, has clicked behind the date, or on the seconds: a "9" typed there is meant as an hour.
void MomentEdit::MarkClicked(const QPoint &place)
{
    QLineEdit &line = *lineEdit();
    const QString format = displayFormat();
    const auto partOf = [&](qsizetype sign) {
        return int(
            std::ranges::count_if(format.first(qBound(0, sign, format.size())), [](QChar c) { return !c.isLetter(); }));
    };
    const QString dragged = line.selectedText();
    const qsizetype marked = dragged.size(), start = line.selectionStart();
    const int cursor = line.cursorPositionAt(place);
    const QString around = format.mid(cursor - 1, 2);
    // A click on the sign after the day or the minutes means these, and not the year or the seconds
    const int halfASlash = fontMetrics().horizontalAdvance(u'/') / 2;
    const bool isBehindDay = around == u"/y"_s && line.cursorPositionAt(place - QPoint(halfASlash, 0)) < cursor;
    const int part = partOf(marked ? start + marked - 1 : cursor - (isBehindDay || around == u":s"_s));
    const bool isSeveral = marked > 1 && partOf(start + !format[start].isLetter()) != part;
    const bool isBehindDate = calendarPopup() && place.x() > fontMetrics().horizontalAdvance(text() + u'0');
    if (isSeveral || isBehindDate || sectionAt(part) == SecondSection)
        return line.selectAll();
    SelectPart(part);
    m_isPartChosen = true;
    m_wantsAllDigits = std::ranges::count_if(dragged, [](QChar c) { return c.isDigit(); }) == 1;
}

// The marked part is about to be typed over: notes its size and what stands around it, unless everything is marked
void MomentEdit::BeginPart()
{
    const QLineEdit &line = *lineEdit();
    const QString part = line.selectedText();
    if (part == line.text())
        return;
    m_partSize = !part.isEmpty() && part[0].isDigit() ? part.size() : 0;
    m_before = line.text().left(line.selectionStart());
    m_after = line.text().mid(line.selectionEnd());
}

// More digits than the part has room for begin a whole date or time: the text around them then goes away
void MomentEdit::EndPartIfTooLong()
{
    if (m_before.isEmpty() && m_after.isEmpty())
        return;
    QLineEdit &line = *lineEdit();
    const QString text = line.text();
    const qsizetype size = text.size() - m_before.size() - m_after.size();
    if (size >= 0 && text.startsWith(m_before) && text.endsWith(m_after)) {
        const QString typed = text.mid(m_before.size(), size);
        const bool isDay = size == 4 && typed < u"1300"_s;    // "0105", typed over a year, is January 5
        if (size <= m_partSize && !isDay
            && std::all_of(typed.begin(), typed.end(), [](QChar c) { return c.isDigit(); }))
            return;
        line.selectAll();
        line.insert(typed);
    }
    m_partSize = 0;
    m_before.clear();
    m_after.clear();
}

void MomentEdit::keyPressEvent(QKeyEvent *event)
{
    const int key = event->key();
    if (IsEnter(key))
        return event->ignore();    // the window asks CheckEntry
    const bool isSideways
        = (key == Qt::Key_Left || key == Qt::Key_Right) && !(event->modifiers() & ~Qt::KeypadModifier);
    if (isSideways && (!HasTyped() || IsPartTyped())) {
        const QScopedValueRollback goingOn(m_isGoingOn, true);
        m_isPartChosen = true;
        if (TryRead())
            SelectPart(currentSectionIndex() + (key == Qt::Key_Left ? -1 : 1));
        return;
    }
    if (HasTyped() ? IsStep(key) : isReadOnly() || !MayChangeText(*event))
        return QDateTimeEdit::keyPressEvent(event);
    if (!HasTyped() && u"/-: "_s.contains(TypedSign(*event)))
        return SelectPart(currentSectionIndex() + 1);
    const bool isErased = key == Qt::Key_Backspace || key == Qt::Key_Delete;
    if (isErased && lineEdit()->text() == m_before + m_after) {
        m_wantsAllDigits = false;    // the nurse sees that the part is empty, and may mean one digit
        return;                      // the parts beside it stay
    }
    if (!HasTyped()) {
        if (!lineEdit()->hasSelectedText())
            SelectPart(currentSectionIndex());
        if (isErased && u"AM|PM"_s.contains(lineEdit()->selectedText()))
            return;    // "A" or "P" replaces it
        BeginPart();
        // "5", typed after Backspace, may be meant to replace the last digit alone. But "07" has only one that counts.
        m_wantsAllDigits |= isErased && !lineEdit()->selectedText().startsWith(u'0');
    }
    lineEdit()->event(event);
    if (!lineEdit()->isUndoAvailable())
        ForgetTyped();    // the nurse has taken it back by Ctrl+Z
    if (HasTyped())
        EndPartIfTooLong();
}

void MomentEdit::stepBy(int steps)
{
    if (TryRead())
        QDateTimeEdit::stepBy(steps);
}

// For the line of the box, where a click marks what is to be typed anew, and for its open calendar
bool MomentEdit::eventFilter(QObject *watched, QEvent *event)
{
    // A digit typed while the calendar is open closes it and goes into the box: Qt's calendar would make a day of the
    // year 1753 of "01/18"
    if (event->type() == QEvent::KeyPress && watched != lineEdit()) {
        auto &key = *static_cast<QKeyEvent *>(event);
        if (!TypedSign(key).isDigit())
            return false;
        calendarWidget()->window()->close();
        setFocus();
        lineEdit()->selectAll();
        keyPressEvent(&key);
        return true;
    }
    const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::MouseButtonDblClick;
    if (isPress && !TryRead() && lineEdit()->selectedText() == lineEdit()->text())
        return MarkAllAtClick(*lineEdit(), *event);
    if (event->type() == QEvent::MouseButtonRelease && !HasTyped()) {
        MarkClicked(static_cast<QMouseEvent *>(event)->position().toPoint());
        return true;
    }
    return QDateTimeEdit::eventFilter(watched, event);
}

void MomentEdit::mousePressEvent(QMouseEvent *event)
{
    TryRead();    // so that the calendar opens at what was typed
    QDateTimeEdit::mousePressEvent(event);
    if (!calendarPopup())
        return;
    // The day that the box shows can be chosen too
    connect(calendarWidget(), &QCalendarWidget::clicked, this, &MomentEdit::Entered, Qt::UniqueConnection);
    calendarWidget()->focusProxy()->installEventFilter(this);
}

// While something typed is unread, this and the next two events bypass QDateTimeEdit, which would show the former value
void MomentEdit::focusInEvent(QFocusEvent *event)
{
    m_isPartChosen = false;
    if (HasTyped())
        return QAbstractSpinBox::focusInEvent(event);
    QDateTimeEdit::focusInEvent(event);
    if (event->reason() == Qt::BacktabFocusReason)
        SelectPart(0);
}

void MomentEdit::focusOutEvent(QFocusEvent *event)
{
    if (!IsInterruption(*event))
        TryRead();
    if (!HasTyped())
        return QDateTimeEdit::focusOutEvent(event);
    lineEdit()->event(event);
    QWidget::focusOutEvent(event);
}

void MomentEdit::showEvent(QShowEvent *event)
{
    if (!HasTyped())
        QDateTimeEdit::showEvent(event);
}

// Qt's own goes from part to part
bool MomentEdit::focusNextPrevChild(bool next)
{
    return QAbstractSpinBox::focusNextPrevChild(next);
}

// Qt measures a box by its first and last value, whose ones are narrower than other digits
QSize MomentEdit::sizeHint() const
{
    constexpr int arrowAndMargins = 36;
    const QString widest = locale().toString(QDateTime({2040, 4, 4}, {4, 40, 40}), displayFormat());
    return QDateTimeEdit::sizeHint().expandedTo({fontMetrics().horizontalAdvance(widest) + arrowAndMargins, 0});
}
