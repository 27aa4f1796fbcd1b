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

bool ChangesText(QKeyEvent &event)
{
    return !TypedSign(event).isNull() || event.key() == Qt::Key_Backspace || event.key() == Qt::Key_Delete
        || event.matches(QKeySequence::Paste) || event.matches(QKeySequence::Cut);
}

bool IsStep(int key)
{
    return key == Qt::Key_Up || key == Qt::Key_Down || key == Qt::Key_PageUp || key == Qt::Key_PageDown;
}

}

// Qt judges each key by the part it falls into, and makes 01:30 of "14:30". So its line tells it nothing from the first
// change of the text until the text is read.
MomentEdit::MomentEdit(const QVariant &start, QMetaType::Type type, QWidget *parent)
    : QDateTimeEdit(start, type, parent)
{
    setLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    lineEdit()->setValidator(nullptr);
    disconnect(lineEdit(), &QLineEdit::textChanged, this, nullptr);
    connect(lineEdit(), &QLineEdit::textChanged, this, [this] { lineEdit()->blockSignals(true); });
    lineEdit()->installEventFilter(this);
}

bool MomentEdit::HasTyped() const
{
    return lineEdit()->signalsBlocked();
}

void MomentEdit::ForgetTyped()
{
    lineEdit()->blockSignals(false);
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
    lineEdit()->blockSignals(true);    // also where it stood there before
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

// Where nobody can be told. What cannot be read then stays as it was typed, for whoever reads the box.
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

// Behind a click, as in other programs: the part under it, which she sees marked. Who drags over several means them
// all, and "9" typed on the seconds is an hour.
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
    // On the sign behind the day she means the day, and nobody means the seconds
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

// The part that she is in, unless she has marked everything
void MomentEdit::TakeMarkedPart()
{
    const QLineEdit &line = *lineEdit();
    const QString part = line.selectedText();
    if (part == line.text())
        return;
    m_partSize = !part.isEmpty() && part[0].isDigit() ? part.size() : 0;
    m_before = line.text().left(line.selectionStart());
    m_after = line.text().mid(line.selectionEnd());
}

// More than a part has room for is the beginning of a whole date or time, and then stands alone
void MomentEdit::KeepPartOrWhole()
{
    if (m_before.isEmpty() && m_after.isEmpty())
        return;
    QLineEdit &line = *lineEdit();
    const QString text = line.text();
    const qsizetype size = text.size() - m_before.size() - m_after.size();
    if (size >= 0 && text.startsWith(m_before) && text.endsWith(m_after)) {
        const QString typed = text.mid(m_before.size(), size);
        const bool isDay = size == 4 && typed < u"1300"_s;    // "0105" on a year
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
    if (HasTyped() ? IsStep(key) : isReadOnly() || !ChangesText(*event))
        return QDateTimeEdit::keyPressEvent(event);
    if (!HasTyped() && u"/-: "_s.contains(TypedSign(*event)))
        return SelectPart(currentSectionIndex() + 1);
    const bool isErased = key == Qt::Key_Backspace || key == Qt::Key_Delete;
    if (isErased && lineEdit()->text() == m_before + m_after) {
        m_wantsAllDigits = false;    // by now she knows that it is empty
        return;                      // and the parts beside it stay
    }
    if (!HasTyped()) {
        if (!lineEdit()->hasSelectedText())
            SelectPart(currentSectionIndex());
        if (isErased && u"AM|PM"_s.contains(lineEdit()->selectedText()))
            return;    // "A" or "P" replaces it
        TakeMarkedPart();
        // Behind Backspace, "5" may stand for the last digit alone. But "07" has only one.
        m_wantsAllDigits |= isErased && !lineEdit()->selectedText().startsWith(u'0');
    }
    lineEdit()->event(event);
    if (!lineEdit()->isUndoAvailable())
        ForgetTyped();    // she has taken it back
    if (HasTyped())
        KeepPartOrWhole();
}

void MomentEdit::stepBy(int steps)
{
    if (TryRead())
        QDateTimeEdit::stepBy(steps);
}

// A click into the box begins anew, also over a refused text. Behind a date it means none of its parts, and certainly
// not the year. Nor does one on the seconds mean those: "9" is an hour.
bool MomentEdit::eventFilter(QObject *watched, QEvent *event)
{
    // Qt's calendar would make a day of 1753 of "01/18": what she types while it is open is typed into the box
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
    TryRead();    // for the calendar
    QDateTimeEdit::mousePressEvent(event);
    if (!calendarPopup())
        return;
    // The day that the box shows can be chosen too
    connect(calendarWidget(), &QCalendarWidget::clicked, this, &MomentEdit::Entered, Qt::UniqueConnection);
    calendarWidget()->focusProxy()->installEventFilter(this);
}

// Qt's own would put the former value in the place of a text that it cannot read, and so with the two that follow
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
    const bool comesBack = event->reason() == Qt::ActiveWindowFocusReason || event->reason() == Qt::PopupFocusReason;
    if (!comesBack)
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
