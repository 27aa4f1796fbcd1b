#include "DateEdits.h"

#include "Formats.h"
#include "Keys.h"
#include "Literals.h"
#include "Refusal.h"

#include <QCalendarWidget>
#include <QKeyEvent>
#include <QLineEdit>

namespace {

// A report of a day, a month or a year ends before the next one, which a server's datetime must still hold
const QDate lastUsable(9998, 12, 31);

bool IsText(const QKeyEvent &event)
{
    return !event.text().isEmpty() && event.text()[0].isPrint()
        && !(event.modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier));
}

bool ChangesText(QKeyEvent &event)
{
    return IsText(event) || event.key() == Qt::Key_Backspace || event.key() == Qt::Key_Delete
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
    m_partSize = 0;
    m_before.clear();
    m_after.clear();
}

void MomentEdit::CheckEntry()
{
    if (!HasTyped())
        return;
    Read(lineEdit()->text());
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

// The part that she is in, unless she has marked everything
void MomentEdit::MarkWhatIsReplaced()
{
    const QLineEdit &line = *lineEdit();
    if (line.selectedText() == line.text())
        return;
    SelectPart(currentSectionIndex());
    const QString part = line.selectedText();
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
        if (size <= m_partSize && std::all_of(typed.begin(), typed.end(), [](QChar c) { return c.isDigit(); }))
            return;
        line.setText(typed);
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
    const bool isSideways = key == Qt::Key_Left || key == Qt::Key_Right;
    if (IsPartTyped() && isSideways && TryRead())
        return SelectPart(currentSectionIndex() + (key == Qt::Key_Left ? -1 : 1));
    if (HasTyped() ? IsStep(key) : isReadOnly() || !ChangesText(*event))
        return QDateTimeEdit::keyPressEvent(event);
    if (!HasTyped() && IsText(*event) && u"/-: "_s.contains(event->text()))
        return SelectPart(currentSectionIndex() + 1);
    if (!HasTyped())
        MarkWhatIsReplaced();
    lineEdit()->event(event);
    if (HasTyped())
        KeepPartOrWhole();
}

void MomentEdit::stepBy(int steps)
{
    if (TryRead())
        QDateTimeEdit::stepBy(steps);
}

// A click into the box begins anew
bool MomentEdit::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() == QEvent::MouseButtonPress)
        TryRead();
    return QDateTimeEdit::eventFilter(watched, event);
}

void MomentEdit::mousePressEvent(QMouseEvent *event)
{
    TryRead();    // for the calendar
    QDateTimeEdit::mousePressEvent(event);
    if (calendarPopup())    // the day that the box shows can be chosen too
        connect(calendarWidget(), &QCalendarWidget::clicked, this, &MomentEdit::Entered, Qt::UniqueConnection);
}

// Qt's own would put the former value in the place of a text that it cannot read, and so with the two that follow
void MomentEdit::focusInEvent(QFocusEvent *event)
{
    if (HasTyped())
        QAbstractSpinBox::focusInEvent(event);
    else
        QDateTimeEdit::focusInEvent(event);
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

// Tab goes from part to part, but leaves the box after a whole date or time
bool MomentEdit::focusNextPrevChild(bool next)
{
    const bool isWhole = HasTyped() && !IsPartTyped();
    return !isWhole && TryRead() ? QDateTimeEdit::focusNextPrevChild(next) : QAbstractSpinBox::focusNextPrevChild(next);
}

// Qt measures a box by its first and last value, whose ones are narrower than other digits
QSize MomentEdit::sizeHint() const
{
    constexpr int arrowAndMargins = 36;
    const QString widest = locale().toString(QDateTime({2040, 4, 4}, {4, 40, 40}), displayFormat());
    return QDateTimeEdit::sizeHint().expandedTo({fontMetrics().horizontalAdvance(widest) + arrowAndMargins, 0});
}

DateEdit::DateEdit(QWidget *parent) : MomentEdit(QDate(2000, 1, 1), QMetaType::QDate, parent)
{
    SetUnit(Unit::Day);
    setMinimumDate({1753, 1, 1});    // the first that a server's datetime holds
}

void DateEdit::SetUnit(Unit unit)
{
    m_unit = unit;
    setDisplayFormat(unit == Unit::Day ? u"MM/dd/yyyy"_s : unit == Unit::Month ? u"MM/yyyy"_s : u"yyyy"_s);
    setCalendarPopup(unit == Unit::Day);
}

void DateEdit::Allow(const QDate &date)
{
    setDateRange(qMin(minimumDate(), date), qMax(maximumDate(), date));
}

QDate DateEdit::date()
{
    CheckEntry();
    return QDateTimeEdit::date();
}

void DateEdit::setDate(const QDate &date)
{
    ForgetTyped();
    QDateTimeEdit::setDate(date);
}

void DateEdit::SetMoment(const QDateTime &moment)
{
    setDate(moment.date());
    m_time = moment.time();
}

void DateEdit::Read(const QString &typed)
{
    const auto day = ReadDate(typed, QDateTimeEdit::date(), m_unit);
    if (!day)
        Refuse(
            u"\"%1\" is no date. Please enter it like %2."_s.arg(typed, QDate(2026, 12, 26).toString(displayFormat())));
    if (m_latest && *day > maximumDate())
        Allow(m_latest());
    const QDate latest = qMin(maximumDate(), lastUsable);
    if (*day > latest)
        Refuse(u"The date must not be later than %1."_s.arg(DateText(latest)));
    if (*day < minimumDate())
        Refuse(u"The date must not be earlier than %1."_s.arg(DateText(minimumDate())));
    setDate(*day);
}

TimeEdit::TimeEdit(QWidget *parent) : MomentEdit(QTime(0, 0), QMetaType::QTime, parent)
{
    setDisplayFormat(u"hh:mm:ss AP"_s);
}

QTime TimeEdit::time()
{
    CheckEntry();
    return QDateTimeEdit::time();
}

void TimeEdit::setTime(const QTime &time)
{
    ForgetTyped();
    QDateTimeEdit::setTime(time);
}

void TimeEdit::Read(const QString &typed)
{
    // Beside a single part that was typed, the AM or PM is only what was shown
    const QString whole = IsPartTyped() ? typed.section(u' ', 0, 0) : typed;
    const auto time = ReadTime(whole, QDateTimeEdit::time());
    if (!time)
        Refuse(u"\"%1\" is no time. Please enter it like 02:30 PM or 14:30."_s.arg(typed));
    setTime(*time);
}

// "A" or "P" alone changes only the half of the day
void TimeEdit::keyPressEvent(QKeyEvent *event)
{
    const int key = event->key();
    const bool isHalf = (key == Qt::Key_A || key == Qt::Key_P || key == Qt::Key_M)
        && !(event->modifiers() & ~Qt::ShiftModifier) && !isReadOnly();
    if (!isHalf || HasTyped())
        return MomentEdit::keyPressEvent(event);
    if (key != Qt::Key_M && (key == Qt::Key_P) != (QDateTimeEdit::time().hour() >= 12))
        setTime(QDateTimeEdit::time().addSecs(12 * 60 * 60));
    Q_EMIT Entered();
}
