#pragma once

#include "window/Window.h"

namespace Ui {
class frmNurseMenu;
}

// The station chooser, for those who may work at several. Accepted when the workstation has its station.
class frmNurseMenu : public Window
{
    Q_OBJECT

public:
    explicit frmNurseMenu(Station &station);
    ~frmNurseMenu() override;

private:
    void OpenStation(int row);

    const std::unique_ptr<Ui::frmNurseMenu> m_ui;
};
