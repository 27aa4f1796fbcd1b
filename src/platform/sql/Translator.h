#pragma once

#include "Tokens.h"

#include <QHash>
#include <QStringList>

#include <functional>
#include <string>
#include <vector>

// The types that the hospital's columns and variables boil down to: varchar, int, bit, money, float, datetime.
struct SqlType {
    std::string name = "varchar";
    int size = 0;    // characters, 0 for any number
};

// The variables and "?" values of one T-SQL text; each has a slot, and slot 0 is "?1" for SQLite.
struct Slots {
    QHash<QString, int> names;
    std::vector<SqlType> types;
    std::vector<int> placeholders;    // the slots of the "?" values, in their order

    int Add(const QString &name, SqlType type);
    int Find(const QString &name) const;    // refuses a name that was not declared
};

// Reads T-SQL's queries and expressions and writes them in SQLite's words. A word that it does not know is
// refused by name: a statement either means the same on both engines or does not run.
class Translator
{
public:
    explicit Translator(QList<Token> tokens, Slots &slots);

    // The token stream, which the reader of procedures shares
    const Token &Peek(int ahead = 0) const { return m_tokens[qMin(m_at + ahead, int(m_tokens.size()) - 1)]; }
    Token Take() { return m_tokens[qMin(m_at++, int(m_tokens.size()) - 1)]; }
    bool Accept(QStringView word);
    void Expect(QStringView word);
    QString TakeName();    // a table, a procedure ...: "STATION..tbBed"
    SqlType TakeType();
    [[noreturn]] void Refuse(const QString &what) const;
    bool IsReserved() const;    // a word that begins a clause or a statement, so no name

    QString Select();
    QString Insert();
    QString Update();
    QString Delete();
    QString Expression();

    // "SELECT @a = x, @b = y FROM ..." gives the slots to fill, in the order of the columns
    std::vector<int> assigned;

private:
    enum Kind { Unknown, Text, Number, Column };
    struct Term {
        QString sql;
        Kind kind = Unknown;
    };

    static QString Collated(const Term &term);
    Term Or();
    Term And();
    Term Not();
    Term Comparison();
    Term Sum();
    Term Product();
    Term Sign();
    Term Primary();
    Term Case();
    Term NameOrCall();
    Term Call(const QString &name);
    QStringList Arguments();

    QString SelectOne(bool inUnion);
    QString SelectList();
    QString Sources();
    QString Source();
    QString Alias();
    QString List(const std::function<QString()> &item);

    const QList<Token> m_tokens;
    Slots &m_slots;
    int m_at = 0;
};
