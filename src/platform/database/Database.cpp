#include "Database.h"

#include <QRegularExpression>

namespace {

[[noreturn]] void RefuseFailedTransaction()
{
    throw DatabaseError(DatabaseError::Statement, u"A step of this save has failed. Nothing was saved."_s);
}

}

QString AsPattern(QString typed)
{
    static const QRegularExpression wildcard(u"((?!^)%|[_[])"_s);
    return typed.replace(wildcard, u"[\\1]"_s);
}

Result Database::Send(Request request)
{
    if (m_inTransaction && m_hasFailed)
        RefuseFailedTransaction();
    for (QVariant &value : request.values) {    // an invalid date is sent as NULL
        const bool isDate = value.userType() == QMetaType::QDateTime || value.userType() == QMetaType::QDate;
        if (isDate && !value.toDateTime().isValid())
            value.clear();
    }
    try {
        if (watch)
            watch(request.text);
        return Run(request);
    } catch (const DatabaseError &error) {
        m_hasFailed = true;
        if (m_inTransaction && error.kind == DatabaseError::Deadlocked)
            throw DatabaseError(DatabaseError::Undone, u"Another station was saving at the same moment."_s);
        if (m_inTransaction && (error.kind == DatabaseError::Lost || error.kind == DatabaseError::TimedOut))
            throw DatabaseError(DatabaseError::Undone, error.Text());
        throw;
    } catch (...) {
        m_hasFailed = true;
        throw;
    }
}

bool Database::ChangeWith(const QString &sql, const QVariantList &values)
{
    const Result counted = Send({.text = sql + u"; SELECT @@ROWCOUNT AS Changed"_s,
                                 .isCall = false,
                                 .values = values,
                                 .readsLastResult = true});
    return counted.First().Integer(u"Changed") > 0;
}

QVariant Database::FirstValue(const Result &result)
{
    const QVariant value = result.IsEmpty() ? QVariant() : result.First().Value(0);
    return value.userType() == QMetaType::Bool ? value.toInt() : value;
}

Transaction::Transaction(Database &database) : m_database(database)
{
    if (database.m_inTransaction)
        throw DatabaseError(DatabaseError::Statement, u"A transaction is open already."_s);
    if (database.watch)
        database.watch(u"BEGIN TRANSACTION"_s);
    database.Begin();
    database.m_inTransaction = true;
    database.m_hasFailed = false;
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
    if (m_database.m_hasFailed)
        RefuseFailedTransaction();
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
        throw DatabaseError(DatabaseError::InDoubt, u"The connection was lost at the end of the save."_s);
    }
    m_database.m_inTransaction = false;
    m_isOpen = false;
    --s_open;
}
