#include "RoomCalendar.h"

#include "platform/look/Theme.h"
#include "platform/look/WrappedText.h"

#include <QMouseEvent>
#include <QPainter>

namespace {

constexpr int hour = 60;
constexpr int midnight = 24 * hour;

int MinuteOf(const QTime &time)
{
    return time.msecsSinceStartOfDay() / 60'000;
}

int EndOf(const Booking &booking)
{
    return MinuteOf(booking.start) + booking.minutes;
}

QString Clock(int minute, const QString &format = u"h:mm AP"_s)
{
    return QLocale::c().toString(QTime(0, 0).addSecs(minute * 60), format);
}

}

RoomCalendar::RoomCalendar(QWidget *parent) : QWidget(parent)
{
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Expanding);
    setToolTip(u"Double-click a booking to see its details."_s);
}

void RoomCalendar::Clear()
{
    m_isRead = false;
    m_bookings.clear();
    update();
}

void RoomCalendar::Show(const OperatingDay &day, const QList<Booking> &bookings)
{
    m_bookings = bookings;
    m_rooms = day.rooms;
    m_step = day.stepMinutes;
    m_first = MinuteOf(day.start) / hour * hour;
    m_last = qMin(midnight, MinuteOf(day.start) + day.hours * hour);
    for (const Booking &booking : std::as_const(m_bookings)) {
        if (!m_rooms.contains(booking.room))
            m_rooms.append(booking.room);
        m_first = qMin(m_first, MinuteOf(booking.start) / hour * hour);
        m_last = qMax(m_last, qMin(midnight, EndOf(booking) + m_step));
    }
    m_isRead = true;
    update();
}

QRect RoomCalendar::Sheet() const
{
    return rect().adjusted(fontMetrics().horizontalAdvance(u"12 AM"_s) + 12, fontMetrics().height() + 10, -1, -1);
}

int RoomCalendar::Left(int room) const
{
    return Sheet().left() + Sheet().width() * room / int(m_rooms.size());
}

int RoomCalendar::Top(int minute) const
{
    return Sheet().top() + Sheet().height() * (qMin(minute, m_last) - m_first) / (m_last - m_first);
}

// Where two are booked into one room at once, the later leaves a strip of the earlier in sight
QRect RoomCalendar::PlaceOf(int booking) const
{
    const Booking &own = m_bookings[booking];
    const auto covered = std::count_if(m_bookings.begin(), m_bookings.begin() + booking, [&own](const Booking &other) {
        return other.room == own.room && MinuteOf(other.start) < EndOf(own) && MinuteOf(own.start) < EndOf(other);
    });
    const int room = int(m_rooms.indexOf(own.room));
    const int top = Top(MinuteOf(own.start));
    return {QPoint(Left(room) + 2 + 14 * int(covered), top + 1),
            QPoint(Left(room + 1) - 2, qMax(top + 8, Top(EndOf(own)) - 1))};
}

void RoomCalendar::paintEvent(QPaintEvent *)
{
    QPainter painter(this);
    painter.fillRect(rect(), Color::Ground);
    if (m_isRead && !m_rooms.isEmpty()) {
        PaintGrid(painter);
        for (int booking = 0; booking < m_bookings.size(); ++booking)
            PaintBooking(painter, booking);
    } else {
        painter.setPen(m_isRead ? Color::Muted : Color::Danger);
        painter.drawText(rect(), Qt::AlignCenter,
                         m_isRead ? u"No operating rooms"_s : u"The schedule could not be read"_s);
    }
    painter.setPen(Color::Border);
    painter.drawRect(rect().adjusted(0, 0, -1, -1));
}

void RoomCalendar::PaintGrid(QPainter &painter) const
{
    const QRect sheet = Sheet();
    painter.fillRect(sheet, Color::Paper);
    painter.setPen(Tint(Color::Rule, 0.5));
    for (int minute = m_first; minute < m_last; minute += m_step)
        painter.drawLine(sheet.left(), Top(minute), sheet.right(), Top(minute));
    for (int minute = m_first; minute < m_last; minute += hour) {
        painter.setPen(Color::Rule);
        painter.drawLine(0, Top(minute), sheet.right(), Top(minute));
        painter.setPen(Color::Muted);
        painter.drawText(QRect(0, Top(minute), sheet.left() - 6, fontMetrics().height()), Qt::AlignRight,
                         Clock(minute, u"h AP"_s));
    }
    for (int room = 0; room < m_rooms.size(); ++room) {
        const QRect head(Left(room), 0, Left(room + 1) - Left(room), sheet.top());
        painter.setPen(Color::Border);
        painter.drawLine(head.left(), 0, head.left(), sheet.bottom());
        painter.setPen(Color::Text);
        painter.drawText(head, Qt::AlignCenter,
                         fontMetrics().elidedText(m_rooms[room], Qt::ElideMiddle, head.width() - 4));
    }
}

void RoomCalendar::PaintBooking(QPainter &painter, int booking) const
{
    const Booking &own = m_bookings[booking];
    const QRect place = PlaceOf(booking);
    painter.fillRect(place, Tint(Color::Accent, 0.25));
    painter.fillRect(QRect(place.topLeft(), QSize(3, place.height())), Color::Accent);

    const QRect lines = place.adjusted(6, 0, -2, 0);
    const QString start = Clock(MinuteOf(own.start)).chopped(3);    // without AM and PM
    const QString span = start + u'-' + Clock(EndOf(own)).chopped(3);
    const QString hours = fontMetrics().horizontalAdvance(span) <= lines.width() ? span : start;
    QString about = QString(own.category + u'\n' + own.DescriptionInLines()).trimmed();
    about.remove(u"Patient Name :"_s).remove(u"Procedure :"_s);

    // No letter is cut: a word that is too long, and the last line that fits, end in an ellipsis
    const QStringList wrapped = WrapText(hours + u'\n' + about, font(), lines.width());
    const int height = fontMetrics().lineSpacing(), fitting = lines.height() / height;
    painter.setPen(Color::Text);
    for (int i = 0; i < qMin(fitting, int(wrapped.size())); ++i) {
        const QString text = i + 1 == fitting ? wrapped.mid(i).join(u' ') : wrapped[i];
        painter.drawText(lines.left(), lines.top() + i * height + fontMetrics().ascent(),
                         fontMetrics().elidedText(text, Qt::ElideRight, lines.width()));
    }
}

void RoomCalendar::mouseDoubleClickEvent(QMouseEvent *event)
{
    for (int booking = int(m_bookings.size()) - 1; booking >= 0; --booking) {
        if (PlaceOf(booking).contains(event->position().toPoint())) {
            Q_EMIT Chosen(m_bookings[booking]);
            return;
        }
    }
}
