#pragma once

#include "dialogs/ListWindow.h"

// Laboratory results that endanger a patient of the station. One leaves the list when it was printed.
class frmPanicValues : public ListWindow
{
    Q_OBJECT

public:
    frmPanicValues(Station &station, QWidget *parent);

private:
    Result Read() override;
    void Paint(int row, const Row &value) override;
    void PaintRows();
    void AllowView();
    void View(const Row &value);

    QPushButton *m_view;
};
