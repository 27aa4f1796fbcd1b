#pragma once

#include "DischargeOrderWindow.h"

class FeesFrame;
class MomentBoxes;

// The discharge order for the insurer's case rates. A diagnosis can be tagged as the first or the second case rate,
// which sets the least fee of that rate's doctors.
class frmHBPSCaseRate : public DischargeOrderWindow
{
    Q_OBJECT

public:
    frmHBPSCaseRate(Station &station, const Patient &patient, const QString &userId, QWidget *parent);

private:
    void ShowOwn(const OrderEntries &order) override;
    void AddOwn(OrderEntries &entries) const override;
    void LockOwn(bool on) override;
    bool TakeOverOwn() override;
    std::optional<QString> ProblemQuestion(std::optional<bool> isCovidOnly) const override;

    void LimitOperationDate();
    void EnableOperation(bool on);
    void SendSms();

    FeesFrame *const m_fees;
    MomentBoxes *m_operated;    // when the patient was operated
};
