#include "Database.h"

Result Database::Send(const Request &request)
{
    if (watch)
        watch(request.text);
    return Run(request);
}

Transaction::Transaction(Database &database) : m_database(database)
{
    if (database.m_inTransaction)
        throw DatabaseError(DatabaseError::Statement, u"A transaction is open already."_s);
    if (database.watch)
        database.watch(u"BEGIN TRANSACTION"_s);
    database.Begin();
    database.m_inTransaction = true;
    ++s_open;
}

Transaction::~Transaction()
{
    if (!m_isOpen)
        return;
    m_database.Rollback();
    m_database.m_inTransaction = false;
    --s_open;
}

void Transaction::Commit()
{
    try {
        if (m_database.watch)
            m_database.watch(u"COMMIT"_s);
        m_database.Commit();
        if (m_database.watch)
            m_database.watch(u"COMMITTED"_s);    // a test that throws here has lost the answer
    } catch (const DatabaseError &error) {
        if (error.kind != DatabaseError::Lost && error.kind != DatabaseError::TimedOut)
            throw;
        // The server may have carried it out before the connection was lost; a second try could charge twice
        throw DatabaseError(DatabaseError::InDoubt,
                            u"The connection was lost at the end of the save. "
                            "Please check whether it was saved before you repeat it."_s);
    }
    m_database.m_inTransaction = false;
    m_isOpen = false;
    --s_open;
}
