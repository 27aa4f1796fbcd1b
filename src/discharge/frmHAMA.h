#pragma once

#include "data/Patient.h"
#include "data/Window.h"

struct Hama;
class MomentBoxes;
namespace Ui {
class frmHAMA;
}

// Who was there and why, when a patient left against medical advice
class frmHAMA : public Window
{
    Q_OBJECT

public:
    frmHAMA(Station &station, const Patient &patient, QWidget *parent);
    ~frmHAMA() override;

private:
    bool Prints() const;
    void Load();
    Hama Entered() const;
    void Save();
    void Delete();

    const std::unique_ptr<Ui::frmHAMA> m_ui;
    MomentBoxes *m_left;
    const Patient m_patient;
};
