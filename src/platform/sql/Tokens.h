#pragma once

#include "platform/database/Database.h"

// The words of a T-SQL text.
struct Token {
    enum Kind { Word, Name, Text, Number, Variable, Placeholder, Symbol, End };

    Kind kind;
    QString text;       // without quotes or brackets; a variable keeps its "@"
    int ordinal = 0;    // how many "?" stand before it; noted for each "?" and for the End

    bool Is(QStringView word) const
    {
        return (kind == Word || kind == Symbol) && text.size() == word.size()
            && text.compare(word, Qt::CaseInsensitive) == 0;
    }
};

// A statement that we understand, and that a SQL Server would not run
struct Rejection : DatabaseError {
    using DatabaseError::DatabaseError;
};
[[noreturn]] void Reject(const QString &what);

// A T-SQL text, word by word
class TokenReader
{
public:
    explicit TokenReader(const QString &sql);

    const Token &Peek(int ahead = 0) const { return m_tokens[qMin(size_t(m_at + ahead), m_tokens.size() - 1)]; }
    const Token &Take();
    bool Accept(QStringView word);
    void Expect(QStringView word);
    int Position() const { return m_at; }
    void MoveTo(int position) { m_at = position; }

    bool IsName() const;    // whether the next word can be a name, and is no reserved word
    bool EndsStatement() const;
    QString TakeName();    // of a table, a procedure ...: "STATION..tbBed"
    QString TakeColumnName();
    QString ColumnNameSince(int position) const;    // empty unless what was read is a bare column
    QString List(const std::function<QString()> &item);
    void SkipHints();
    int PlaceholderCount() const;

    QString Surroundings() const;
    [[noreturn]] void Refuse(const QString &what) const;    // what the embedded hospital does not know

private:
    const std::vector<Token> m_tokens;
    int m_at = 0;
};
