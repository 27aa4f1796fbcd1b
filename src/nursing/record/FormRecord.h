#pragma once

#include "platform/database/Result.h"
#include "window/RecordEdit.h"

#include <optional>

struct FormColumn {
    QString name;
    int elements = 0;      // of a list, which stores each behind ":;"; 0 for one text
    QString blank = {};    // what a list stores for an empty element
};

// Where a form keeps one of its texts
struct Place {
    QString column;
    std::optional<int> element = {};
};

// The texts of one stored row. A column in which nothing was set goes back to the database exactly as it came.
class FormRecord
{
public:
    FormRecord() = default;
    explicit FormRecord(const QList<FormColumn> &columns, const std::optional<Row> &stored = {});
    FormRecord(const QList<FormColumn> &columns, const Result &rows);    // of the first row, if there is one

    bool IsStored() const { return m_isStored; }
    QString Text(const Place &place) const;
    void Set(const Place &place, const QString &text);

    QVariantList Values() const { return m_values; }    // in the order of the columns

private:
    qsizetype IndexOf(const QString &column) const;

    QList<FormColumn> m_columns;
    QVariantList m_values;
    bool m_isStored = false;
};

// One field, which may be kept in several places
RecordField<FormRecord> FieldAt(const QList<Place> &places, const QString &label);
