#pragma once

#include "data/Patient.h"
#include "window/Window.h"

class NumberEdit;
namespace Ui {
class frmHtWt;
}

// The patient's height and weight, as the diet and the dosages use them.
class frmHtWt : public Window
{
    Q_OBJECT

public:
    frmHtWt(Station &station, const Patient &patient, QWidget *parent);
    ~frmHtWt() override;

private:
    NumberEdit &HeightBox() const;
    NumberEdit &WeightBox() const;
    void Load();
    bool ConfirmIfExchanged();
    void Save();

    const std::unique_ptr<Ui::frmHtWt> m_ui;
    Patient m_patient;
};
