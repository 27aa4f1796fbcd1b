#pragma once

#include "Glucose.h"
#include "data/Patient.h"
#include "window/Window.h"

class MomentBoxes;
namespace Ui {
class frmCBGResult;
}

// Enters, validates or deletes the bedside glucose of one charge slip
class frmCBGResult : public Window
{
    Q_OBJECT

public:
    frmCBGResult(Station &station, const Patient &patient, const QString &chargeSlip, QWidget *parent);
    ~frmCBGResult() override;

private:
    void Close() override;
    void Load();
    GlucoseResult Entered(GlucoseStatus status) const;
    bool ConfirmValues();
    void Save(GlucoseStatus status);
    void Delete();

    const std::unique_ptr<Ui::frmCBGResult> m_ui;
    const Patient m_patient;
    const GlucoseTest m_test;
    MomentBoxes *m_performed, *m_validated;
    GlucoseResult m_loaded;
};
