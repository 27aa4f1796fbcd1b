#pragma once

#include "charges/posting/PostedCharges.h"
#include "charges/sheet/ChargeSheet.h"
#include "startup/ActingUser.h"
#include "window/Posting.h"

// The older window for late charges on an account that waits for its invoice. No menu leads here: the program's own
// way is frmCharge in its receivable mode.
class frmRecievable : public ChargeSheet
{
    Q_OBJECT

public:
    frmRecievable(Station &station, const Patient &patient, QWidget *parent);

private:
    void Save() override;
    void ShowPosted(const PostedSlip &posted, const ActingUser &user);
    void ReadList() override;
    void Reprint(int row) override;
    void Revoke(int row) override;

    Posting m_posting{m_station, this};
    QList<PostedCharge> m_charges;    // as listed
};
