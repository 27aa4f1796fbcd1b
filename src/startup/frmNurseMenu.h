#pragma once

#include "data/Window.h"

namespace Ui { class frmNurseMenu; }

// The station chooser, for those who may work at several. It stays open behind the census.
class frmNurseMenu : public Window
{
    Q_OBJECT

public:
    // "openCensus" shows the chosen station's census and returns when it has closed
    frmNurseMenu(Station &station, std::function<void()> openCensus);
    ~frmNurseMenu() override;

private:
    void OpenStation(int row);

    const std::unique_ptr<Ui::frmNurseMenu> m_ui;
    const std::function<void()> m_openCensus;
};
