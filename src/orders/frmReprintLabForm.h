#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// The laboratory examinations that the station has requested for a patient. The form of the one that is picked is
// shown again, with all that was printed on it.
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
