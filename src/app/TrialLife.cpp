#include "TrialLife.h"

#include "platform/sql/EmbeddedDatabase.h"

TrialLife::TrialLife(Database &database)
{
    if (!dynamic_cast<EmbeddedDatabase *>(&database))
        return;
    QObject::connect(&m_timer, &QTimer::timeout, &m_timer, [&database] {
        if (Transaction::IsOpen())
            return;
        try {
            database.Call(u"TRIAL..PlayDepartments"_s, 40);    // at most every 40 seconds, whichever station asks
        } catch (const std::exception &) {
            // Another station is at it
        }
    });
    m_timer.start(20'000);
}
