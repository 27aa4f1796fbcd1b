#pragma once

#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmRequestingDoctor;
}

// Asks which doctor has ordered what is about to be sent. The code "0" stands for one who is not in the list; the nurse
// then types the name.
class frmRequestingDoctor : public Window
{
    Q_OBJECT

public:
    frmRequestingDoctor(Station &station, const Patient &patient, QWidget *parent);
    ~frmRequestingDoctor() override;

    const std::optional<Doctor> &Entered() const { return m_entered; }

private:
    void Accept();

    const std::unique_ptr<Ui::frmRequestingDoctor> m_ui;
    std::optional<Doctor> m_entered;
};

// Proposes the patient's first attending doctor, unless the hospital wants the nurse to name one herself. Nothing when
// she closes the dialog.
std::optional<Doctor> AskRequestingDoctor(Station &station, const Patient &patient, QWidget *parent);
