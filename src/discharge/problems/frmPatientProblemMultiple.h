#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// The problems that are recorded for an admission
class frmPatientProblemMultiple : public ListWindow
{
    Q_OBJECT

public:
    frmPatientProblemMultiple(Station &station, const Patient &patient, QWidget *parent);

private:
    Result Read() override;
    void Add();
    void Delete(const Row &problem);

    const Patient m_patient;
};
