#pragma once

#include "GridColumn.h"

#include <optional>

class RowModel;

// Finds the row that she names by its names, codes and rooms
class RowSearch
{
public:
    explicit RowSearch(const RowModel &model) : m_model(model) { }

    // As ListGrid::SetNameColumn and SetCodeColumn say
    void SetNameColumn(const ColumnKey &column, const std::optional<ColumnKey> &patient);
    void SetCodeColumn(const ColumnKey &column) { m_codeColumn = column; }

    // -1 without such a row
    int Find(const QString &text, int from) const;    // the one so named, or else the next that begins so
    int FindNamed(const QString &text) const;         // that has this whole code or name
    int FindBeginning(const QString &text, int from) const;

    // Whether another patient or item begins with it too. What is whole means those alone that have exactly that name,
    // surname, room or code, and one letter only walks through the rows.
    bool IsShared(const QString &text, int found) const;

private:
    bool IsSearched(int section, const QString &text) const;
    QString NameAt(int row, int section) const;

    const RowModel &m_model;
    std::optional<ColumnKey> m_nameColumn, m_codeColumn;
};
