#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// The laboratory examinations that were requested for a patient. Shows the form of the picked one again, with all that
// was printed on it.
class frmReprintLabForm : public ListWindow
{
    Q_OBJECT

public:
    frmReprintLabForm(Station &station, const Patient &patient, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &exam) override;
    void Reprint();

    const Patient m_patient;
};
