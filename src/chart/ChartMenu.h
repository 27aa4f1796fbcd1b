#pragma once

#include "ChartOutcome.h"
#include "data/Patient.h"
#include "data/Rights.h"
#include "dialogs/ctrMenu.h"

class Blinker;
class ChartPages;

// All that the nurse can do for the open patient beside the chart's pages: the side menu and the function keys
class ChartMenu : public ctrMenu
{
    Q_OBJECT

public:
    ChartMenu(Station &station, ChartPages &pages, QWidget *parent);

    void SetPatient(const Patient &patient);

Q_SIGNALS:
    void WindowClosed();    // it may have changed the admission
    void LeaveWanted(ChartOutcome outcome);
    void PatientLeft();    // he is discharged, or his transfer waits

private:
    void Refresh() override { Q_EMIT WindowClosed(); }

    void AddChargeButtons();
    void AddMedicineButtons();
    void AddStayButtons();
    void AddOptionalButtons();
    void AddLeavingButtons();
    void AddKeys();
    ChartCommand::Check Needs(NurseRight right, const QString &refusal);
    ChartCommand::Check Prerequisites();

    void EnterDiagnosis();
    void TransferOrDischarge();

    ChartPages &m_pages;
    Patient m_patient;
    Blinker *m_diagnosisAlert = nullptr;
};
