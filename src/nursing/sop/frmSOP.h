#pragma once

#include "window/Window.h"

namespace Ui {
class frmSOP;
}

// Finds one of the hospital's standard operating procedures
class frmSOP : public Window
{
    Q_OBJECT

public:
    frmSOP(Station &station, QWidget *parent);
    ~frmSOP() override;

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Load();
    void OpenDetails();

    const std::unique_ptr<Ui::frmSOP> m_ui;
};
