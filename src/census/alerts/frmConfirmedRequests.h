#pragma once

#include "dialogs/ListWindow.h"

// Schedules that the catheterisation laboratory or the operating room has confirmed, until the station has seen them.
class frmConfirmedRequests : public ListWindow
{
    Q_OBJECT

public:
    enum Mode { CL, OR };

    frmConfirmedRequests(Station &station, Mode mode, QWidget *parent);

private:
    Result Read() override;
    void Acknowledge();

    const Mode m_mode;
};
