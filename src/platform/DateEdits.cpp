#include "DateEdits.h"

#include "Literals.h"

DateEdit::DateEdit(QWidget *parent) : QDateEdit(parent)
{
    setLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    SetUnit(Unit::Day);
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

TimeEdit::TimeEdit(QWidget *parent) : QTimeEdit(parent)
{
    setLocale(QLocale(QLocale::English, QLocale::UnitedStates));
    setDisplayFormat(u"hh:mm:ss AP"_s);
}
