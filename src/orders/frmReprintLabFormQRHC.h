#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// A patient's laboratory examinations that were charged and have no result yet. The form of the picked one's charge
// slip goes straight to the printer.
class frmReprintLabFormQRHC : public ListWindow
{
    Q_OBJECT

public:
    frmReprintLabFormQRHC(Station &station, const Patient &patient, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &exam) override;
    void Reprint();

    const Patient m_patient;
};
