#pragma once

#include "Database.h"

// The hospital's Microsoft SQL Server, over ODBC. A connection that breaks or times out is opened again for the next
// statement. Within a transaction it is not: the server has undone what was done so far, so the whole save must fail.
class ServerDatabase : public Database
{
public:
    // The connection string, which may hold a password, stays in this object: no error text repeats it.
    explicit ServerDatabase(const QString &connectionString);
    ~ServerDatabase() override;

    QString ServerName() const override { return m_serverName; }

protected:
    Result Run(const Request &request) override;
    void Begin() override;
    void Commit() override;
    void Rollback() noexcept override;

private:
    void Open();
    void Close() noexcept;
    Result Execute(const Request &request, int seconds);

    const QString m_connectionString;
    QString m_serverName;
    void *m_environment = nullptr;
    void *m_connection = nullptr;
    bool m_isLost = true;
};

QString WithPassword(const QString &connectionString, const QString &password);
