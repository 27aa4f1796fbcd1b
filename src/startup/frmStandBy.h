#pragma once

#include "AccessWindow.h"

namespace Ui {
class frmStandBy;
}

// Covers the locked station until somebody logs in again.
class frmStandBy : public AccessWindow
{
    Q_OBJECT

public:
    enum Outcome { Unlocked = QDialog::Accepted, LeaveStation = 2 };

    frmStandBy(Station &station, QWidget *parent);
    ~frmStandBy() override;

    void reject() override { }    // neither Escape nor the title bar opens a lock

protected:
    void changeEvent(QEvent *event) override;

private:
    void TryUnlock();
    void Unlock(const CurrentUser &user, const QString &accessCode);

    const std::unique_ptr<Ui::frmStandBy> m_ui;
    std::vector<std::unique_ptr<QWidget>> m_curtains;
};
