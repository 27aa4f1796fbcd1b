#include "DateEdits.h"

#include "Edits.h"
#include "Formats.h"
#include "Keys.h"
#include "Literals.h"
#include "Refusal.h"

#include <QCalendarWidget>
#include <QKeyEvent>
#include <QLineEdit>
#include <QRegularExpression>
#include <QScopedValueRollback>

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
    m_wantsAllDigits = false;
    m_partSize = 0;
    m_before.clear();
    m_after.clear();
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
        if (TryRead())
            SelectPart(currentSectionIndex() + (key == Qt::Key_Left ? -1 : 1));
        return;
    }
    if (HasTyped() ? IsStep(key) : isReadOnly() || !ChangesText(*event))
        return QDateTimeEdit::keyPressEvent(event);
    if (!HasTyped() && IsText(*event) && u"/-: "_s.contains(event->text()))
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
        if (!IsText(key) || !key.text()[0].isDigit())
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
    const QDate latest = qMin(m_latest ? m_latest() : maximumDate(), lastUsable);
    const QDate lastMeant = m_lastMeant.isValid() ? qMin(m_lastMeant, latest) : latest;
    const auto day
        = IsFirstPartTyped() && m_unit != Unit::Year ? ReadMonth(typed, lastMeant) : ReadWhole(typed, lastMeant);
    if (!day)
        Refuse(
            u"\"%1\" is no date. Please enter it like %2."_s.arg(typed, QDate(2026, 12, 26).toString(displayFormat())));
    if (*day > latest)
        Refuse(u"The date must not be later than %1."_s.arg(DateText(latest)));
    if (*day < minimumDate())
        Refuse(u"The date must not be earlier than %1."_s.arg(DateText(minimumDate())));
    Allow(*day);
    setDate(*day);
}

std::optional<QDate> DateEdit::ReadWhole(const QString &typed, const QDate &latest) const
{
    if (latest >= lastUsable)
        return ReadDate(typed, m_around.isValid() ? m_around : QDateTimeEdit::date(), m_unit);
    const auto nearest = ReadDate(typed, latest, m_unit);
    if (m_latest && nearest && latest < *nearest && *nearest <= latest.addDays(7))
        return nearest;    // tomorrow's date in a record is refused as too late, and not taken for last year's
    return ReadDate(typed, latest, m_unit, latest);
}

// The year follows the month. So does the day, but only while she goes on to type it.
std::optional<QDate> DateEdit::ReadMonth(const QString &typed, const QDate &latest) const
{
    const QDate shown = QDateTimeEdit::date();
    // After a mistyped "1", "12" is in this year again
    const QDate near = shown.addYears(1) > latest ? latest : shown;
    auto first = ReadDate(typed.section(u'/', 0, 0), {near.year(), near.month(), 1}, Unit::Month, latest);
    if (!first)
        return std::nullopt;
    if (m_around.isValid() && *first <= m_around.addMonths(-7))
        first = first->addYears(1);    // what is planned does not lie months back
    if (IsGoingOn() || m_unit == Unit::Month) {
        const QDate last = first->addDays(first->daysInMonth() - 1);
        const QDate sameDay = first->addDays(qMin(shown.day(), first->daysInMonth()) - 1);
        return qBound(qMin(minimumDate(), last), sameDay, latest);    // but never in another month
    }
    const QDate day(first->year(), first->month(), shown.day());
    return day.isValid() ? std::optional(day) : std::nullopt;
}

TimeEdit::TimeEdit(QWidget *parent) : MomentEdit(QTime(0, 0), QMetaType::QTime, parent)
{
    setDisplayFormat(u"hh:mm:ss AP"_s);
}

QTime TimeEdit::time()
{
    CheckEntry();
    if (m_day && m_proposedDay.isValid() && m_day->QDateTimeEdit::date() != m_proposedDay)
        Refuse(u"Please enter the time of %1 too."_s.arg(DateText(m_day->QDateTimeEdit::date())));
    return QDateTimeEdit::time();
}

void TimeEdit::setTime(const QTime &time)
{
    ForgetTyped();
    m_isProposed = false;
    m_isHalfOpen = false;
    m_proposedDay = {};
    QDateTimeEdit::setTime(time);
}

void TimeEdit::Propose(const QTime &time)
{
    setTime(time);
    m_isProposed = true;
    if (m_day)
        m_proposedDay = m_day->QDateTimeEdit::date();
}

void TimeEdit::PlanFor(DateEdit *day, const std::function<QDateTime()> &now)
{
    SetDay(day);
    m_now = now;
    connect(day, &DateEdit::dateChanged, this, [this] { FollowDay(); });
}

void TimeEdit::stepBy(int steps)
{
    if (!TryRead())
        return;
    m_isProposed = false;    // also for whoever hears of the change
    m_isHalfOpen = false;
    m_proposedDay = {};
    MomentEdit::stepBy(steps);
}

// "9:30" was typed, and then another day
void TimeEdit::FollowDay()
{
    if (!m_isHalfOpen || HasTyped())
        return;
    try {
        const QString typed = text().section(u' ', 0, 0);
        setTime(ReadPlannedTime(typed, m_day->QDateTimeEdit::date(), m_now()).value());
        m_isHalfOpen = true;
    } catch (const std::exception &) {
        return;    // it stays as it is shown
    }
}

void TimeEdit::Read(const QString &typed)
{
    QString whole = typed;
    if (IsPartTyped() && m_isProposed) {
        static const QRegularExpression digit(u"\\d"_s);
        whole = typed.chopped(AfterPart().size()) + QString(AfterPart()).replace(digit, u"0"_s);
    }
    if (IsFirstPartTyped())
        whole = whole.section(u' ', 0, 0);    // the AM or PM is only what was shown
    const auto time = m_now ? ReadPlannedTime(whole, m_day->QDateTimeEdit::date(), m_now())
                            : ReadTime(whole, QDateTimeEdit::time(), m_isProposed && m_isRecent);
    if (!time)
        Refuse(u"\"%1\" is no time. Please enter it like 02:30 PM or 14:30."_s.arg(typed));
    const bool isHalfOpen = IsHalfOpen(whole) || (m_isHalfOpen && IsPartTyped());
    // Behind a click on the minutes, "9" leaves an hour that nobody has entered
    const QDate proposedDay = IsPartTyped() && !IsFirstPartTyped() ? m_proposedDay : QDate();
    setTime(*time);
    m_isHalfOpen = isHalfOpen;
    m_proposedDay = proposedDay;
}

// "A" or "P" alone changes only the half of the day
void TimeEdit::keyPressEvent(QKeyEvent *event)
{
    const int key = event->key();
    const bool isHalf = (key == Qt::Key_A || key == Qt::Key_P || key == Qt::Key_M)
        && !(event->modifiers() & ~Qt::ShiftModifier) && !isReadOnly();
    if (!isHalf || HasTyped())
        return MomentEdit::keyPressEvent(event);
    if (key != Qt::Key_M && (key == Qt::Key_P) != (QDateTimeEdit::time().hour() >= 12)) {
        const bool isProposed = m_isProposed;
        const QDate proposedDay = m_proposedDay;
        setTime(QDateTimeEdit::time().addSecs(12 * 60 * 60));
        m_isProposed = isProposed;
        m_proposedDay = proposedDay;
    }
    m_isHalfOpen &= key == Qt::Key_M;
    Q_EMIT Entered();
}
