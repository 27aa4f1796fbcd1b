#pragma once

#include "SqlValue.h"
#include "Translator.h"

#include <memory>
#include <optional>

// One T-SQL text, compiled: a batch of the program's, or the body of a procedure or function.

struct Node;
using Block = std::vector<Node>;

// A statement or an expression in SQLite's words; prepared at its first use and kept.
struct Prepared {
    QString sql;

    sqlite3_stmt *statement = nullptr;
    std::vector<int> slots;    // which of the program's values it takes

    explicit Prepared(QString sql = {}) : sql(std::move(sql)) { }
    Prepared(Prepared &&other) noexcept;
    Prepared &operator=(Prepared &&) = delete;
    ~Prepared() { sqlite3_finalize(statement); }
};

struct Argument {
    QString name;    // empty where its position counts
    Prepared value;
    SqlType type;
};

struct Node {
    enum Kind { Query, Change, Insert, Assign, If, While, Return, Raise, Execute, Define };

    Kind kind;
    Prepared sql;                          // the query, condition, value or message
    std::vector<TableColumn> columns{};    // Query, Assign, Return: what it gives
    std::vector<int> assigned{};           // Assign: the slots to fill
    bool accumulates = false;              // Assign: each row needs what the row before has assigned
    bool makesIdentity = false;            // Insert
    Block then{}, otherwise{};             // If, While
    QString name{};                        // Execute: the procedure
    std::vector<Argument> arguments{};     // Execute
    QStringList definition{};              // Define: SQLite's statements
};

struct Parameter {
    QString name;
    int slot;
    std::optional<TypedValue> fallback;
};

struct Program {
    Slots slots;
    std::vector<Parameter> parameters;
    SqlType returns = intType;
    Block block;
    bool writes = false;
    bool namesMissingObject = false;    // and so is not kept: the object may be there next time
};

// The body of "CREATE PROCEDURE" or "CREATE FUNCTION", or a batch with the types of its "?" values. "database" is
// the one that a bare name in a CREATE belongs to.
std::shared_ptr<Program> Compile(const QString &sql, const QString &database, Catalogue &catalogue,
                                 const std::vector<SqlType> &placeholders = {});

// What a CREATE PROCEDURE, FUNCTION or VIEW text defines; no name for any other text
struct Heading {
    QString name;
    bool isView = false;
};
Heading ReadHeading(const QString &sql);
