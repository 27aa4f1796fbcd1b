#include "frmTransaction_UserValidation.h"

#include "AccessCheck.h"
#include "frmCMRemarks.h"
#include "platform/messages/Messages.h"
#include "ui_frmTransaction_UserValidation.h"
#include "window/KeyFilters.h"

frmTransaction_UserValidation::frmTransaction_UserValidation(Station &station, const std::optional<Patient> &patient,
                                                             AskReason askReason, QWidget *parent)
    : AccessWindow(station, parent), m_ui(std::make_unique<Ui::frmTransaction_UserValidation>()), m_askReason(askReason)
{
    m_ui->setupUi(this);
    if (patient)
        NamePatient(*patient);
    m_ui->fraReason->setVisible(askReason == AskReason::Yes);
    IgnoreApostrophes(this);
    adjustSize();

    On(m_ui->cmdRemarks, &QToolButton::clicked, [this] { AddCMRemark(m_station, *m_ui->txtReason); });
    On(m_ui->cmdOK, &QPushButton::clicked, [this] { Validate(); });
    SetButtons(m_ui->cmdOK, m_ui->cmdCancel);
}

frmTransaction_UserValidation::~frmTransaction_UserValidation() = default;

void frmTransaction_UserValidation::Validate()
{
    const QString userId = m_ui->txtUserID->text(), accessCode = m_ui->txtAccessCode->text();
    const QString reason = TakeReason(*m_ui->txtReason, accessCode);
    if (m_askReason == AskReason::Yes && !ValidateReason(reason)) {
        m_ui->txtReason->selectAll();
        return m_ui->txtReason->setFocus();
    }

    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();
    Answer(userId, [this, userId, accessCode, reason] {
        m_validated = ConfirmAccess(m_station, this, userId, accessCode);
        m_isRefused = !m_validated;
        if (m_isRefused)
            return false;
        m_validated->reason = reason;
        accept();
        return true;
    });
}

bool frmTransaction_UserValidation::ValidateReason(const QString &reason)
{
    if (!m_station.settings.IsAllowEntryOfReasonForCancellation)
        return true;
    if (reason.isEmpty())
        Tell(this, u"Please enter reason for cancellation."_s);
    else if (reason.size() <= 5)
        Tell(this, u"Please enter more than 5 letters. The reason for this transaction is too short."_s);
    return reason.size() > 5;
}

std::optional<ActingUser> frmTransaction_UserValidation::Sign()
{
    exec();
    if (m_validated)
        m_station.lastActingUser = m_validated->id;
    return m_validated;
}

// A nurse who leaves the dialog after a refused code is told that nothing was done, since she may take the change for
// saved. The message speaks only of what needed this signature: earlier steps, such as sending the requests of a
// patient who moves, have their own and are done.
std::optional<ActingUser> ConfirmActingUser(Station &station, QWidget *parent, const std::optional<Patient> &patient,
                                            AskReason askReason)
{
    frmTransaction_UserValidation dialog(station, patient, askReason, parent);
    const auto user = dialog.Sign();
    if (dialog.IsRefused())
        Tell(parent,
             u"Nobody has signed%1. What needed the signature was not done."_s.arg(patient ? u" for "_s + patient->name
                                                                                           : QString()),
             Icon::Warning);
    return user;
}

std::optional<ActingUser> ConfirmOrGiveUp(Station &station, QWidget *parent, const QString &question,
                                          const std::optional<Patient> &patient, AskReason askReason)
{
    auto user = frmTransaction_UserValidation(station, patient, askReason, parent).Sign();
    while (!user && !station.isLeft && Ask(parent, question))
        user = frmTransaction_UserValidation(station, patient, askReason, parent).Sign();
    return user;
}
