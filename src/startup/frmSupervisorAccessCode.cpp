#include "frmSupervisorAccessCode.h"

#include "AccessCheck.h"
#include "data/Rights.h"
#include "frmCMRemarks.h"
#include "platform/messages/Messages.h"
#include "ui_frmSupervisorAccessCode.h"
#include "window/KeyFilters.h"

frmSupervisorAccessCode::frmSupervisorAccessCode(Station &station, const std::optional<Patient> &patient,
                                                 QWidget *parent)
    : AccessWindow(station, parent), m_ui(std::make_unique<Ui::frmSupervisorAccessCode>())
{
    m_ui->setupUi(this);
    if (patient)
        NamePatient(*patient);
    IgnoreApostrophes(this);
    On(m_ui->cmdRemarks, &QToolButton::clicked, [this] { AddCMRemark(m_station, *m_ui->txtReason); });
    On(m_ui->cmdOK, &QPushButton::clicked, [this] { TryApprove(); });
    SetButtons(m_ui->cmdOK, m_ui->cmdClose);
}

frmSupervisorAccessCode::~frmSupervisorAccessCode() = default;

void frmSupervisorAccessCode::TryApprove()
{
    const QString userId = m_ui->txtUserID->text(), accessCode = m_ui->txtAccessCode->text();
    const QString reason = TakeReason(*m_ui->txtReason, accessCode);
    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();
    Answer(userId, [this, userId, accessCode, reason] {
        const auto user = ConfirmAccess(m_station, this, userId, accessCode);
        if (user)
            Approve(user->id, reason);
        return user.has_value();
    });
}

void frmSupervisorAccessCode::Approve(const QString &userId, const QString &reason)
{
    if (!HasNurseRight(m_station, NurseRight::Supervisor, userId))
        return Tell(this, u"Sorry, you don't have supervisory rights."_s);

    m_approved = Approval{userId, u"Allowed "_s + reason};
    accept();
}

std::optional<Approval> AskSupervisor(Station &station, QWidget *parent, const std::optional<Patient> &patient)
{
    frmSupervisorAccessCode dialog(station, patient, parent);
    dialog.exec();
    return dialog.Approved();
}

std::optional<Approval> ApproveOrGiveUp(Station &station, QWidget *parent, const QString &question,
                                        const std::optional<Patient> &patient)
{
    std::optional<Approval> approval;
    do {
        approval = AskSupervisor(station, parent, patient);
    } while (!approval && !station.isLeft && Ask(parent, question));
    return approval;
}

QString ApprovedReason(const Approval &approval, const ActingUser &nurse)
{
    const bool hasOwnWords = approval.reason.trimmed() != u"Allowed";
    return (hasOwnWords ? approval.reason : u"Allowed "_s + nurse.reason.trimmed()).trimmed();
}
