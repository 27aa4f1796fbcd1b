#include "MomentBoxes.h"

#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"
#include "platform/text/Formats.h"

#include <QScopedValueRollback>

MomentBoxes::MomentBoxes(Database &database, DateEdit *date, TimeEdit *time, Latest latest)
    : QObject(date), m_database(database), m_date(date), m_time(time), m_latest(latest), m_clock(this)
{
    for (MomentEdit *box : std::initializer_list<MomentEdit *>{date, time}) {
        if (!box)
            continue;
        const auto change = [this, box] {
            if (m_isSetting)
                return;
            m_isChanged = true;
            m_isDayChanged |= box == m_date;
            m_changedAt = m_now;
        };
        connect(box, &QDateTimeEdit::dateTimeChanged, this, change);
        connect(box, &MomentEdit::Entered, this, change);
        if (time && latest == Latest::Now)
            connect(box, &MomentEdit::Entered, this, &MomentBoxes::ShowMeant);
    }
    if (time)
        time->SetDay(date);
    if (time && latest == Latest::Now)
        time->SetMeaning([this](const QTime &read, bool lacksHalf) { return MomentMeantBy(read, lacksHalf).time(); });
    if (latest == Latest::Now)
        date->SetLatest([this] { return m_database.Now().date(); });
    m_clock.setObjectName(u"tmrRefresh"_s);
    connect(&m_clock, &QTimer::timeout, this, [this] { PassAMinute(); });
    m_clock.start(60'000);
    date->installEventFilter(this);
}

// Boxes that were out of sight have not followed the clock, and do so at once when they are shown again
bool MomentBoxes::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() == QEvent::Show)
        PassAMinute();
    return QObject::eventFilter(watched, event);
}

void MomentBoxes::ProposeNow()
{
    m_isProposed = true;
    m_isChanged = false;    // also when the clock cannot be read now
    Propose(m_database.Now());
}

void MomentBoxes::Show(const QDateTime &stored)
{
    m_isProposed = false;
    m_isStored = true;
    m_isUnknown = !stored.isValid();
    Set(m_isUnknown ? m_database.Now() : stored);
}

QDateTime MomentBoxes::Moment()
{
    if (FollowsClock())
        ProposeNow();
    if (m_isUnknown && !IsChanged())
        throw RefusedEntry(m_date,
                           {u"The date that is stored here cannot be read. Please enter it again."_s, Icon::Warning});
    const QDate day = m_date->date();
    if (m_isDayChanged)
        RequireNotEarlier(day);
    const QTime time = m_time ? m_time->time() : QTime(0, 0);
    const QDateTime entered(m_date->date(), time);    // reading the time may have changed the day
    if (m_latest == Latest::Any || !IsChanged())
        return entered;
    if (m_time) {
        RequireHalfOfDay(entered);
        RequireSameDay(entered);
    }
    RequirePast(entered);
    return entered;
}

// What has happened is meant to be the last such time that has passed: at 2 PM "8:00" was in the morning, and soon
// after midnight "11:45 PM" was yesterday. But the next such time is meant, and refused later as still to come, where
// it is just ahead, as "3:00" at 2:58 PM or "0000" at 11:58 PM, or where the last one was yesterday and over twelve
// hours ago. A day that the nurse has entered, before or after the time, stays, and the last such time on it is meant.
QDateTime MomentBoxes::MomentMeantBy(const QTime &time, bool lacksHalf) const
{
    const QDateTime entered(m_date->QDateTimeEdit::date(), time);
    if (m_isStored)
        return entered;
    constexpr int hour = 60 * 60;
    const int between = (lacksHalf ? 12 : 24) * hour;
    QDateTime last(m_now.date().addDays(1), time);
    while (last > m_now)
        last = last.addSecs(-between);
    const QDateTime next = last.addSecs(between);
    const bool isJustAhead = m_now.secsTo(next) < (next.date() == m_now.date() ? 4 : 1) * hour;
    const bool isLongPast = last.date() < m_now.date() && last.secsTo(m_now) >= 12 * hour;
    const QDateTime meant = isJustAhead || isLongPast ? next : last;
    if (!m_isDayChanged || meant.date() == entered.date())
        return meant;
    const QDateTime later = entered.addSecs(12 * hour);
    return lacksHalf && later.date() == entered.date() ? later : entered;
}

// As soon as a time was entered, so that the nurse sees which day it means
void MomentBoxes::ShowMeant()
{
    if (m_date->HasTyped() || m_time->HasTyped())
        return;
    const QDateTime meant = MomentMeantBy(m_time->QDateTimeEdit::time(), m_time->LacksHalf());
    const QScopedValueRollback setting(m_isSetting, true);
    m_date->Allow(meant.date());
    m_date->setDate(meant.date());
    m_time->QDateTimeEdit::setTime(meant.time());    // it still lacks its half, which may be another on another day
}

void MomentBoxes::RequireNotEarlier(const QDate &entered)
{
    if (m_earliest.isValid() && entered < m_earliest)
        throw RefusedEntry(m_date,
                           {u"The date must not be earlier than %1."_s.arg(DateText(m_earliest)), Icon::Warning});
}

// Refuses a time without AM or PM where either may be meant: on an earlier day that the nurse has entered, where
// "12:00" may also be the midnight that ended it, and over a stored time. It is clear enough where it lies less than
// three hours from the stored moment, or from now where none is stored; and from noon to 5 PM, if that moment is in the
// afternoon too.
void MomentBoxes::RequireHalfOfDay(const QDateTime &entered)
{
    const int hour = entered.time().hour();
    const QDateTime &known = m_isStored ? m_shown : m_changedAt;
    const bool isEarlierDay = m_isDayChanged && entered.date() < known.date();
    const bool isCorrected = m_isStored && hour % 12 > 0 && (hour >= 12 || entered.addSecs(12 * 60 * 60) <= m_now);
    const bool isOfAfternoon = known.time().hour() >= 12 && hour >= 12 && hour < 17;
    const bool isNear = qAbs(entered.secsTo(known)) < 3 * 60 * 60;
    if (!m_time->LacksHalf() || (!isEarlierDay && !isCorrected) || isOfAfternoon || isNear)
        return;
    if (hour % 12 > 0)
        throw RefusedEntry(
            m_time,
            {u"Was it %1 AM or PM? Please type A or P."_s.arg(entered.toString(u"h:mm AP"_s).section(u' ', 0, 0)),
             Icon::Warning});
    const QDateTime noon = entered.addSecs((12 - hour) * 60 * 60);
    throw RefusedEntry(m_time,
                       {u"Was it %1 or %2? Please type A or P, and check the date."_s.arg(
                            DateTimeText(noon), DateTimeText(noon.addSecs(12 * 60 * 60))),
                        Icon::Warning});
}

// Refuses a new time over a stored one where it may belong to the day before or after, as 11:50 PM over 12:10 AM, until
// the date was entered, too
void MomentBoxes::RequireSameDay(const QDateTime &entered)
{
    constexpr int hour = 60 * 60;
    const bool mayBeMidnight = m_time->LacksHalf() && entered.time().hour() == 12;
    const QDateTime next = entered.addSecs((mayBeMidnight ? 12 : 24) * hour);
    const bool isOtherSide = qAbs(m_shown.secsTo(next)) < 2 * hour || m_shown.secsTo(entered) > 22 * hour;
    if (m_isStored && !m_isDayChanged && isOtherSide)
        throw RefusedEntry(m_date, {u"Is it still the same day? Please enter the date too."_s, Icon::Warning});
}

void MomentBoxes::RequirePast(const QDateTime &entered)
{
    if (entered <= m_database.Now())
        return;
    throw RefusedEntry(
        m_time ? static_cast<QWidget *>(m_time) : m_date,
        {u"%1 is still to come. Please correct the date or the time."_s.arg(DateTimeText(entered)), Icon::Warning});
}

void MomentBoxes::Set(const QDateTime &moment)
{
    const QScopedValueRollback setting(m_isSetting, true);
    m_isChanged = m_isDayChanged = false;
    m_shown = moment;
    m_date->Allow(moment.date());
    m_date->setDate(moment.date());
    if (m_time)
        m_isProposed ? m_time->Propose(moment.time()) : m_time->setTime(moment.time());
}

void MomentBoxes::Propose(const QDateTime &now)
{
    m_isProposed = true;
    m_isUnknown = m_isStored = false;
    m_now = now;
    Set(m_proposal ? m_proposal(now) : now);
    if (m_latest == Latest::Now)
        m_date->setMaximumDate(now.date());    // a corrected record may have widened it
}

void MomentBoxes::PassAMinute()
{
    if (!m_date->isVisible() || (!FollowsClock() && m_latest == Latest::Any))
        return;
    try {
        const TimeLimit brief(m_database, 5);
        const QDateTime now = m_now = m_database.Now();
        if (FollowsClock())
            Propose(now);
        else
            m_date->Allow(now.date());
    } catch (const DatabaseError &) {
        return;    // the next minute tries again
    }
}
