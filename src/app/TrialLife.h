#pragma once

#include <QTimer>

class Database;

// The other departments of the trial hospital: now and then they process what the stations have sent. A
// hospital of its own has people for that, so there it does nothing.
class TrialLife
{
public:
    explicit TrialLife(Database &database);

private:
    QTimer m_timer;
};
