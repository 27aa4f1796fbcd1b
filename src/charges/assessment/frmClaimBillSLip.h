#pragma once

#include "dialogs/ListWindow.h"

// The claim slips that billing has sent. One that was printed stays listed until the list is read anew.
class frmClaimBillSLip : public ListWindow
{
    Q_OBJECT

public:
    frmClaimBillSLip(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Print(const QString &admission);
};
