#pragma once

#include "Operations.h"

#include <QWidget>

// One day of the operating rooms, all of it in sight: rooms across, time down. What is white is free.
class RoomCalendar : public QWidget
{
    Q_OBJECT

public:
    explicit RoomCalendar(QWidget *parent = nullptr);

    // Before a read. Until Show it says that the day could not be read, which must not look like a free day.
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
    int m_first = 0, m_last = 0, m_step = 0;    // minutes from midnight
    bool m_isRead = false;
};
