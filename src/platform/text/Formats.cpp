#include "Formats.h"

#include "Money.h"
#include "TypedNumber.h"

#include <QLocale>
#include <QRegularExpression>

QString DateTimeText(const QDateTime &moment)
{
    return moment.isValid() ? DateText(moment.date()) + u' ' + TimeText(moment.time()) : QString();
}

QString DateText(const QDate &day)
{
    return day.toString(u"MM/dd/yyyy");
}

QString TimeText(const QTime &time)
{
    return time.isValid() ? QLocale::c().toString(time, u"hh:mm:ss AP") : QString();
}

std::optional<QDateTime> ParseDateTime(QStringView text)
{
    // The last ones are those in which a server makes a text of a date
    static const QStringList forms{
        u"yyyy-MM-dd HH:mm:ss.zzz"_s,
        u"yyyy-MM-dd HH:mm:ss"_s,
        u"yyyy-MM-dd'T'HH:mm:ss.zzz"_s,
        u"yyyy-MM-dd'T'HH:mm:ss"_s,
        u"yyyy-MM-dd HH:mm"_s,
        u"yyyy-MM-dd"_s,
        u"MM/dd/yyyy hh:mm:ss AP"_s,
        u"M/d/yyyy h:mm:ss AP"_s,
        u"M/d/yyyy h:mm AP"_s,
        u"M/d/yyyy h:mm:ssAP"_s,
        u"M/d/yyyy h:mmAP"_s,
        u"M/d/yyyy H:mm:ss"_s,
        u"M/d/yyyy H:mm"_s,
        u"M/d/yyyy"_s,
        u"MMM d yyyy h:mmAP"_s,
        u"MMM d yyyy"_s,
        u"MMM d, yyyy"_s,
        u"d MMM yyyy"_s,
    };
    static const QRegularExpression beyondMilliseconds(uR"((?<=\.\d{3})\d+$)"_s);
    const QString simplified    // a server fills up day and hour with a blank, and may give seven decimals of a second
        = text.toString().simplified().remove(beyondMilliseconds);
    for (const QString &form : forms) {
        const QDateTime moment = QLocale::c().toDateTime(simplified, form);
        if (moment.isValid())
            return moment;
    }
    return std::nullopt;
}

std::optional<QDateTime> LeadingDateTime(QStringView text)
{
    // All up to the time of day, with its AM or PM. "P.M." and "P" are in none of our forms, so a text with one of them
    // does not match: "2:05 P.M." must not become 2:05 in the morning. Nor does one with "Z", which is of another time
    // zone.
    static const QRegularExpression upToTime(uR"(^.*?\d:\d\d(:\d\d)?+( *[AP]M\b|(?! *[APZ]\b)))"_s,
                                             QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression fraction(uR"((?<=:\d\d:\d\d)\.\d+)"_s);    // as in "2:05:00.000 PM"
    const auto moment = ParseDateTime(text);
    return moment ? moment : ParseDateTime(upToTime.match(text.toString().remove(fraction)).captured());
}

std::optional<double> ParseNumber(QStringView text)
{
    return ParseTyped(text, {.decimals = 15, .hasCommas = true, .isSigned = true});
}

double LeadingNumber(QStringView text)
{
    text = text.trimmed();
    qsizetype end = 0;
    bool hasPoint = false;
    for (; end < text.size(); ++end) {
        const QChar c = text[end];
        const bool isSign = end == 0 && (c == u'-' || c == u'+');
        const bool isPoint = c == u'.' && !hasPoint;
        if (!isSign && !isPoint && (c < u'0' || c > u'9'))
            break;
        hasPoint |= isPoint;
    }
    return text.left(end).toDouble();
}

QString PlainNumber(double number)
{
    QString text = QString::number(number, 'f', 4);
    while (text.endsWith(u'0'))
        text.chop(1);
    if (text.endsWith(u'.'))
        text.chop(1);
    return text == u"-0" ? u"0"_s : text;
}

QString ApplyDigitMask(qint64 number, QStringView mask)
{
    QString digits = QString::number(number);
    QString text;
    for (qsizetype i = mask.size() - 1; i >= 0; --i) {
        if (mask[i] != u'0' && mask[i] != u'#') {
            text.prepend(mask[i]);
        } else if (!digits.isEmpty()) {
            text.prepend(digits.back());
            digits.chop(1);
        } else if (mask[i] == u'0') {
            text.prepend(u'0');
        }
    }
    return digits + text;
}

QString WithCrLf(QString text)
{
    return text.remove(u'\r').replace(u'\n', u"\r\n"_s);
}

QString ShownText(const QVariant &value)
{
    if (value.isNull())
        return {};
    if (IsMoney(value))
        return value.value<Money>().ToText();
    if (value.userType() == QMetaType::Bool)
        return QString::number(value.toInt());
    if (value.userType() == QMetaType::Double)
        return PlainNumber(value.toDouble());
    if (value.userType() == QMetaType::QDate)
        return DateText(value.toDate());
    if (value.userType() == QMetaType::QTime)
        return TimeText(value.toTime());
    if (value.userType() == QMetaType::QDateTime) {
        const QDateTime moment = value.toDateTime();
        return moment.time() == QTime(0, 0) ? DateText(moment.date()) : DateTimeText(moment);
    }
    return value.toString();
}

QString ShownWithTime(const QVariant &value)
{
    return value.userType() == QMetaType::QDateTime ? DateTimeText(value.toDateTime()) : ShownText(value);
}

QString GroupedNumber(qint64 number)
{
    return QLocale(QLocale::English, QLocale::UnitedStates).toString(number);
}

bool IsMoney(const QVariant &value)
{
    return value.userType() == qMetaTypeId<Money>();
}

bool IsNumber(const QVariant &value)
{
    const int type = value.userType();
    return IsMoney(value) || type == QMetaType::Int || type == QMetaType::LongLong || type == QMetaType::Double;
}
