#pragma once

#include "frmListPosted.h"

// The list of posted items for one location, which can also be printed. Without a patient, the nurse searches for one.
class frmListPostedER : public frmListPosted
{
    Q_OBJECT

public:
    frmListPostedER(Station &station, const ReturnScope &scope, QWidget *parent);

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Search();
};
