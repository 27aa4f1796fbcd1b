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

private:
    void Load();
    void Show(const FormRecord &consent);
    void ShowPatientAge();
    RecordEdit<FormRecord> Edit() const;
    void SaveAndPrint();

    const std::unique_ptr<Ui::frmSurgicalTreatment> m_ui;
    MomentBoxes *m_signed;
    QDate m_storedDay;    // invalid for a new consent
    QString m_age;
};
