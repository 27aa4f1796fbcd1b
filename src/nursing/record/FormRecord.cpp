#include "FormRecord.h"

#include "platform/text/Formats.h"

#include <stdexcept>

namespace {

const QString separator = u":;"_s;

QString EncodeList(const QStringList &elements)
{
    return separator + elements.join(separator);
}

// Always that many: missing ones are empty
QStringList DecodeList(const QString &stored, int count)
{
    QStringList elements = stored.split(separator).mid(1);
    elements.resize(count);
    return elements;
}

}

FormRecord::FormRecord(const QList<FormColumn> &columns, const std::optional<Row> &stored)
    : m_columns(columns), m_isStored(stored.has_value())
{
    for (const FormColumn &column : columns) {
        if (stored)
            m_values.append(stored->Value(column.name));
        else
            m_values.append(column.elements > 0 ? EncodeList(QStringList(column.elements, column.blank)) : u""_s);
    }
}

FormRecord::FormRecord(const QList<FormColumn> &columns, const Result &rows)
    : FormRecord(columns, rows.IsEmpty() ? std::nullopt : std::optional(rows.First()))
{
}

qsizetype FormRecord::IndexOf(const QString &column) const
{
    for (qsizetype index = 0; index < m_columns.size(); ++index) {
        if (m_columns[index].name == column)
            return index;
    }
    throw std::logic_error("The form has no column " + column.toStdString());
}

QString FormRecord::Text(const Place &place) const
{
    const qsizetype index = IndexOf(place.column);
    const QVariant &value = m_values[index];
    const QString text = value.userType() == QMetaType::QString ? value.toString() : ShownText(value);
    return place.element ? DecodeList(text, m_columns[index].elements).at(*place.element) : text;
}

void FormRecord::Set(const Place &place, const QString &text)
{
    const qsizetype index = IndexOf(place.column);
    if (!place.element) {
        m_values[index] = text;
        return;
    }
    QStringList elements = DecodeList(Text({place.column}), m_columns[index].elements);
    elements[*place.element] = text;
    std::replace(elements.begin(), elements.end(), QString(), m_columns[index].blank);
    m_values[index] = EncodeList(elements);
}

RecordField<FormRecord> FieldAt(const QList<Place> &places, const QString &label)
{
    return {.label = label,
            .text =
                [places](const FormRecord &record) {
                    QStringList texts;
                    for (const Place &place : places)
                        texts.append(WithCrLf(record.Text(place)));
                    return JoinedText(texts);
                },
            .take =
                [places](FormRecord &record, const FormRecord &from) {
                    for (const Place &place : places)
                        record.Set(place, from.Text(place));
                }};
}
