#include "TypedMoment.h"

#include "Literals.h"

#include <QRegularExpression>

std::optional<QDate> ReadDate(const QString &typed, const QDate &shown, DateUnit unit)
{
    static const QRegularExpression forms[] = {
        QRegularExpression(uR"(^(?|(\d\d?)[/-](\d\d?)(?:[/-](\d\d|\d{4}))?|(\d\d)(\d\d)(\d\d|\d{4})?)$)"_s),
        QRegularExpression(uR"(^(\d\d?)()[/-]?(\d\d|\d{4})$)"_s),
        QRegularExpression(uR"(^()()(\d\d|\d{4})$)"_s),
    };
    const QRegularExpressionMatch parts = forms[int(unit)].match(typed.trimmed());
    if (!parts.hasMatch())
        return std::nullopt;
    const auto part = [&](int place, int otherwise) {
        return parts.capturedLength(place) > 0 ? parts.captured(place).toInt() : otherwise;
    };
    const int year = part(3, shown.year()) + (parts.capturedLength(3) == 2 ? 2000 : 0);
    const int month = part(1, shown.month());
    const int lastDay = QDate(year, month, 1).daysInMonth();
    const QDate day(year, month, part(2, qMin(shown.day(), lastDay)));
    return day.isValid() ? std::optional(day) : std::nullopt;
}

std::optional<QTime> ReadTime(const QString &typed, const QTime &shown)
{
    static const QRegularExpression form(
        uR"(^(?|(\d\d?):(\d\d?)(?::(\d\d?))?|(\d\d?)(\d\d)(\d\d)?|(\d\d?)(?= ?[AP])) ?(?:([AP])M?)?$)"_s,
        QRegularExpression::CaseInsensitiveOption);
    const QRegularExpressionMatch parts = form.match(typed.trimmed());
    if (!parts.hasMatch())
        return std::nullopt;
    int hour = parts.captured(1).toInt();
    const QString half = parts.captured(4).toUpper();
    if (hour >= 1 && hour <= 12)
        hour = hour % 12 + ((half.isEmpty() ? shown.hour() >= 12 : half == u"P") ? 12 : 0);
    else if (!half.isEmpty() && (half == u"P") != (hour > 12))
        return std::nullopt;    // "00:30 PM" may mean either half
    const QTime time(hour, parts.captured(2).toInt(), parts.captured(3).toInt());
    return time.isValid() ? std::optional(time) : std::nullopt;
}
