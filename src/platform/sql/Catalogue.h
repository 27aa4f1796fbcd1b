#pragma once

#include "SqlType.h"

#include <QHash>

#include <optional>
#include <vector>

struct sqlite3;

struct TableColumn {
    QString name;
    QString sql;    // the name in SQLite's words
    SqlType type;
    bool isIdentity = false;
};

// What can stand after FROM: a table, or a view or other query in brackets
struct Table {
    QString sql;
    std::vector<TableColumn> columns;
    QString missing;    // a table that the hospital does not have: this one, or one that this view reads

    const TableColumn *Find(const QString &name) const;
};

// What the hospital's file says of its tables, views and routines. A view is kept as its T-SQL text and translated
// when it is first used, so that it may be defined before its tables.
class Catalogue
{
public:
    struct Definition {
        QString sql;
        QString database;
    };

    explicit Catalogue(sqlite3 *connection) : m_connection(connection) { }

    Table FindTable(const QString &name);
    std::optional<Definition> FindDefinition(const QString &name) const;
    std::optional<SqlType> ReturnType(const QString &function) const;
    void Forget() { m_tables.clear(); }

    // No two tables of a statement share one, nor do those within its views
    QString NewAlias() { return u't' + QString::number(++m_aliases); }

private:
    Table ReadTable(const QString &name);

    sqlite3 *const m_connection;
    QHash<QString, Table> m_tables;
    int m_aliases = 0;
};
