#pragma once

#include "dialogs/ListWindow.h"

// The doctors' orders for the station's patients; each is answered in a window of its own.
class frmDocOrders : public ListWindow
{
    Q_OBJECT

public:
    frmDocOrders(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &order) override;
    void Open(const Row &order);
};
