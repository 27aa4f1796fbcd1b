#include "MomentBoxes.h"

#include "Database.h"
#include "Formats.h"
#include "Refusal.h"

#include <QScopedValueRollback>

MomentBoxes::MomentBoxes(Database &database, DateEdit *date, TimeEdit *time, Latest latest)
    : QObject(date), m_database(database), m_date(date), m_time(time), m_latest(latest), m_clock(this)
{
    for (MomentEdit *box : std::initializer_list<MomentEdit *>{date, time}) {
        if (!box)
            continue;
        const auto change = [this] { m_isChanged |= !m_isSetting; };
        connect(box, &QDateTimeEdit::dateTimeChanged, this, change);
        connect(box, &MomentEdit::Entered, this, change);
    }
    if (latest == Latest::Now)
        date->SetLatest([this] { return m_database.Now().date(); });
    m_clock.setObjectName(u"tmrRefresh"_s);
    connect(&m_clock, &QTimer::timeout, this, [this] { PassAMinute(); });
    m_clock.start(60'000);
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
    const QDateTime moment(m_date->date(), m_time ? m_time->time() : QTime(0, 0));
    if (m_latest == Latest::Now && IsChanged())
        RequirePast(moment);
    return moment;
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
    m_isChanged = false;
    m_date->Allow(moment.date());
    m_date->setDate(moment.date());
    if (m_time)
        m_isProposed ? m_time->Propose(moment.time()) : m_time->setTime(moment.time());
}

void MomentBoxes::Propose(const QDateTime &now)
{
    m_isProposed = true;
    m_isUnknown = false;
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
        const QDateTime now = m_database.Now();
        if (FollowsClock())
            Propose(now);
        else
            m_date->Allow(now.date());
    } catch (const DatabaseError &) {
        return;    // the next minute tries again
    }
}
