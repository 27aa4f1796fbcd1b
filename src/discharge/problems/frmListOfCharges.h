#pragma once

#include "ProblemCharges.h"
#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmListOfCharges;
}

// Gives a patient's charges to one of his problems, so that they can be claimed apart from the rest
class frmListOfCharges : public Window
{
    Q_OBJECT

public:
    frmListOfCharges(Station &station, const Patient &patient, QWidget *parent);
    ~frmListOfCharges() override;

private:
    bool HasEntries() const override;
    QString ChosenCode();    // of the problem that is chosen; Refused without one
    QString ListedCode();    // of the problem whose charges are shown, also while none is chosen
    void ChooseProblem();
    void LoadCharges();
    void ToggleMark(int row);
    void Remove(int row);
    void Save();

    const std::unique_ptr<Ui::frmListOfCharges> m_ui;
    const Patient m_patient;
    int m_markedFor = -1;    // the problem that was chosen when she marked a charge
    QList<ProblemCharge> m_posted;
    QList<ProblemCharge> m_ofProblem;    // those that it has, then the copies of those that are marked for it
};
