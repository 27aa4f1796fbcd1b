#pragma once

#include "dialogs/ListWindow.h"

// The station's referrals to the medical social service, with its answers
class frmListMSSReferrals : public ListWindow
{
    Q_OBJECT

public:
    frmListMSSReferrals(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &referral) override;
    void View(const Row &referral);
    void PrintReferral(const Row &referral);
    void Revoke(const Row &referral);
};
