#pragma once

#include "window/Window.h"

namespace Ui {
class frmIVTag;
}

// The fields of the tag on an intravenous fluid. It neither stores nor prints them.
class frmIVTag : public Window
{
    Q_OBJECT

public:
    frmIVTag(Station &station, QWidget *parent);
    ~frmIVTag() override;

private:
    const std::unique_ptr<Ui::frmIVTag> m_ui;
};
