#pragma once

#include "dialogs/ListWindow.h"

// The station's antimicrobials on their sixth day, each of which needs a stewardship notice.
class frmAntibiotics : public ListWindow
{
    Q_OBJECT

public:
    frmAntibiotics(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &order) override;
    void PrintNotice();
};
