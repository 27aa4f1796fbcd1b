#pragma once

#include "MomentEdit.h"
#include "TypedMoment.h"

#include <functional>

// "12/26/2026", with a calendar
class DateEdit : public MomentEdit
{
    Q_OBJECT

public:
    using Unit = DateUnit;

    explicit DateEdit(QWidget *parent = nullptr);

    // A month or a year is still a whole date, on the day that was set
    void SetUnit(Unit unit);

    // No later day can be typed than the one that the clock then gives
    void SetLatest(const std::function<QDate()> &latest) { m_latest = latest; }

    // For what is planned: a day without its year lies from two months before this one to ten months after it
    void PlanFrom(const QDate &today) { m_around = today.addMonths(4); }

    // The first and the last day of a list that reaches until now. In December it may begin in this year's January, and
    // it may end with the running month.
    void BeginList() { m_beginsList = true; }
    void EndList() { m_endsList = true; }

    // Widens the limits where a stored date lies outside them
    void Allow(const QDate &date);

    // These hide Qt's own, which know nothing of what is being typed
    QDate date();
    void setDate(const QDate &date);

    // A day with a time that is kept, though not shown. Qt's own setDateTime would move it to another time zone.
    void SetMoment(const QDateTime &moment);
    QDateTime Moment() { return {date(), m_time}; }

private:
    void Read(const QString &typed) override;
    std::optional<QDate> ReadWhole(const QString &typed, const QDate &latest) const;
    std::optional<QDate> ReadMonth(const QString &typed, const QDate &latest) const;

    Unit m_unit = Unit::Day;
    bool m_beginsList = false, m_endsList = false;
    QDate m_around;
    std::function<QDate()> m_latest;
    QTime m_time{0, 0};
};

// "05:01:02 AM", whatever the workstation's language
class TimeEdit : public MomentEdit
{
    Q_OBJECT

public:
    explicit TimeEdit(QWidget *parent = nullptr);

    QTime time();
    void setTime(const QTime &time);

    // A proposed time's minutes and seconds are nobody's: an hour that is typed over it is a full one
    void Propose(const QTime &time);

    // Of the time that was read, with whether its half of the day is open: the one that is meant
    void SetMeaning(const std::function<QTime(const QTime &read, bool isHalfOpen)> &meaning) { m_meaning = meaning; }

    // What was proposed for one day is refused for another, since nobody has entered it
    void SetDay(DateEdit *day) { m_day = day; }

    // The time belongs to something that is planned for that day
    void PlanFor(DateEdit *day, const std::function<QDateTime()> &now);

    void stepBy(int steps) override;

    // Neither AM nor PM was typed
    bool LacksHalf() const { return m_isHalfOpen; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Read(const QString &typed) override;
    void FollowDay();

    bool m_isProposed = false;
    bool m_isHalfOpen = false;
    DateEdit *m_day = nullptr;
    QDate m_proposedDay;    // until an hour is entered
    std::function<QDateTime()> m_now;
    std::function<QTime(const QTime &, bool)> m_meaning;
};
