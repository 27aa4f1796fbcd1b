#pragma once

#include "Leaving.h"
#include "dialogs/ListWindow.h"
#include "window/Posting.h"

// The station's patients whose account is closed
class frmDischargeComm : public ListWindow
{
    Q_OBJECT

public:
    frmDischargeComm(Station &station, QWidget *parent) : frmDischargeComm(station, ToDischarge::Ready, parent) { }

protected:
    frmDischargeComm(Station &station, ToDischarge which, QWidget *parent);

private:
    Result Read() override;
    void DischargeSelected(const Row &listed);

    const ToDischarge m_which;
    Posting m_posting{m_station, this};
};

// Those of them who owe nothing
class frmDischargePaidPx : public frmDischargeComm
{
    Q_OBJECT

public:
    frmDischargePaidPx(Station &station, QWidget *parent) : frmDischargeComm(station, ToDischarge::Paid, parent) { }
};
