#pragma once

#include "DoctorOrders.h"
#include "window/Window.h"

namespace Ui {
class frmDocCompliance;
}

// The station's answer to a doctor's order. Whoever corrects it becomes its author.
class frmDocCompliance : public Window
{
    Q_OBJECT

public:
    frmDocCompliance(Station &station, const Row &order, QWidget *parent);    // a row of GetDoctorOrders
    ~frmDocCompliance() override;

private:
    void Close() override;
    void Edit();
    void Save();

    const std::unique_ptr<Ui::frmDocCompliance> m_ui;
    const Row m_listed;
    const QString m_order;
    const QString m_admission;
    Compliance m_loaded;
};
