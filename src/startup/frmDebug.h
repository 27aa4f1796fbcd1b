#pragma once

#include "window/Window.h"

namespace Ui {
class frmDebug;
}

// The installation's self-check: whether the database has every table and procedure that the program and its
// components use. It checks no column.
class frmDebug : public Window
{
    Q_OBJECT

public:
    frmDebug(Station &station, QWidget *parent);
    ~frmDebug() override;

private:
    void Check();

    const std::unique_ptr<Ui::frmDebug> m_ui;
};
