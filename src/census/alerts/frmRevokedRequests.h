#pragma once

#include "dialogs/ListWindow.h"

// What the departments have refused of the station's requests; the nurse acknowledges each.
class frmRevokedRequests : public ListWindow
{
    Q_OBJECT

public:
    frmRevokedRequests(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &request) override;
    void Acknowledge();
};
