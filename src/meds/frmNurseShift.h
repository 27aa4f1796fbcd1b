#pragma once

#include "data/Window.h"

#include <optional>

namespace Ui {
class frmNurseShift;
}

// One of the hospital's shifts; that of the hour is proposed
class frmNurseShift : public Window
{
    Q_OBJECT

public:
    frmNurseShift(Station &station, QWidget *parent);
    ~frmNurseShift() override;

    QString Shift() const;

private:
    void Confirm();

    const std::unique_ptr<Ui::frmNurseShift> m_ui;
};

// Nothing when the nurse cancels, or there is no shift to pick
std::optional<QString> PickNurseShift(Station &station, QWidget *parent);
