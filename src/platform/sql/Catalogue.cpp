#include "Catalogue.h"

#include "Schema.h"
#include "SqlValue.h"
#include "Tokens.h"
#include "platform/database/Database.h"

namespace {

QList<QStringList> Rows(sqlite3 *connection, const char *sql, const QString &name)
{
    sqlite3_stmt *statement = nullptr;
    QList<QStringList> rows;
    if (sqlite3_prepare_v2(connection, sql, -1, &statement, nullptr) == SQLITE_OK) {
        Bind(statement, 1, name.toStdString());
        while (sqlite3_step(statement) == SQLITE_ROW) {
            QStringList &row = rows.emplace_back();
            for (int column = 0; column < sqlite3_column_count(statement); ++column)
                row.append(QString::fromUtf8(reinterpret_cast<const char *>(sqlite3_column_text(statement, column))));
        }
    }
    if (!statement || sqlite3_finalize(statement) != SQLITE_OK)
        throw DatabaseError(DatabaseError::Statement, QString::fromUtf8(sqlite3_errmsg(connection)));
    return rows;
}

}

const TableColumn *Table::Find(const QString &name) const
{
    for (const TableColumn &column : columns) {
        if (column.name.size() == name.size() && column.name.compare(name, Qt::CaseInsensitive) == 0)
            return &column;
    }
    return nullptr;
}

Table Catalogue::FindTable(const QString &name)
{
    const QString key = name.toLower();
    if (const auto known = m_tables.constFind(key); known != m_tables.constEnd())
        return *known;
    const Table table = ReadTable(name);
    if (table.missing.isEmpty())
        m_tables.insert(key, table);
    return table;
}

Table Catalogue::ReadTable(const QString &name)
{
    Table table{u'[' + name + u']', {}, {}};
    for (const QStringList &row : Rows(m_connection, "SELECT name, type FROM pragma_table_info(?1)", name))
        table.columns.push_back(DeclaredColumn(row[0], row[1]));
    if (!table.columns.empty())
        return table;
    if (const auto view = FindDefinition(name))
        return ReadView(view->sql, *this);
    table.missing = name;
    return table;
}

std::optional<Catalogue::Definition> Catalogue::FindDefinition(const QString &name) const
{
    const auto rows = Rows(m_connection, "SELECT Body, Home FROM [sys..Routines] WHERE Name = ?1", name);
    return rows.isEmpty() ? std::nullopt : std::optional(Definition{rows[0][0], rows[0][1]});
}

std::optional<SqlType> Catalogue::ReturnType(const QString &function) const
{
    const auto definition = FindDefinition(function);
    if (!definition)
        return std::nullopt;
    TokenReader text(definition->sql);
    while (!text.Accept(u"RETURNS") && text.Peek().kind != Token::End)
        text.Take();
    return ReadType(text);
}
