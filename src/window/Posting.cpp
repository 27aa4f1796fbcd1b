#include "Posting.h"

#include "AfterSave.h"
#include "DoubtNotice.h"
#include "data/Errors.h"
#include "data/Station.h"
#include "platform/database/Database.h"

Posting::Posting(Station &station, QWidget *window) : QObject(window), m_station(station), m_window(window) { }

bool Posting::Send(const std::function<Sent()> &write)
{
    if (IsInDoubt())
        return Settle();
    try {
        Transaction change(m_station.database);
        Sent sent = write();
        sent.rows = CountRows(sent.receipt);
        m_sent = sent;
        change.Commit();
    } catch (const DatabaseError &error) {
        if (error.kind == DatabaseError::InDoubt)
            return Settle();
        m_sent.reset();
        throw;
    }
    RunThen();
    return true;
}

bool Posting::Settle()
{
    const std::optional<bool> hasArrived = HasArrived();
    if (!hasArrived) {
        ShowNotice();
        return false;
    }
    if (!*hasArrived) {
        EndDoubt();
        throw DatabaseError(DatabaseError::Undone, u"The connection was lost."_s);
    }
    RunThen();
    return true;
}

qsizetype Posting::CountRows(const Receipt &receipt)
{
    Database &database = m_station.database;
    return (receipt.isCall ? database.CallWith(receipt.statement, receipt.values)
                           : database.QueryWith(receipt.statement, receipt.values))
        .Count();
}

std::optional<bool> Posting::HasArrived()
{
    if (m_sent->rows == 0)
        return std::nullopt;    // the receipt did not find its posting before the commit, and would not find it now
    try {
        const TimeLimit brief(m_station.database, 15);
        return CountRows(m_sent->receipt) >= m_sent->rows;
    } catch (const DatabaseError &) {
        return std::nullopt;
    }
}

void Posting::RunThen()
{
    const std::function<void()> then = m_sent->then;
    EndDoubt();
    AfterSave(m_station, m_window, then);
}

void Posting::ShowNotice()
{
    if (m_notice)
        return m_notice->ShowStillUnknown();
    m_notice = new DoubtNotice(m_window);
    connect(m_notice, &DoubtNotice::CheckWanted, this, [this, failed = m_sent->failed] {
        try {
            Settle();
        } catch (const std::exception &error) {
            failed ? failed(error) : ReportError(m_station, m_window, error);
        }
    });
}

void Posting::EndDoubt()
{
    m_sent.reset();
    if (m_notice)
        std::exchange(m_notice, nullptr)->Lift();
}
