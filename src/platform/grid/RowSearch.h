#pragma once

#include "GridColumn.h"

#include <optional>

class RowModel;

// Finds the row that she names by its names, codes and rooms
class RowSearch
{
public:
    explicit RowSearch(const RowModel &model) : m_model(model) { }

    // As ListGrid::SetNameColumn says
    void SetNameColumn(const ColumnKey &column, const std::optional<ColumnKey> &patient);

    // -1 without such a row
    int Find(const QString &text, int from) const;    // the one so named, or else the next that begins so
    int FindNamed(const QString &text) const;         // that has this whole code or name
    int FindBeginning(const QString &text, int from) const;

    // Whether another patient has the surname or room too that she has typed or begun, or a first name that goes on so.
    // One letter only walks through the rows.
    bool IsShared(const QString &text, int found) const;

private:
    bool IsSearched(int section, const QString &text) const;
    QString NameAt(int row, int section) const;

    const RowModel &m_model;
    std::optional<ColumnKey> m_nameColumn, m_patientColumn;
};
