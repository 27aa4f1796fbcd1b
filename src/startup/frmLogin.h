#pragma once

#include "AccessWindow.h"

namespace Ui {
class frmLogin;
}

// The first window: who works here now. It fills the station's user.
class frmLogin : public AccessWindow
{
    Q_OBJECT

public:
    explicit frmLogin(Station &station);
    ~frmLogin() override;

private:
    void TryLogin();

    const std::unique_ptr<Ui::frmLogin> m_ui;
};
