#pragma once

#include "AccessWindow.h"
#include "ActingUser.h"

namespace Ui {
class frmTransaction_UserValidation;
}

// Who is doing this? Asked before almost every save.
class frmTransaction_UserValidation : public AccessWindow
{
    Q_OBJECT

public:
    frmTransaction_UserValidation(Station &station, const std::optional<Patient> &patient, AskReason askReason,
                                  QWidget *parent);
    ~frmTransaction_UserValidation() override;

    std::optional<ActingUser> Sign();
    bool IsRefused() const { return m_isRefused; }    // the last code that she has typed

private:
    void Validate();
    bool ValidateReason(const QString &reason);

    const std::unique_ptr<Ui::frmTransaction_UserValidation> m_ui;
    const AskReason m_askReason;
    std::optional<ActingUser> m_validated;
    bool m_isRefused = false;
};
