#pragma once

#include <QDateTimeEdit>

// "12/26/2026", with a calendar
class DateEdit : public QDateEdit
{
    Q_OBJECT

public:
    enum class Unit { Day, Month, Year };

    explicit DateEdit(QWidget *parent = nullptr);

    // A month or a year is still a whole date, on the day that was set
    void SetUnit(Unit unit);

    // A day with a time that is kept, though not shown. Qt's own setDateTime would move it to another time zone.
    void SetMoment(const QDateTime &moment);
    QDateTime Moment() const { return {date(), m_time}; }

    QSize sizeHint() const override;

private:
    QTime m_time{0, 0};
};

// "05:01:02 AM", whatever the workstation's language
class TimeEdit : public QTimeEdit
{
    Q_OBJECT

public:
    explicit TimeEdit(QWidget *parent = nullptr);

    QSize sizeHint() const override;

protected:
    void keyPressEvent(QKeyEvent *event) override;
};
