#pragma once

#include "dialogs/ListWindow.h"

// The station's rooms with their free beds and their state; choosing one opens it for a change.
class frmRoomStatus : public ListWindow
{
    Q_OBJECT

public:
    frmRoomStatus(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Refresh() override;
};
