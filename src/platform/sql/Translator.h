#pragma once

#include "Catalogue.h"
#include "Term.h"
#include "Tokens.h"

#include <deque>

// The "?" values and the variables of one T-SQL text; each has a slot, and slot 0 is "?1" for SQLite.
struct Slots {
    enum { RowCount, LastIdentity, FirstPlaceholder };

    explicit Slots(const std::vector<SqlType> &placeholders = {});

    int Add(const QString &name, const SqlType &type);
    int Find(const QString &name) const;    // refuses a name that was not declared
    Term At(int slot) const;

    QHash<QString, int> names;
    std::vector<SqlType> types;
};

// A SELECT in SQLite's words, where its columns are named c0, c1 ...
struct Selection {
    QString sql;
    std::vector<TableColumn> columns;
    bool hasOneRowAtMost = false;
    std::vector<int> assigned;    // "SELECT @a = x, @b = y FROM ...": the slots to fill
    bool accumulates = false;     // "SELECT @a = @a + x FROM ..."
};

// Reads T-SQL's queries and expressions and writes them in SQLite's words. It finds each name's column itself, and
// so knows every type. A word that it does not know is refused by name: a statement either means the same on both
// engines or does not run.
class Translator : public TokenReader
{
public:
    Translator(const QString &sql, Slots &slots, Catalogue &catalogue);

    struct Change {
        QString sql;
        bool isInsert = false;
        bool makesIdentity = false;
    };

    Selection Select();
    Table DerivedTable();
    Change Insert();
    Change Update();
    Change Delete();
    Term Value();
    Term Condition();

    // A table or function that was named since the last call and does not exist. As on a server, that is a fault
    // only when its statement is run.
    QString TakeMissing() { return std::exchange(m_missing, {}); }

private:
    struct Source {
        QString name;     // as the statement calls it
        QString alias;    // as SQLite does
        Table table;
    };
    struct Scope {
        std::vector<Source> sources;
        QStringList grouped;    // the aggregates and the keys of GROUP BY
    };
    struct Item {
        QString name;
        Term term;
    };
    // One SELECT of a UNION, or the only one
    struct Branch {
        QString joint;    // the UNION before it
        bool isDistinct = false;
        QString top;
        std::vector<Item> items;
        QString clauses;
        bool hasGroups = false;
        QString having;

        QString Sql() const;
    };
    enum class Place { Statement, Inner };

    // Queries.cpp
    Selection Select(Place place);
    Selection Subquery();
    Branch ReadBranch(Selection &selection);
    void ReadItem(Branch &branch, Selection &selection);
    void ReadStar(Branch &branch);
    QString OrderKey(const Branch &branch, bool isUnion);
    void RequireGrouped(const Branch &branch, const QString &order) const;
    bool NamesOwnColumn(const QString &sql) const;
    bool SkipToFrom();
    QString Sources();
    QString ReadSource();
    QString AddSource(const QString &name, const Table &table);
    Table FindTable(const QString &name);
    QString Alias();
    QString Where();
    static QString Selecting(const std::vector<Term> &terms, const Selection &from);
    static std::vector<Term> TermsOf(const Selection &selection);

    // Changes.cpp
    TableColumn WrittenColumn(const Table &table);
    QString StoredRow(std::vector<Term> &values, const std::vector<TableColumn> &columns) const;

    // Expressions.cpp
    Term Or();
    Term And();
    Term Not();
    Term Comparison();
    Term In(const Term &left);
    Term Sum();
    Term Product();
    Term Sign();
    Term Primary();
    Term Case();
    Term NameOrCall();
    Term FindColumn(const QString &source, const QString &name) const;
    std::vector<Term> Values();    // with their brackets

    // Calls.cpp
    Term Call(const QString &name);
    Term Conversion(bool isCast);
    Term Aggregate(const QString &name);
    Term Choice(const QString &name);
    Term OwnFunction(const QString &name);

    Slots &m_slots;
    Catalogue &m_catalogue;
    std::deque<Scope> m_scopes;    // the innermost query's is the last
    QString m_missing;
};
