#pragma once

#include "Operations.h"

#include <QWidget>

// One day of the operating rooms, without scrolling: a column for each room, with the hours from top to bottom. What is
// white is free.
class RoomCalendar : public QWidget
{
    Q_OBJECT

public:
    explicit RoomCalendar(QWidget *parent = nullptr);

    // Called before a read. Until Show is called, the calendar says that the day could not be read: a failed read must
    // not look like a free day.
    void Clear();
    // A booking outside the day's hours or rooms widens them
    void Show(const OperatingDay &day, const QList<Booking> &bookings);

    bool IsRead() const { return m_isRead; }
    const QList<Booking> &Bookings() const { return m_bookings; }
    QRect PlaceOf(int booking) const;

    QSize minimumSizeHint() const override { return {270, 300}; }

Q_SIGNALS:
    void Chosen(const Booking &booking);    // by a double-click

protected:
    void paintEvent(QPaintEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;

private:
    QRect Sheet() const;    // without the rooms' names and the hours
    int Left(int room) const;
    int Top(int minute) const;
    void PaintGrid(QPainter &painter) const;
    void PaintBooking(QPainter &painter, int booking) const;

    QStringList m_rooms;
    QList<Booking> m_bookings;
    int m_first = 0, m_last = 0;    // the hours that are shown, in minutes from midnight
    int m_step = 0;                 // between two lines, in minutes
    bool m_isRead = false;
};
