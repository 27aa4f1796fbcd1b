#pragma once

#include "AccessWindow.h"
#include "ActingUser.h"

namespace Ui {
class frmSupervisorAccessCode;
}

// A supervisor stands by the nurse and lets one thing pass that the rules would refuse.
class frmSupervisorAccessCode : public AccessWindow
{
    Q_OBJECT

public:
    frmSupervisorAccessCode(Station &station, const std::optional<Patient> &patient, QWidget *parent);
    ~frmSupervisorAccessCode() override;

    const std::optional<Approval> &Approved() const { return m_approved; }

private:
    void TryApprove();
    void Approve(const QString &userId, const QString &reason);

    const std::unique_ptr<Ui::frmSupervisorAccessCode> m_ui;
    std::optional<Approval> m_approved;
};
