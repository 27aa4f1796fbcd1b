#pragma once

#include "Cdf.h"
#include "window/Window.h"

namespace Ui {
class frmCdfViewing;
}

class frmCdfViewing : public Window
{
    Q_OBJECT

public:
    frmCdfViewing(Station &station, const Patient &patient, const CdfPosition &position, QWidget *parent);
    ~frmCdfViewing() override;

private:
    const std::unique_ptr<Ui::frmCdfViewing> m_ui;
};
