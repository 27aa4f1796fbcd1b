#pragma once

#include "AssessmentSheet.h"

// What the family pays at the cashier for the station's own charges
class frmCashAssessment : public AssessmentSheet
{
    Q_OBJECT

public:
    frmCashAssessment(Station &station, const Patient &patient, QWidget *parent);

private:
    bool ConfirmSave() override;
    bool NeedsRequestingDoctor() const override { return m_station.settings.ReqDoctorAssessment; }
    FurtherValues EntryValues(const std::optional<Doctor> &doctor) override;
    NumberFor Numbering(const QList<ChargeLine> &) const override { return NumberFor::CashAssessment; }
    bool IsReprintBarred(const Row &line) const override;
};
