#pragma once

#include "DateEdits.h"

#include <QTimer>

class Database;

// The moment of a record, in a date box and a time box that count as one, or its day in a date box alone. A proposed
// one is the hospital's present one, both on the screen and when it is read, until the nurse changes either box; from
// then on both stay as shown.
class MomentBoxes : public QObject
{
    Q_OBJECT

public:
    // Now where the boxes say when something happened: a time that she enters is then the last such one, and Moment
    // refuses what is still to come
    enum class Latest { Any, Now };

    MomentBoxes(Database &database, DateEdit *date, TimeEdit *time = nullptr, Latest latest = Latest::Any);

    // What was proposed stays as it is, until ProposeNow
    void StandStill() { m_isProposed = false; }

    // Moment refuses an earlier day that she has entered
    void SetEarliest(const QDate &earliest) { m_earliest = earliest; }

    // Of what is proposed in place of the present moment
    void SetProposal(const std::function<QDateTime(const QDateTime &now)> &proposal) { m_proposal = proposal; }

    void ProposeNow();
    void Propose(const QDateTime &now);
    // Of a stored record, which the clock leaves alone. For a moment that could not be read Moment wants another from
    // her.
    void Show(const QDateTime &stored);

    // Throws a RefusedEntry where something else than a date and a time was typed
    QDateTime Moment();

    // Whether the nurse has changed what was proposed or shown
    bool IsChanged() const { return m_isChanged || m_date->HasTyped() || (m_time && m_time->HasTyped()); }
    bool FollowsClock() const { return m_isProposed && !IsChanged(); }
    const TimeEdit *TimeBox() const { return m_time; }

protected:
    bool eventFilter(QObject *watched, QEvent *event) override;

private:
    void Set(const QDateTime &moment);
    QDateTime Meant(const QTime &time, bool isHalfOpen) const;
    void ShowMeant();
    void RequireNotEarlier(const QDate &entered);
    void RequireHalfOfDay(const QDateTime &entered);
    void RequireSameDay(const QDateTime &entered);
    void RequirePast(const QDateTime &entered);
    void PassAMinute();

    Database &m_database;
    DateEdit *const m_date;
    TimeEdit *const m_time;    // null for a day
    const Latest m_latest;
    QTimer m_clock;
    std::function<QDateTime(const QDateTime &now)> m_proposal;
    QDateTime m_shown;    // before she changed it
    QDateTime m_now;      // as last read, each minute while the boxes are seen
    QDateTime m_changedAt;
    QDate m_earliest;
    bool m_isProposed = false;    // by the clock, and goes on with it
    bool m_isUnknown = false;     // what was shown
    bool m_isStored = false;
    bool m_isChanged = false;
    bool m_isDayChanged = false;
    bool m_isSetting = false;
};
