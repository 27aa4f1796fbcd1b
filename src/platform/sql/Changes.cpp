#include "Translator.h"

#include "platform/database/Database.h"

// The part of the translator that reads INSERT, UPDATE and DELETE.

TableColumn Translator::WrittenColumn(const Table &table)
{
    const QString name = TakeColumnName();
    const TableColumn *column = table.Find(name);
    if (!column && m_missing.isEmpty())
        throw DatabaseError(DatabaseError::Statement, u"no such column: %1 in %2"_s.arg(name, table.sql));
    if (column && column->isIdentity)
        Reject(u"a value for the identity column %1"_s.arg(name));
    return column ? *column : TableColumn();
}

// Converts each value for its column
QString Translator::StoredRow(std::vector<Term> &values, const std::vector<TableColumn> &columns) const
{
    if (!m_missing.isEmpty())
        return {};
    if (values.size() != columns.size())
        Reject(u"%1 values for %2 columns"_s.arg(values.size()).arg(columns.size()));
    QStringList row;
    for (size_t i = 0; i < values.size(); ++i) {
        values[i] = Stored(values[i], columns[i].type);
        row.append(values[i].sql);
    }
    return u'(' + row.join(u", "_s) + u')';
}

Translator::Change Translator::Insert()
{
    Expect(u"INSERT");
    Accept(u"INTO");
    const Table table = FindTable(TakeName());
    std::vector<TableColumn> columns;
    if (Accept(u"(")) {
        do {
            columns.push_back(WrittenColumn(table));
        } while (Accept(u","));
        Expect(u")");
    } else {
        std::ranges::remove_copy_if(table.columns, std::back_inserter(columns), &TableColumn::isIdentity);
    }
    QStringList names;
    for (const TableColumn &column : columns)
        names.append(column.sql);
    if (m_missing.isEmpty() && names.removeDuplicates() > 0)
        Reject(u"a column that is named twice"_s);

    QString sql = u"INSERT INTO "_s + table.sql + u" ("_s + names.join(u", "_s) + u") "_s;
    if (Peek().Is(u"SELECT")) {
        const Selection selection = Select();
        std::vector<Term> values = TermsOf(selection);
        StoredRow(values, columns);
        sql += Selecting(values, selection);
    } else {
        Expect(u"VALUES");
        sql += u"VALUES "_s + List([&] {
                   std::vector<Term> values = Values();
                   return StoredRow(values, columns);
               });
    }
    return {sql, true, std::ranges::any_of(table.columns, &TableColumn::isIdentity)};
}

Translator::Change Translator::Update()
{
    Expect(u"UPDATE");
    const QString name = TakeName();
    const Table table = FindTable(name);
    m_scopes.emplace_back();
    QString sql = u"UPDATE "_s + AddSource(name, table) + u" SET "_s;
    SkipHints();
    Expect(u"SET");
    sql += List([&] {
        const TableColumn column = WrittenColumn(table);
        Expect(u"=");
        return column.sql + u" = "_s + Stored(Value(), column.type).sql;
    });
    if (Peek().Is(u"FROM"))
        Refuse(u"UPDATE ... FROM"_s);
    // Only with a FROM does SQLite work out all new values first, so that a subquery sees no row half-way
    if (sql.count(table.sql, Qt::CaseInsensitive) > 1)
        sql += u" FROM (SELECT 1)"_s;
    sql += Where();
    m_scopes.pop_back();
    return {sql};
}

Translator::Change Translator::Delete()
{
    Expect(u"DELETE");
    Accept(u"FROM");
    const QString name = TakeName();
    m_scopes.emplace_back();
    QString sql = u"DELETE FROM "_s + AddSource(name, FindTable(name));
    SkipHints();
    sql += Where();
    m_scopes.pop_back();
    return {sql};
}
