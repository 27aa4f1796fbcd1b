#pragma once

#include "Notices.h"
#include "dialogs/ListWindow.h"

// Schedules that the catheterisation laboratory or the operating room has confirmed, until the station has seen them.
class frmConfirmedRequests : public ListWindow
{
    Q_OBJECT

public:
    frmConfirmedRequests(Station &station, Scheduler scheduler, QWidget *parent);

private:
    Result Read() override;
    void Acknowledge();

    const Scheduler m_scheduler;
    QHash<QString, QStringList> m_shown;    // as they are stored, by admission
};
