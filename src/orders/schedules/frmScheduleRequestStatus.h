#pragma once

#include "dialogs/ListWindow.h"

// The station's requests to the operating room. One that is still open can be revoked.
class frmScheduleRequestStatus : public ListWindow
{
    Q_OBJECT

public:
    frmScheduleRequestStatus(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &request) override;
    void ShowPosition(int row);
    void Revoke();

    QPushButton *m_revoke = nullptr;
};
