#pragma once

#include "data/Patient.h"
#include "nursing/AdmittingDiagnosis.h"
#include "startup/ActingUser.h"
#include "window/Window.h"

namespace Ui {
class frmCheckData;
}

// The admitting diagnosis and the chief complaint, which have to be known before anything is done for a patient. The
// nurse has signed as "user" before the window opens.
class frmCheckData : public Window
{
    Q_OBJECT

public:
    frmCheckData(Station &station, const Patient &patient, const ActingUser &user, QWidget *parent);
    ~frmCheckData() override;

private:
    void Load();
    void Save();
    AdmittingDiagnosis Entries() const;

    const std::unique_ptr<Ui::frmCheckData> m_ui;
    const Patient m_patient;
    const ActingUser m_user;
    AdmittingDiagnosis m_stored, m_shown;    // the same but for the line ends, which the boxes change
};
