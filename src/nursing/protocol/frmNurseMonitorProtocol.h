#pragma once

#include "dialogs/ListWindow.h"

// The station's patients who are monitored by a protocol. The only way out is to pick one.
class frmNurseMonitorProtocol : public ListWindow
{
    Q_OBJECT

public:
    frmNurseMonitorProtocol(Station &station, QWidget *parent);

    QString ProtocolPatientKey() const;    // the admission; empty from an empty list

    void reject() override { }

private:
    Result Read() override;
};

QString PickProtocolPatient(Station &station, QWidget *parent);
