#include "DateEdits.h"

#include "Keys.h"
#include "Literals.h"

#include <QKeyEvent>
#include <QLineEdit>
#include <QRegularExpression>

namespace {

// The box moves on by itself when a part is full. The slash or colon typed after it must not move on once more, or
// "08:30" would put the 30 into the seconds.
class SeparatorFilter : public QObject
{
public:
    explicit SeparatorFilter(QDateTimeEdit *box) : QObject(box), m_box(box) { box->installEventFilter(this); }

    bool eventFilter(QObject *, QEvent *event) override
    {
        if (event->type() != QEvent::KeyPress || static_cast<QKeyEvent *>(event)->key() == Qt::Key_Shift)
            return false;
        const QString typed = static_cast<QKeyEvent *>(event)->text();
        const int part = m_box->currentSectionIndex();
        const bool hasMovedOn = m_partOfDigit >= 0 && m_partOfDigit != part;
        m_partOfDigit = typed.size() == 1 && typed[0].isDigit() ? part : -1;
        return hasMovedOn && (typed == u"/" || typed == u":" || typed == u" ");
    }

private:
    QDateTimeEdit *const m_box;
    int m_partOfDigit = -1;    // where the last key went, if it was a digit
};

// The box judges each part as it is typed. In January it takes no "12" for the month if the date may not lie in the
// future, and ends up with another day without a word. So a date that was typed whole is set whole.
class WholeDateFilter : public QObject
{
public:
    explicit WholeDateFilter(QDateEdit *box) : QObject(box), m_box(box) { box->installEventFilter(this); }

    bool eventFilter(QObject *, QEvent *event) override
    {
        if (event->type() == QEvent::FocusOut)
            EndTyping();
        if (event->type() != QEvent::KeyPress || m_box->isReadOnly())
            return false;
        const int key = static_cast<QKeyEvent *>(event)->key();
        if (IsEnter(key) || key == Qt::Key_Tab || key == Qt::Key_Backtab || key == Qt::Key_Alt)
            EndTyping();
        else if (key == Qt::Key_Slash || (key >= Qt::Key_0 && key <= Qt::Key_9))
            m_typed += QChar(key);
        else if (key != Qt::Key_Shift)
            m_typed.clear();

        const QDate typed = Typed(4, 0);
        if (!typed.isValid())
            return false;
        m_typed.clear();
        m_box->setDate(typed);
        m_box->findChild<QLineEdit *>()->end(false);    // the box may have refused keys and stayed in an earlier part
        return true;
    }

private:
    QDate Typed(int yearDigits, int century) const
    {
        const QRegularExpression wholeDate(uR"(^(?|(\d\d?)/(\d\d?)/|(\d\d)(\d\d))(\d{%1})$)"_s.arg(yearDigits));
        const QRegularExpressionMatch parts = wholeDate.match(m_typed);
        return {century + parts.captured(3).toInt(), parts.captured(1).toInt(), parts.captured(2).toInt()};
    }

    // A year of two digits is known as such only now
    void EndTyping()
    {
        if (const QDate typed = Typed(2, 2000); typed.isValid())
            m_box->setDate(typed);
        m_typed.clear();
    }

    QDateEdit *const m_box;
    QString m_typed;    // the digits and slashes since any other key
};

// Qt measures a box by its first and last value, whose ones are narrower than other digits
QSize WithRoomForWideDigits(const QDateTimeEdit &box, const QSize &usual)
{
    constexpr int arrowAndMargins = 36;
    const QString widest = box.locale().toString(QDateTime({2040, 4, 4}, {4, 40, 40}), box.displayFormat());
    return usual.expandedTo({box.fontMetrics().horizontalAdvance(widest) + arrowAndMargins, 0});
}

}

DateEdit::DateEdit(QWidget *parent) : QDateEdit(parent)
{
    setLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    SetUnit(Unit::Day);
    new SeparatorFilter(this);
    new WholeDateFilter(this);    // the last filter is the first to see a key
}

void DateEdit::SetMoment(const QDateTime &moment)
{
    setDate(moment.date());
    m_time = moment.time();
}

void DateEdit::SetUnit(Unit unit)
{
    setDisplayFormat(unit == Unit::Day ? u"MM/dd/yyyy"_s : unit == Unit::Month ? u"MM/yyyy"_s : u"yyyy"_s);
    setCalendarPopup(unit == Unit::Day);
}

QSize DateEdit::sizeHint() const
{
    return WithRoomForWideDigits(*this, QDateEdit::sizeHint());
}

TimeEdit::TimeEdit(QWidget *parent) : QTimeEdit(parent)
{
    setLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    setDisplayFormat(u"hh:mm:ss AP"_s);
    new SeparatorFilter(this);
}

QSize TimeEdit::sizeHint() const
{
    return WithRoomForWideDigits(*this, QTimeEdit::sizeHint());
}

// "A" or "P" is enough. The box alone would take a single letter back without a word when it is left.
void TimeEdit::keyPressEvent(QKeyEvent *event)
{
    const int key = event->key();
    const bool isHalfOfDay = key == Qt::Key_A || key == Qt::Key_P;
    if (isReadOnly() || (event->modifiers() & ~Qt::ShiftModifier) || (!isHalfOfDay && key != Qt::Key_M))
        return QTimeEdit::keyPressEvent(event);
    interpretText();
    if (isHalfOfDay && (key == Qt::Key_P) != (time().hour() >= 12))
        setTime(time().addSecs(12 * 60 * 60));
}
