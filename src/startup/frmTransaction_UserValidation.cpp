#include "frmTransaction_UserValidation.h"

#include "AccessCheck.h"
#include "frmCMRemarks.h"
#include "platform/Edits.h"
#include "platform/Keys.h"
#include "platform/Messages.h"
#include "ui_frmTransaction_UserValidation.h"

#include <QKeyEvent>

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

// An access code typed into the reason would be stored and printed. Behind a refusal the reason stands there already,
// and one Enter too many must not lead to it.
void frmTransaction_UserValidation::keyPressEvent(QKeyEvent *event)
{
    const bool isBehindCode = IsEnter(event->key()) && focusWidget() == m_ui->txtAccessCode;
    if (isBehindCode && !m_ui->txtReason->toPlainText().isEmpty())
        m_ui->cmdOK->click();
    else if (!isBehindCode || m_askReason == AskReason::No || !m_ui->txtAccessCode->text().isEmpty())
        AccessWindow::keyPressEvent(event);
}

void frmTransaction_UserValidation::Validate()
{
    const QString userId = m_ui->txtUserID->text(), accessCode = m_ui->txtAccessCode->text();
    if (m_ui->txtReason->toPlainText().trimmed() == accessCode)    // typed there behind a reason in the place of her ID
        m_ui->txtReason->clear();
    const QString reason = m_ui->txtReason->toPlainText().replace(u'\n', u' ').trimmed();
    if (m_askReason == AskReason::Yes && !ValidateReason(reason)) {
        m_ui->txtReason->selectAll();
        return m_ui->txtReason->setFocus();
    }

    m_ui->txtAccessCode->clear();
    m_ui->txtAccessCode->setFocus();
    Answer(userId, [this, userId, accessCode, reason] {
        m_validated = CheckDepartmentAccess(m_station, userId, accessCode);
        if (!m_validated) {
            Tell(this, UnauthorizedText(m_station), Icon::Warning);
            return false;
        }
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

std::optional<ActingUser> ConfirmActingUser(Station &station, QWidget *parent, const std::optional<Patient> &patient,
                                            AskReason askReason)
{
    frmTransaction_UserValidation dialog(station, patient, askReason, parent);
    dialog.exec();
    if (dialog.Validated())
        station.lastActingUser = dialog.Validated()->id;
    return dialog.Validated();
}

std::optional<ActingUser> ConfirmOrGiveUp(Station &station, QWidget *parent, const QString &question,
                                          const std::optional<Patient> &patient, AskReason askReason)
{
    auto user = ConfirmActingUser(station, parent, patient, askReason);
    while (!user && Ask(parent, question))
        user = ConfirmActingUser(station, parent, patient, askReason);
    return user;
}
