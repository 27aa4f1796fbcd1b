#pragma once

#include "Hama.h"
#include "data/Patient.h"
#include "window/Window.h"

class MomentBoxes;
namespace Ui {
class frmHAMA;
}

// Records that a patient left against medical advice: when, why, and who was there
class frmHAMA : public Window
{
    Q_OBJECT

public:
    frmHAMA(Station &station, const Patient &patient, QWidget *parent);
    ~frmHAMA() override;

private:
    bool Prints() const;
    void Load();
    void Show(const Hama &hama);
    Hama Entered() const;
    void Save();
    void TellSaved(const Hama &stored);
    void Delete();

    const std::unique_ptr<Ui::frmHAMA> m_ui;
    MomentBoxes *m_left;    // when the patient left
    const Patient m_patient;
    Hama m_loaded;
    Hama m_shown;    // what the boxes held before the nurse typed
};
