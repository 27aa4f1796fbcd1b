#pragma once

#include "window/Window.h"

namespace Ui {
class frmStockMonitoring;
}

// Asks whether the station's medicines or its supplies are meant, and shows their stock
class frmStockMonitoring : public Window
{
    Q_OBJECT

public:
    frmStockMonitoring(Station &station, QWidget *parent);
    ~frmStockMonitoring() override;

private:
    void View();

    const std::unique_ptr<Ui::frmStockMonitoring> m_ui;
};
