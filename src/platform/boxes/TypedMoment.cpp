#include "TypedMoment.h"

#include "platform/text/Literals.h"

#include <QRegularExpression>

#include <functional>

namespace {

// Where AM or PM was not typed, isAfternoon decides, and is given the time as one of the morning
std::optional<QTime> Read(const QString &typed, const std::function<bool(const QTime &)> &isAfternoon)
{
    static const QRegularExpression form(
        uR"(^(?|(\d\d?):(\d\d?)(?::(\d\d?))?|(\d\d?)(\d\d)(\d\d)?|(\d\d?)(?= ?[AMNP]|$)) ?(?|([AP])M?|(NN|MN|H))?$)"_s,
        QRegularExpression::CaseInsensitiveOption);
    const QRegularExpressionMatch parts = form.match(typed.trimmed());
    if (!parts.hasMatch())
        return std::nullopt;
    const int hour = parts.captured(1).toInt();
    const QString sign = parts.captured(4).toUpper();
    if (sign.endsWith(u'N') && hour != 12)
        return std::nullopt;    // only "12nn" is noon, and "12mn" midnight
    const QString half = sign == u"NN" ? u"P"_s : sign == u"MN" ? u"A"_s : sign == u"H" ? QString() : sign;
    const bool isFourDigits = parts.capturedLength(1) == 2 && parts.capturedStart(2) == parts.capturedEnd(1);
    const bool isOf24Hours = hour == 0 || hour > 12 || sign == u"H" || (isFourDigits && half.isEmpty());
    if (isOf24Hours && !half.isEmpty() && (half == u"P") != (hour > 12))
        return std::nullopt;    // "00:30 PM" may mean either half
    const QTime time(isOf24Hours ? hour : hour % 12, parts.captured(2).toInt(), parts.captured(3).toInt());
    if (!time.isValid() || isOf24Hours)
        return time.isValid() ? std::optional(time) : std::nullopt;
    return (half.isEmpty() ? isAfternoon(time) : half == u"P") ? time.addSecs(12 * 60 * 60) : time;
}

}

std::optional<QDate> ReadDate(const QString &typed, const QDate &around, DateUnit unit, const QDate &latest)
{
    static const QRegularExpression forms[] = {
        QRegularExpression(uR"(^(?|(\d\d?)[/-](\d\d?)(?:[/-](\d\d|\d{4}))?|(\d\d)(\d\d)(\d\d|\d{4})?)$)"_s),
        QRegularExpression(uR"(^(\d\d?)()(?:[/-]?(\d\d|\d{4}))?$)"_s),
        QRegularExpression(uR"(^()()(\d\d|\d{4})$)"_s),
    };
    const QRegularExpressionMatch parts = forms[int(unit)].match(typed.trimmed());
    if (!parts.hasMatch())
        return std::nullopt;
    const auto dayIn = [&](int year) {
        const int month = parts.capturedLength(1) > 0 ? parts.captured(1).toInt() : around.month();
        const int lastDay = QDate(year, month, 1).daysInMonth();
        return QDate(year, month,
                     parts.capturedLength(2) > 0 ? parts.captured(2).toInt() : qMin(around.day(), lastDay));
    };
    if (parts.capturedLength(3) > 0) {
        const QDate day = dayIn(parts.captured(3).toInt() + (parts.capturedLength(3) == 2 ? 2000 : 0));
        return day.isValid() ? std::optional(day) : std::nullopt;
    }
    std::optional<QDate> nearest;
    for (const int year : {around.year() - 1, around.year(), around.year() + 1}) {
        const QDate day = dayIn(year);
        if (!day.isValid() || (latest.isValid() && day > latest))
            continue;
        if (!nearest || qAbs(day.daysTo(around)) < qAbs(nearest->daysTo(around)))
            nearest = day;
    }
    return nearest;
}

std::optional<QTime> ReadTime(const QString &typed, const QTime &shown)
{
    return Read(typed, [&](const QTime &morning) { return shown.hour() >= (morning.hour() == 0 ? 1 : 12); });
}

std::optional<QTime> ReadPlannedTime(const QString &typed, const QDate &day, const QDateTime &now)
{
    return Read(
        typed, [&](const QTime &morning) { return day == now.date() ? morning <= now.time() : morning < QTime(7, 0); });
}

bool MayBeEitherHalf(const QString &typed, const QDate &day, const QDateTime &now)
{
    bool isEarlyOrLate = false;
    Read(typed, [&](const QTime &morning) { return isEarlyOrLate = morning.hour() == 5 || morning.hour() == 6; });
    return isEarlyOrLate && day != now.date();
}

QString HalfQuestion(const QString &typed)
{
    return u"Is it %1 AM or PM? Please enter it again with A or P, like 02:30 PM."_s.arg(typed.section(u':', 0, 1));
}

bool LacksHalf(const QString &typed)
{
    bool isOpen = false;
    Read(typed, [&](const QTime &) { return isOpen = true; });
    return isOpen;
}
