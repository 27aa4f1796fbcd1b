#pragma once

#include "data/NurseShifts.h"
#include "window/Window.h"

#include <optional>

namespace Ui {
class frmNurseShift;
}

// One of the hospital's shifts
class frmNurseShift : public Window
{
    Q_OBJECT

public:
    frmNurseShift(Station &station, const QStringList &shifts, const QString &proposed, QWidget *parent);
    ~frmNurseShift() override;

    QString Shift() const;

private:
    void Confirm();

    const std::unique_ptr<Ui::frmNurseShift> m_ui;
};

// Asks for a day and a shift. The running shift is proposed with its day; for another day, the first shift of the list.
// Nothing when the nurse cancels, or there is no shift to pick.
std::optional<ShiftOfDay> AskShiftOfDay(Station &station, QWidget *parent);
