#pragma once

#include "Result.h"

#include <QString>
#include <QVariant>

#include <functional>
#include <stdexcept>

// What a database refused or could not do, in words fit for the nurse. What that means for her work is told by
// ReportError. Never holds a password.
class DatabaseError : public std::runtime_error
{
public:
    enum Kind {
        Statement,    // the server has refused this statement
        Lost,         // the connection is gone; the next statement outside a transaction opens it again
        TimedOut,
        InDoubt,    // the connection was lost while the server was saving: it has saved all or nothing
        LoginRefused,
        Unreachable,
        Deadlocked,    // two stations waited for each other, and the server has ended this one's statement
        Undone,        // nothing of a whole save was stored, though nothing was wrong with it: it can be sent again
    };

    DatabaseError(Kind kind, const QString &text) : std::runtime_error(text.toStdString()), kind(kind) { }

    QString Text() const { return QString::fromUtf8(what()); }

    const Kind kind;
};

// What the nurse has typed, as the pattern of a LIKE. "%", "_" and "[" stand for themselves there. Only a "%" at the
// very beginning keeps its meaning: "%CRUZ" finds a CRUZ anywhere in a name.
QString AsPattern(QString typed);

// One connection to the hospital's databases. Statements are T-SQL with "?" for each value, results are
// read whole before a call returns, and every failure is a DatabaseError.
class Database
{
public:
    Database() = default;
    virtual ~Database() = default;
    Q_DISABLE_COPY_MOVE(Database)

    template <typename... Values>
    Result Query(const QString &sql, const Values &...values)
    {
        return Send({sql, false, {ToVariant(values)...}});
    }
    Result QueryWith(const QString &sql, const QVariantList &values) { return Send({sql, false, values}); }

    // The procedure's first result; trailing arguments may be left out where the procedure has defaults.
    template <typename... Values>
    Result Call(const QString &procedure, const Values &...values)
    {
        return Send({procedure, true, {ToVariant(values)...}});
    }
    Result CallWith(const QString &procedure, const QVariantList &values) { return Send({procedure, true, values}); }

    // Runs one INSERT, UPDATE or DELETE and says whether it met a row. It asks the server, whose own count is silent
    // under NOCOUNT and may be a trigger's.
    template <typename... Values>
    [[nodiscard]] bool Change(const QString &sql, const Values &...values)
    {
        return ChangeWith(sql, {ToVariant(values)...});
    }
    [[nodiscard]] bool ChangeWith(const QString &sql, const QVariantList &values);

    // The first value of the first row, null if there is none. It reads the same as text and as number whatever type
    // the server gives it: money, bit, or a float.
    template <typename... Values>
    QVariant Value(const QString &sql, const Values &...values)
    {
        return FirstValue(Query(sql, values...));
    }

    template <typename... Values>
    bool Exists(const QString &sql, const Values &...values)
    {
        return !Query(sql, values...).IsEmpty();
    }

    QDateTime Now()
    {
        const QDateTime now = Value(u"SELECT GETDATE() AS Tdate"_s).toDateTime();
        m_ahead = QDateTime::currentDateTime().msecsTo(now);
        return now;
    }
    // Now() without asking the server: this computer's clock, corrected by the last answer
    QDateTime EstimateNow() const { return QDateTime::currentDateTime().addMSecs(m_ahead); }

    virtual QString ServerName() const = 0;

    // How long one statement may take, unless a TimeLimit says otherwise
    int Seconds() const { return m_seconds; }

    // A test looks at each statement before it is sent, and may throw in its place.
    std::function<void(const QString &statement)> watch;

protected:
    struct Request {
        QString text;
        bool isCall;
        QVariantList values;
        bool readsLastResult = false;    // a trigger may send results of its own before it
    };

    virtual Result Run(const Request &request) = 0;
    virtual void Begin() = 0;
    virtual void Commit() = 0;
    virtual void Rollback() noexcept = 0;

    bool IsInTransaction() const { return m_inTransaction; }

private:
    friend class Transaction;
    friend class TimeLimit;

    Result Send(Request request);
    static QVariant FirstValue(const Result &result);

    static QVariant ToVariant(const QVariant &value) { return value; }
    static QVariant ToVariant(const QString &value) { return value; }
    static QVariant ToVariant(QStringView value) { return value.toString(); }
    static QVariant ToVariant(const char16_t *value) { return QString::fromUtf16(value); }
    static QVariant ToVariant(const QDateTime &value) { return value; }
    static QVariant ToVariant(Money value) { return QVariant::fromValue(value); }
    static QVariant ToVariant(bool value) { return value; }
    static QVariant ToVariant(int value) { return value; }
    static QVariant ToVariant(qint64 value) { return value; }
    static QVariant ToVariant(double value) { return value; }

    int m_seconds = 120;
    qint64 m_ahead = 0;    // ms that the server's clock is ahead of this computer's
    bool m_inTransaction = false;
    bool m_hasFailed = false;    // has a statement of the open transaction failed?
};

// Rolls back unless it was committed. Ask the nurse everything before it begins: while one is open no
// message and no window may open, since the alerts go on polling on the same connection. After one failed statement
// it takes no other: the server may have rolled back already, and would store each further statement by itself.
class Transaction
{
public:
    explicit Transaction(Database &database);
    ~Transaction();
    Q_DISABLE_COPY_MOVE(Transaction)

    void Commit();

    static bool IsOpen() { return s_open > 0; }

private:
    Database &m_database;
    bool m_isOpen = true;

    static inline thread_local int s_open = 0;
};

// Statements sent while it lives may take so many seconds, mostly fewer than others
class TimeLimit
{
public:
    TimeLimit(Database &database, int seconds) : m_database(database), m_before(database.m_seconds)
    {
        database.m_seconds = seconds;
    }
    ~TimeLimit() { m_database.m_seconds = m_before; }
    Q_DISABLE_COPY_MOVE(TimeLimit)

private:
    Database &m_database;
    const int m_before;
};
