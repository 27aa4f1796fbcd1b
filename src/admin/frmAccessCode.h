#pragma once

#include "startup/AccessWindow.h"

namespace Ui {
class frmAccessCode;
}

// The administration lock. Its code stands in the database, hashed; without one nobody passes.
class frmAccessCode : public AccessWindow
{
    Q_OBJECT

public:
    enum Mode { UserRights = 0, ControlPanel = 1 };

    frmAccessCode(Station &station, Mode mode, QWidget *parent);
    ~frmAccessCode() override;

private:
    void Enter();
    void Open();

    const std::unique_ptr<Ui::frmAccessCode> m_ui;
    const Mode m_mode;
};
