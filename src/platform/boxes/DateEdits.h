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

    // No day can be typed that is later than the one that "latest" gives at that moment
    void SetLatest(const std::function<QDate()> &latest) { m_latest = latest; }

    // For what is planned: a day without its year lies from two months before this one to ten months after it
    void PlanFrom(const QDate &today) { m_around = today.addMonths(4); }

    // The box holds the first day of a list that reaches until now: "01/05", typed in December, is this year's January,
    // and is not refused as the one to come
    void SetAsFirstDay() { m_beginsList = true; }
    // It holds the last day of such a list, which may be any day of the running month
    void SetAsLastDay() { m_endsList = true; }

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

    // Shows a time that nobody has entered. When the nurse types only an hour over it, that is a full hour: the minutes
    // and seconds of the proposal do not stay.
    void Propose(const QTime &time);

    // Lets "meaning" change each time that was read, such as 08:00 AM into 08:00 PM. It is told whether the half of the
    // day, AM or PM, was not typed.
    void SetMeaning(const std::function<QTime(const QTime &read, bool lacksHalf)> &meaning) { m_meaning = meaning; }

    // The box of the day to which the time belongs. Once another day is entered there, a time that was only proposed is
    // refused: nobody has entered it for that day.
    void SetDay(DateEdit *day) { m_day = day; }

    // The same for something that is planned: a time without AM or PM is read as ReadPlannedTime says
    void PlanFor(DateEdit *day, const std::function<QDateTime()> &now);

    void stepBy(int steps) override;

    // Whether AM or PM was not typed, and may still change
    bool LacksHalf() const { return m_lacksHalf; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Read(const QString &typed) override;
    void FollowDay();

    bool m_isProposed = false;
    bool m_lacksHalf = false;
    DateEdit *m_day = nullptr;
    QDate m_proposedDay;    // for which the time was proposed; null once an hour was entered
    std::function<QDateTime()> m_now;
    std::function<QTime(const QTime &, bool)> m_meaning;
};
