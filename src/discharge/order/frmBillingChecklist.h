#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// How far billing has come with a discharge order
class frmBillingChecklist : public ListWindow
{
    Q_OBJECT

public:
    frmBillingChecklist(Station &station, const Patient &patient, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &step) override;

    const QString m_admission;
};
