#pragma once

#include "DateEdits.h"

#include <QTimer>

class Database;

// The moment of a record, in a date box and a time box that count as one, or its day in a date box alone. What is
// proposed follows the hospital's clock, on the screen and when it is read, until the nurse changes either box. From
// then on both stay as shown.
class MomentBoxes : public QObject
{
    Q_OBJECT

public:
    // Now is for boxes that say when something happened: a time that is entered there is the last such one, and Moment
    // refuses what is still to come
    enum class Latest { Any, Now };

    MomentBoxes(Database &database, DateEdit *date, TimeEdit *time = nullptr, Latest latest = Latest::Any);

    // Stops the clock: what is proposed stays as it is shown, until ProposeNow
    void StandStill() { m_isProposed = false; }

    // Moment then refuses an earlier day, if the nurse has entered it
    void SetEarliest(const QDate &earliest) { m_earliest = earliest; }

    // Proposes what this function makes of the present moment, in place of that
    void SetProposal(const std::function<QDateTime(const QDateTime &now)> &proposal) { m_proposal = proposal; }

    void ProposeNow();
    void Propose(const QDateTime &now);
    // Shows the moment of a stored record, which the clock does not change. An invalid one could not be read: then the
    // present one is shown, and Moment refuses it until the nurse has entered another.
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
    QDateTime MomentMeantBy(const QTime &time, bool lacksHalf) const;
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
    QDateTime m_shown;        // before the nurse changed it
    QDateTime m_now;          // the present moment when it was last read, each minute while the boxes are seen
    QDateTime m_changedAt;    // m_now when the nurse last changed a box
    QDate m_earliest;
    bool m_isProposed = false;    // and follows the clock
    bool m_isStored = false;      // the moment of a record is shown
    bool m_isUnknown = false;     // and that could not be read
    bool m_isChanged = false;     // by the nurse
    bool m_isDayChanged = false;
    bool m_isSetting = false;    // the program changes the boxes, and not the nurse
};
