#pragma once

#include "nursing/record/RecordForm.h"

namespace Ui {
class frmSurgicalTreatment;
}
class MomentBoxes;

// The patient's consent to an operation. Every save prints it, to be signed.
class frmSurgicalTreatment : public RecordForm
{
    Q_OBJECT

public:
    frmSurgicalTreatment(Station &station, const Patient &patient, QWidget *parent);
    ~frmSurgicalTreatment() override;

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Load();
    void Show(const FormRecord &consent);
    void ShowPatientAge();
    bool PickSurgeon();
    RecordEdit<FormRecord> Edit() const;
    void SaveAndPrint();

    const std::unique_ptr<Ui::frmSurgicalTreatment> m_ui;
    MomentBoxes *m_signed;
    QDate m_storedDay;    // invalid for a new consent
    QString m_age;
    QString m_surgeon;    // stored or already searched: one from outside is in no list, and Enter moves on from him
};
