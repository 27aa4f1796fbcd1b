#pragma once

#include "dialogs/ListWindow.h"

// The room transfers that this station has sent and may still take back
class frmNotificationOfRoomTransfer : public ListWindow
{
    Q_OBJECT

public:
    frmNotificationOfRoomTransfer(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Revoke(const Row &sent);
};
