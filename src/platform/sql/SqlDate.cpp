#include "SqlDate.h"

#include "platform/database/Database.h"

#include <QLocale>
#include <QRegularExpression>

#include <cmath>

namespace {

constexpr int dayLength = 86'400'000;    // ms
const QDate dayZero(1900, 1, 1);

// Empty for the styles 0 and 100, which StyledDate writes itself
QString FormOf(int style)
{
    static const QHash<int, QString> forms{
        {1, u"MM/dd/yy"_s},
        {3, u"dd/MM/yy"_s},
        {8, u"HH:mm:ss"_s},
        {12, u"yyMMdd"_s},
        {20, u"yyyy-MM-dd HH:mm:ss"_s},
        {21, u"yyyy-MM-dd HH:mm:ss.zzz"_s},
        {23, u"yyyy-MM-dd"_s},
        {101, u"MM/dd/yyyy"_s},
        {102, u"yyyy.MM.dd"_s},
        {103, u"dd/MM/yyyy"_s},
        {104, u"dd.MM.yyyy"_s},
        {105, u"dd-MM-yyyy"_s},
        {106, u"dd MMM yyyy"_s},
        {107, u"MMM dd, yyyy"_s},
        {108, u"HH:mm:ss"_s},
        {110, u"MM-dd-yyyy"_s},
        {111, u"yyyy/MM/dd"_s},
        {112, u"yyyyMMdd"_s},
        {114, u"HH:mm:ss:zzz"_s},
        {120, u"yyyy-MM-dd HH:mm:ss"_s},
        {121, u"yyyy-MM-dd HH:mm:ss.zzz"_s},
    };
    if (style != 0 && style != 100 && !forms.contains(style))
        throw DatabaseError(DatabaseError::Statement,
                            u"The embedded hospital does not know the date style %1."_s.arg(style));
    return forms.value(style);
}

int YearOf(const QString &digits)
{
    const int year = digits.toInt();
    return digits.size() > 2 ? year : year + (year < 50 ? 2000 : 1900);
}

int MonthOf(const QString &name)
{
    for (int month = 1; month <= 12; ++month) {
        const QString whole = QLocale::c().monthName(month);
        if (name.compare(whole, Qt::CaseInsensitive) == 0 || name.compare(whole.left(3), Qt::CaseInsensitive) == 0)
            return month;
    }
    return 0;
}

QDate DayFromText(const QString &text, bool isDayFirst)
{
    static const QRegularExpression numbers(uR"(^(\d{1,4})[-/.](\d\d?)[-/.](\d{1,4})$)"_s);
    static const QRegularExpression packed(uR"(^(\d\d|\d{4})(\d\d)(\d\d)$)"_s);
    static const QRegularExpression monthFirst(uR"(^([A-Za-z]+) +(\d\d?),? +(\d{4})$)"_s);
    static const QRegularExpression dayFirst(uR"(^(\d\d?)[- ]([A-Za-z]+)[- ](\d{4})$)"_s);
    if (text.isEmpty())
        return dayZero;
    if (const auto found = numbers.match(text); found.hasMatch()) {
        QStringList parts = found.capturedTexts().mid(1);
        const int year = YearOf(parts.takeAt(parts[0].size() == 4 ? 0 : 2));
        return QDate(year, parts[isDayFirst].toInt(), parts[!isDayFirst].toInt());
    }
    if (const auto found = packed.match(text); found.hasMatch())
        return QDate(YearOf(found.captured(1)), found.captured(2).toInt(), found.captured(3).toInt());
    if (const auto found = monthFirst.match(text); found.hasMatch())
        return QDate(found.captured(3).toInt(), MonthOf(found.captured(1)), found.captured(2).toInt());
    if (const auto found = dayFirst.match(text); found.hasMatch())
        return QDate(found.captured(3).toInt(), MonthOf(found.captured(2)), found.captured(1).toInt());
    return {};
}

}

// A SQL Server keeps time in steps of 1/300 second, so its milliseconds end in 0, 3 or 7
std::string ToSqlDate(const QDateTime &moment)
{
    const int rounded = int(std::llround(double((moment.time().msecsSinceStartOfDay() * 3 + 5) / 10) / 0.3));
    const QDate day = moment.date().addDays(rounded / dayLength);
    const QTime time = QTime::fromMSecsSinceStartOfDay(rounded % dayLength);
    if (day.year() < 1753 || day.year() > 9999)
        throw DatabaseError(DatabaseError::Statement, u"A date is out of the range of datetime."_s);
    char text[80];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d.%03d", day.year(), day.month(), day.day(),
                  time.hour(), time.minute(), time.second(), time.msec());
    return text;
}

QDateTime ReadSqlDate(std::string_view text, Qt::TimeSpec zone)
{
    const auto number = [text](size_t from, size_t digits) {
        int value = 0;
        for (const char digit : text.substr(from, digits))
            value = value * 10 + (digit - '0');
        return value;
    };
    return QDateTime(QDate(number(0, 4), number(5, 2), number(8, 2)),
                     QTime(number(11, 2), number(14, 2), number(17, 2), number(20, 3)), zone);
}

QDateTime DateFromDays(double days)
{
    return dayZero.startOfDay(Qt::UTC).addMSecs(std::llround(days * dayLength));
}

double DaysOf(const QDateTime &moment)
{
    return double(dayZero.daysTo(moment.date())) + double(moment.time().msecsSinceStartOfDay()) / dayLength;
}

QDateTime DateFromText(const QString &text, int style)
{
    static const QRegularExpression clock(uR"((?:^|[ T])(\d\d?):(\d\d?)(?::(\d\d?)(?:\.(\d{1,3}))?)? *([AP]M)?$)"_s,
                                          QRegularExpression::CaseInsensitiveOption);
    const QString whole = text.trimmed();
    const auto found = clock.match(whole);
    const QString half = found.captured(5).toUpper();
    int hour = found.captured(1).toInt();
    if (half == u"PM" && hour < 12)
        hour += 12;
    else if (half == u"AM" && hour >= 12)
        hour = hour == 12 ? 0 : -1;
    const QTime time(hour, found.captured(2).toInt(), found.captured(3).toInt(),
                     found.captured(4).leftJustified(3, u'0').toInt());
    const QDate day = DayFromText(found.hasMatch() ? whole.left(found.capturedStart()).trimmed() : whole,
                                  FormOf(style).startsWith(u"dd"));
    return day.isValid() && time.isValid() ? QDateTime(day, time, Qt::UTC) : QDateTime();
}

QString StyledDate(const QDateTime &moment, int style)
{
    const auto written = [&moment](const QString &form) { return QLocale::c().toString(moment, form); };
    if (const QString form = FormOf(style); !form.isEmpty())
        return written(form);
    return written(u"MMM"_s) + written(u"d yyyy"_s).rightJustified(8) + written(u"h:mmAP"_s).rightJustified(8);
}
