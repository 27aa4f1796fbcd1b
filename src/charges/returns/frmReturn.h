#pragma once

#include "ReturnWindow.h"

// What was issued to an admission goes back to the pharmacy or to central supply
class frmReturn : public ReturnWindow
{
    Q_OBJECT

public:
    frmReturn(Station &station, const Patient &patient, bool isCSRMode, QWidget *parent);

private:
    bool TakesOneRequestAtATime() const override { return m_isRequestMode; }
    void ReturnFromEmergency();
};
