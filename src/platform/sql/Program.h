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
    std::vector<int> slots;                  // which of the program's values it takes
    std::vector<std::string> columnTypes;    // as declared, empty for an expression

    explicit Prepared(QString sql = {}) : sql(std::move(sql)) { }
    Prepared(Prepared &&other) noexcept;
    Prepared &operator=(Prepared &&) = delete;
    ~Prepared() { sqlite3_finalize(statement); }
};

struct Node {
    enum Kind { Query, Change, Assign, If, While, Return, Raise, Execute, Define };

    Kind kind;
    Prepared sql;                                           // the query, condition, value or message
    std::vector<int> assigned;                              // Assign: the slots to fill
    Block then, otherwise;                                  // If, While
    QString name;                                           // Execute: the procedure; Define: what is created
    std::vector<std::pair<QString, Prepared>> arguments;    // Execute: by name, or in their order without one
    QStringList definition;                                 // Define: SQLite's statements
};

struct Parameter {
    QString name;
    int slot;
    std::optional<SqlValue> fallback;
};

struct Program {
    Slots slots;
    std::vector<Parameter> parameters;
    Block block;
    bool writes = false;
};

// The body of "CREATE PROCEDURE" or "CREATE FUNCTION", or a batch. "database" is the one that a bare name
// in a CREATE belongs to.
std::shared_ptr<Program> Compile(const QString &sql, const QString &database);

// What a CREATE PROCEDURE or CREATE FUNCTION text defines, with its database; empty for any other text
QString RoutineName(const QString &sql, const QString &database);
