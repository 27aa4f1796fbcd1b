#pragma once

#include "Coding.h"
#include "data/Patient.h"
#include "window/Window.h"

class CodingFrame;
namespace Ui {
class frmEditDiagnosis;
}

// Corrects the final diagnoses and their tags, also after the discharge order was sent
class frmEditDiagnosis : public Window
{
    Q_OBJECT

public:
    frmEditDiagnosis(Station &station, const Patient &patient, QWidget *parent);
    ~frmEditDiagnosis() override;

private:
    bool HasEntries() const override;
    void Load();
    bool Confirm();
    void Save();

    const std::unique_ptr<Ui::frmEditDiagnosis> m_ui;
    const Patient m_patient;
    CodingFrame *m_coding = nullptr;    // where the hospital codes its diagnoses
    Coding m_saved;                     // what was stored when the window opened
    Coding m_shown;                     // what the grid showed then, such as posted procedures that are not stored
};
