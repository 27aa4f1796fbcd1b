#pragma once

#include "window/Window.h"

class LimitedTextEdit;

namespace Ui {
class frmCMRemarks;
}

// The hospital's standard reasons for a credit memo (CM), by which something goes back
class frmCMRemarks : public Window
{
    Q_OBJECT

public:
    frmCMRemarks(Station &station, QWidget *parent);
    ~frmCMRemarks() override;

    const QString &SelectedRemarks() const { return m_selected; }    // empty without a pick

private:
    const std::unique_ptr<Ui::frmCMRemarks> m_ui;
    QString m_selected;
};

// Lets the nurse pick one, and adds it to the reason unless it stands there already
void AddCMRemark(Station &station, LimitedTextEdit &reason);
