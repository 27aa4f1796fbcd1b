#pragma once

#include "data/Patient.h"
#include "meds/UnitDose.h"
#include "window/Window.h"

namespace Ui {
class frmStopMeds;
}

// Which of the patient's unit-dose medicines go on and which are stopped.
class frmStopMeds : public Window
{
    Q_OBJECT

public:
    frmStopMeds(Station &station, const Patient &patient, QWidget *parent);
    ~frmStopMeds() override;

private:
    bool HasEntries() const override { return m_decisions != m_loaded; }
    void Load();
    QString DecisionAt(int row) const;
    void Show(int row, const QString &decision);
    void Decide(int row, const QString &decision);
    bool AskToTakeBack(const QString &decision, const QString &medicines);
    void DecideAll(const QString &decision);
    void RequireDecision();
    void Save();

    const std::unique_ptr<Ui::frmStopMeds> m_ui;
    const Patient m_patient;
    UnitDoseDecisions m_loaded, m_decisions;
    QString m_exception = Stops;    // what Enter decides for a row: after "Discontinue All" it lets one go on
    QSet<QString> m_decided;        // the keys of those on which she has decided, also where it stays as it was
    bool m_isNamed = false;         // she has typed the name of the marked one; a click may only be to read it
};
