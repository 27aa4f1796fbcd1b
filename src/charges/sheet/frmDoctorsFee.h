#pragma once

#include "data/Patient.h"
#include "dialogs/ListWindow.h"

// The professional fees of one doctor, of which the nurse picks one
class frmDoctorsFee : public ListWindow
{
    Q_OBJECT

public:
    frmDoctorsFee(Station &station, const Patient &patient, const Doctor &doctor, QWidget *parent);

    Money SelectedDoctorFee() const { return m_fee; }

private:
    Result Read() override;
    void Load() override;
    void keyPressEvent(QKeyEvent *event) override;

    const Doctor m_doctor;
    Money m_fee;
};

// 0 when she picks none
Money PickDoctorsFee(Station &station, QWidget *parent, const Patient &patient, const Doctor &doctor);
