#pragma once

#include "platform/database/Result.h"
#include "window/Window.h"

namespace Ui {
class frmUserLogs;
}

// What was done at this station, by whom and when.
class frmUserLogs : public Window
{
    Q_OBJECT

public:
    frmUserLogs(Station &station, QWidget *parent);
    ~frmUserLogs() override;

private:
    Result Search();
    void Print();

    const std::unique_ptr<Ui::frmUserLogs> m_ui;
};
