#pragma once

#include "GridColumn.h"

#include <optional>

class RowModel;

// Finds the row that the nurse types, by its names, codes and rooms
class RowSearch
{
public:
    explicit RowSearch(const RowModel &model) : m_model(model) { }

    // As ListGrid::SetNameColumn and SetCodeColumn say
    void SetNameColumn(const ColumnKey &column, const std::optional<ColumnKey> &patient);
    void SetCodeColumn(const ColumnKey &column) { m_codeColumn = column; }

    // -1 without such a row
    int Find(const QString &text, int from) const;    // by FindNamed, or else by FindBeginning
    int FindNamed(const QString &text) const;         // the row that has exactly this code or name
    int FindBeginning(const QString &text, int from) const;

    // Whether the text may mean another patient or item than the found row. If it is the row's whole name, surname,
    // room or code, only those count that have exactly the same. A single letter that is none of these is shared by
    // nobody: it goes from row to row.
    bool IsShared(const QString &text, int found) const;

private:
    bool IsSearched(int section, const QString &text) const;
    QString NameAt(int row, int section) const;

    const RowModel &m_model;
    std::optional<ColumnKey> m_nameColumn, m_codeColumn;
};
