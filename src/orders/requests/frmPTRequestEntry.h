#pragma once

#include "data/Patient.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class frmPTRequestEntry;
}

// Sends a request to rehabilitation medicine as the doctor wrote it, and lists what has become of the patient's earlier
// ones.
class frmPTRequestEntry : public Window
{
    Q_OBJECT

public:
    frmPTRequestEntry(Station &station, const Patient &patient, QWidget *parent);
    ~frmPTRequestEntry() override;

private:
    void Close() override;
    void SetUpList();
    void Load();
    void Save();
    void Revoke();

    const std::unique_ptr<Ui::frmPTRequestEntry> m_ui;
    const Patient m_patient;
    Posting m_posting{m_station, this};
};
