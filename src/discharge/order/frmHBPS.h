#pragma once

#include "DischargeOrderWindow.h"

// The plain discharge order: the doctors' fees are a text
class frmHBPS : public DischargeOrderWindow
{
    Q_OBJECT

public:
    frmHBPS(Station &station, const Patient &patient, QWidget *parent);

private:
    void ShowOwn(const OrderEntries &order) override;
    void AddOwn(OrderEntries &entries) const override;
    void LockOwn(bool on) override;
    std::optional<QString> ProblemQuestion(std::optional<bool> isCovidOnly) const override;
};
