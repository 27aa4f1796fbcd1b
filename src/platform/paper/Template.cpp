#include "Template.h"

#include "platform/database/Rows.h"
#include "platform/text/Formats.h"
#include "platform/text/Money.h"

#include <QBuffer>
#include <QFile>
#include <QImage>
#include <QRegularExpression>
#include <QSet>

#include <kainjow/mustache.hpp>

#include <stdexcept>

using kainjow::mustache::data;

namespace {

QString ReadPart(const QString &folder, const QString &name)
{
    QFile file(folder + u'/' + name + u".html"_s);
    if (!file.open(QIODevice::ReadOnly))
        throw std::runtime_error("The report \"" + name.toStdString() + "\" is missing.");
    return QString::fromUtf8(file.readAll());
}

QString PictureAddress(const QImage &picture)
{
    QBuffer file;
    picture.save(&file, "PNG");
    return u"data:image/png;base64,"_s + QString::fromLatin1(file.data().toBase64());
}

QString PrintedText(const QVariant &value, bool isMoment)
{
    if (value.userType() == qMetaTypeId<Money>() && !value.isNull())
        return value.value<Money>().ToDisplay();
    if (value.userType() == QMetaType::QImage)
        return PictureAddress(value.value<QImage>());
    return (isMoment ? ShownWithTime(value) : ShownText(value)).remove(u'\r');    // of "\r\n", a page makes two lines
}

struct Names {
    QSet<QString> known{u"."_s};
    QHash<QString, bool> hasRows = {};    // by the name of a list: whether it has rows, be it in one group only
    QSet<QString> moments = {};           // fields with a time of day in some row; others are printed as days
};

void CollectNames(const QVariant &value, Names &names)
{
    if (value.userType() == QMetaType::QVariantList) {
        for (const QVariant &item : value.toList())
            CollectNames(item, names);
        return;
    }
    const QVariantHash fields = value.toHash();
    for (auto field = fields.begin(); field != fields.end(); ++field) {
        names.known.insert(field.key());
        if (field->userType() == QMetaType::QVariantList)
            names.hasRows[field.key()] |= !field->toList().isEmpty();
        if (HasTime(*field))
            names.moments.insert(field.key());
        CollectNames(field.value(), names);
    }
}

data ToData(const QVariant &value, const QSet<QString> &moments, const QString &name = {})
{
    if (value.userType() == QMetaType::QVariantList) {
        data list(data::type::list);
        for (const QVariant &item : value.toList())
            list.push_back(ToData(item, moments));
        return list;
    }
    if (value.userType() == QMetaType::QVariantHash) {
        data object(data::type::object);
        const QVariantHash fields = value.toHash();
        for (auto field = fields.begin(); field != fields.end(); ++field)
            object.set(field.key().toStdString(), ToData(field.value(), moments, field.key()));
        return object;
    }
    if (value.userType() == QMetaType::Bool)
        return data(value.toBool());
    const QString text = PrintedText(value, moments.contains(name));
    return text.isEmpty() ? data(false) : data(text.toStdString());
}

// Fails where the template has a field that got no value. A list without rows cannot tell the names of its columns, so
// the fields inside it are not looked at.
void RequireValues(const QString &name, QString text, const Names &names)
{
    for (const QString &list : names.hasRows.keys(false)) {
        text.remove(QRegularExpression(u"\\{\\{#%1\\}\\}.*\\{\\{/%1\\}\\}"_s.arg(QRegularExpression::escape(list)),
                                       QRegularExpression::DotMatchesEverythingOption));
    }
    static const QRegularExpression field(u"\\{\\{[#^/&{]?\\s*([^}>]+?)\\s*\\}\\}"_s);
    for (auto found = field.globalMatch(text); found.hasNext();) {
        const QString wanted = found.next().captured(1);
        if (!names.known.contains(wanted))
            throw std::runtime_error("The report \"" + name.toStdString() + "\" got no value for \""
                                     + wanted.toStdString() + "\".");
    }
}

}

QString FillTemplate(const QString &folder, const QString &name, const QVariantHash &values)
{
    QString text = ReadPart(folder, name);
    static const QRegularExpression part(u"\\{\\{>\\s*([^}]+?)\\s*\\}\\}"_s);
    for (auto found = part.match(text); found.hasMatch(); found = part.match(text))
        text.replace(found.capturedStart(), found.capturedLength(), ReadPart(folder, found.captured(1)));
    Names names;
    CollectNames(values, names);
    RequireValues(name, text, names);

    kainjow::mustache::mustache page(text.toStdString());
    if (!page.is_valid())
        throw std::runtime_error("The report \"" + name.toStdString() + "\" cannot be read: " + page.error_message());
    return QString::fromStdString(page.render(ToData(values, names.moments)));
}
