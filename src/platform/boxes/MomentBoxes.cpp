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
            if (m_time)
                m_time->SetRecent(m_date->QDateTimeEdit::date() >= m_now.date().addDays(-1));
        };
        connect(box, &QDateTimeEdit::dateTimeChanged, this, change);
        connect(box, &MomentEdit::Entered, this, change);
    }
    if (time)
        time->SetDay(date);
    if (latest == Latest::Now)
        date->SetLatest([this] { return m_database.Now().date(); });
    m_clock.setObjectName(u"tmrRefresh"_s);
    connect(&m_clock, &QTimer::timeout, this, [this] { PassAMinute(); });
    m_clock.start(60'000);
    date->installEventFilter(this);
}

// The clock stands still on a page that she has left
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
    const QDateTime entered(day, m_time ? m_time->time() : QTime(0, 0));
    if (m_latest == Latest::Any || !IsChanged())
        return entered;
    RequireHalfOfDay(entered);
    const QDateTime moment = m_isDayChanged || !m_time ? entered : OnMeantDay(entered);
    RequirePast(moment);
    if (moment != entered)
        ShowEntered(moment);
    return moment;
}

// Of a time without a date: at 11:58 PM, neither "0000" nor "12:00" belongs to the day that has passed. What is stored
// may have been on either day.
QDateTime MomentBoxes::OnMeantDay(const QDateTime &entered)
{
    constexpr int hour = 60 * 60;
    const bool mayBeMidnight = m_time->LacksHalf() && entered.time().hour() == 12;
    const QDateTime next = entered.addSecs((mayBeMidnight ? 12 : 24) * hour);
    if (m_isStored) {
        if (qAbs(m_shown.secsTo(next)) < 2 * hour || m_shown.secsTo(entered) > 22 * hour)
            throw RefusedEntry(m_date, {u"Is it still the same day? Please enter the date too."_s, Icon::Warning});
        return entered;
    }
    const bool isNearer = m_shown.secsTo(next) < entered.secsTo(m_shown);
    return isNearer && next <= m_changedAt.addSecs(hour) ? next : entered;
}

void MomentBoxes::ShowEntered(const QDateTime &moment)
{
    const QScopedValueRollback setting(m_isSetting, true);
    m_date->Allow(moment.date());
    m_date->setDate(moment.date());
    m_time->setTime(moment.time());
}

void MomentBoxes::RequireNotEarlier(const QDate &entered)
{
    if (m_earliest.isValid() && entered < m_earliest)
        throw RefusedEntry(m_date,
                           {u"The date must not be earlier than %1."_s.arg(DateText(m_earliest)), Icon::Warning});
}

// Yesterday's "10:30" may have been in the evening: the box shows AM only because it is morning now, or was when the
// record was saved. Its "12:00", typed in the morning, may have been the midnight that ended the day.
void MomentBoxes::RequireHalfOfDay(const QDateTime &entered)
{
    const int hour = entered.time().hour();
    const int firstSure = m_shown.time().hour() < 12 ? 13 : 12;
    if (!m_time || !m_time->LacksHalf() || hour >= firstSure || entered.date() >= m_shown.date())
        return;
    if (hour % 12 > 0)
        throw RefusedEntry(
            m_time, {u"Was it %1 AM or PM? Please type A or P."_s.arg(entered.toString(u"h:mm"_s)), Icon::Warning});
    const QDateTime noon = entered.addSecs((12 - hour) * 60 * 60);
    throw RefusedEntry(m_time,
                       {u"Was it %1 or %2? Please type A or P, and check the date."_s.arg(
                            DateTimeText(noon), DateTimeText(noon.addSecs(12 * 60 * 60))),
                        Icon::Warning});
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
    if (m_time)
        m_time->SetRecent(true);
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
