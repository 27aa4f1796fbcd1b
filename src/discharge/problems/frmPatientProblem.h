#pragma once

#include "data/Patient.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class frmPatientProblem;
}

// Records one problem of the catalogue for an admission
class frmPatientProblem : public Window
{
    Q_OBJECT

public:
    enum class Opener {
        DischargeOrder,    // the latest problem is proposed
        ProblemList,
    };

    frmPatientProblem(Station &station, const Patient &patient, Opener opener, QWidget *parent);
    ~frmPatientProblem() override;

private:
    void SaveProblem();

    const std::unique_ptr<Ui::frmPatientProblem> m_ui;
    const Patient m_patient;
    Posting m_posting{m_station, this};
};
