#pragma once

#include "platform/database/Result.h"
#include "window/Window.h"

namespace Ui {
class frmSOPDetails;
}

// One standard operating procedure, to be read
class frmSOPDetails : public Window
{
    Q_OBJECT

public:
    frmSOPDetails(Station &station, const Row &procedure, QWidget *parent);
    ~frmSOPDetails() override;

private:
    const std::unique_ptr<Ui::frmSOPDetails> m_ui;
};
