#pragma once

#include "Program.h"
#include "platform/database/Database.h"

#include <unordered_map>

// All the databases of one hospital in one SQLite file, spoken to in T-SQL. "STATION..tbBed" is simply a
// table of that name. Several programs may have the file open at once.
class EmbeddedDatabase : public Database
{
public:
    explicit EmbeddedDatabase(const QString &file, const QString &hostName = {});
    ~EmbeddedDatabase() override;

    // A text of a definition: CREATE TABLE, INDEX, VIEW, PROCEDURE or FUNCTION in the database named
    void Define(const QString &sql, const QString &database);

    // GETDATE() is the machine's time until one of these is called. They hold for every program that has the file open.
    void SetClock(const QDateTime &moment);      // and it stands still there
    void StartClock(const QDateTime &moment);    // and it runs on from there

    QString ServerName() const override { return u"Trial hospital"_s; }

    // For the functions that statements call
    QDateTime Clock();
    QString HostName() const { return m_hostName; }
    SqlValue FindObject(const QString &name);
    SqlValue CallFunction(const QString &name, const std::vector<TypedValue> &arguments);

protected:
    Result Run(const Request &request) override;
    void Begin() override;
    void Commit() override;
    void Rollback() noexcept override;

private:
    // One run of a program: the values of its slots, and what it gave so far
    struct Frame {
        std::shared_ptr<Program> program;
        std::vector<SqlValue> values = std::vector<SqlValue>(program->slots.types.size());
        Result result{};
        bool hasResult = false;
        SqlValue returned{};
        qint64 affected = 0;

        void Set(int slot, const SqlValue &value, const SqlType &type);
    };
    class Use;

    int ReadEdition();
    void ForgetOutdatedTranslations();
    void StoreDefinition(const QString &sql, const QString &database);
    void ListParameters(const QString &routine, const Program &program, const QString &database);
    std::shared_ptr<Program> Batch(const QString &sql, const std::vector<TypedValue> &values);
    std::shared_ptr<Program> Routine(const QString &name);
    static Frame Enter(const std::shared_ptr<Program> &program, const QString &name,
                       const std::vector<TypedValue> &arguments);
    void RunWhole(Frame &frame);

    bool Run(Block &block, Frame &frame);    // whether a RETURN ended it
    bool Run(Node &node, Frame &frame);
    void Read(Node &node, Frame &frame);
    void Assign(Node &node, Frame &frame);
    void Execute(Node &node, Frame &frame);
    void Change(Node &node, Frame &frame);
    bool Holds(Prepared &condition, Frame &frame);
    SqlValue Evaluate(Prepared &sql, const Frame &frame);
    void Command(const char *sql);
    [[noreturn]] void Fail(int code) const;

    sqlite3 *const m_connection;
    Catalogue m_catalogue;
    std::unique_ptr<Prepared> m_clock;
    std::unique_ptr<Prepared> m_edition;
    int m_translatedEdition = 0;
    const QString m_hostName;
    std::unordered_map<QString, std::shared_ptr<Program>> m_batches;
    std::unordered_map<QString, std::shared_ptr<Program>> m_routines;
};
