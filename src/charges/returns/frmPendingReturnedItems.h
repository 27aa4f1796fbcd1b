#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// The return requests of an admission; one that still waits can be revoked
class frmPendingReturnedItems : public ListWindow
{
    Q_OBJECT

public:
    frmPendingReturnedItems(Station &station, const Patient &patient, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &request) override;
    void Revoke();

    const Patient m_patient;
};
