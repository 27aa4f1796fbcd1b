#include "DateEdits.h"

#include "platform/text/Formats.h"
#include "platform/text/Literals.h"

#include <QKeyEvent>
#include <QRegularExpression>

namespace {

// A server's datetime ends with the year 9999. A report of a year asks for all that comes before the next one, and that
// must still fit.
const QDate lastUsable(9998, 12, 31);

QDate LastOfMonth(const QDate &day)
{
    return {day.year(), day.month(), day.daysInMonth()};
}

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
    if (m_unit == Unit::Day && IsFirstPartTyped() && !IsPartChosen())
        Refuse(u"Is \"%1\" the month or the day? Please enter both, like 12/26."_s.arg(typed.section(u'/', 0, 0)));
    const QDate latest = qMin(m_latest ? m_latest() : maximumDate(), lastUsable);
    const auto day = IsFirstPartTyped() && m_unit != Unit::Year ? ReadMonth(typed, latest) : ReadWhole(typed, latest);
    if (!day)
        Refuse(
            u"\"%1\" is no date. Please enter it like %2."_s.arg(typed, QDate(2026, 12, 26).toString(displayFormat())));
    if (*day > latest && !(m_endsList && *day <= LastOfMonth(latest)))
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
    // A day in the next weeks is refused as too late, and not taken for last year's
    const auto nearest = ReadDate(typed, latest, m_unit);
    const bool isSoon = nearest && latest < *nearest && *nearest < latest.addMonths(1);
    if (isSoon && !(m_beginsList && nearest->year() > latest.year()))
        return nearest;
    return ReadDate(typed, latest, m_unit, latest);
}

// Where only the month was typed. The year is the nearest that fits. The day stays: one that this month lacks is
// refused, or becomes its last one while the nurse goes on to type the day as well.
std::optional<QDate> DateEdit::ReadMonth(const QString &typed, const QDate &latest) const
{
    const QDate shown = QDateTimeEdit::date();
    // Near the latest day, and not near what is shown, so that "12" after a mistyped "1" is in this year again
    const QDate near = shown.addYears(1) > latest ? latest : shown;
    auto first = ReadDate(typed.section(u'/', 0, 0), {near.year(), near.month(), 1}, Unit::Month, latest);
    if (!first)
        return std::nullopt;
    if (m_around.isValid() && *first <= m_around.addMonths(-7))
        first = first->addYears(1);    // what is planned does not lie months back
    if (IsGoingOn() || m_unit == Unit::Month) {
        const QDate last = LastOfMonth(*first);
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
    m_lacksHalf = false;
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
    m_lacksHalf = false;
    m_proposedDay = {};
    MomentEdit::stepBy(steps);
}

// The day was changed after a time without AM or PM, such as "9:30": on that day it may mean the other half
void TimeEdit::FollowDay()
{
    if (!m_lacksHalf || HasTyped())
        return;
    try {
        const QString typed = text().section(u' ', 0, 0);
        const QDate day = m_day->QDateTimeEdit::date();
        if (MayBeEitherHalf(typed, day, m_now()))
            return ShowUnread(typed);    // to be completed by A or P
        QDateTimeEdit::setTime(ReadPlannedTime(typed, day, m_now()).value());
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
                            : ReadTime(whole, QDateTimeEdit::time());
    if (!time)
        Refuse(u"\"%1\" is no time. Please enter it like 02:30 PM or 14:30."_s.arg(typed));
    // What is planned may also lie in the half that was shown, if it is near the shown time and not in the night. "6"
    // typed over 07:30 AM may be 6 AM, but "2" is not 2 AM, nor is "8" over 03:00 PM 8 PM.
    const QTime shown = QDateTimeEdit::time();
    const auto ofSameHalf = ReadTime(whole, shown);
    const bool isNear = ofSameHalf->hour() >= 5 && shown.secsTo(*ofSameHalf) < 4 * 60 * 60;
    const bool mayBeShownHalf = !m_isProposed && time != ofSameHalf && isNear;
    if (m_now && (mayBeShownHalf || MayBeEitherHalf(whole, m_day->QDateTimeEdit::date(), m_now()))) {
        if (!IsGoingOn())    // else the nurse still types the minutes
            ShowUnread(whole);
        Refuse(HalfQuestion(whole));
    }
    const bool lacksHalf = ::LacksHalf(whole) || (m_lacksHalf && IsPartTyped());
    // Where only the minutes were typed, the hour is still one that nobody has entered
    const QDate proposedDay = IsPartTyped() && !IsFirstPartTyped() ? m_proposedDay : QDate();
    setTime(m_meaning ? m_meaning(*time, lacksHalf) : *time);
    m_lacksHalf = lacksHalf;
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
    m_lacksHalf &= key == Qt::Key_M;
    if (key != Qt::Key_M && (key == Qt::Key_P) != (QDateTimeEdit::time().hour() >= 12))
        QDateTimeEdit::setTime(QDateTimeEdit::time().addSecs(12 * 60 * 60));
    Q_EMIT Entered();
}
