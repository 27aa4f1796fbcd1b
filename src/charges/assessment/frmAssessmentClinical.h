#pragma once

#include "AssessmentSheet.h"

// What the family pays at the cashier in the departments that the account does not cover
class frmAssessmentClinical : public AssessmentSheet
{
    Q_OBJECT

public:
    frmAssessmentClinical(Station &station, const Patient &patient, QWidget *parent);

private:
    bool ConfirmSave() override;
    bool NeedsRequestingDoctor() const override { return m_station.settings.ClinAssessRequireDx; }
    FurtherValues EntryValues(const std::optional<Doctor> &doctor) override;
    NumberFor Numbering(const QList<ChargeLine> &lines) const override;
    bool IsReprintBarred(const Row &line) const override { return StateOf(line) == AssessedState::Revoked; }
    QString SlipRemarks(const QList<Remark> &remarks, bool isReprint) const override;
};
