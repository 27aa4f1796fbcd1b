#include "frmMSSReferral.h"

#include "Referrals.h"
#include "platform/messages/Messages.h"
#include "platform/messages/Refusal.h"
#include "startup/ActingUser.h"
#include "ui_frmMSSReferral.h"
#include "window/ReportPatient.h"

frmMSSReferral::frmMSSReferral(Station &station, const Patient &patient, const std::optional<QString> &referralNo,
                               QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmMSSReferral>()), m_patient(patient)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    m_ui->lblPatInfo_0->setText(patient.hospitalNumber);
    m_ui->lblPatInfo_3->setText(CurrentDiagnosis(patient));
    ExpectEnter(m_ui->cmdSave, m_ui->txtOthers);
    m_ui->chk1->setFocus();    // Space ticks it; words that she types here go into the box of other reasons
    On(m_ui->chk5, &QCheckBox::clicked, [this](bool on) {
        if (on)
            m_ui->txtOthers->setFocus();    // her next words say which
    });
    On(m_ui->cmdSave, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdSave, m_ui->cmdClose);
    if (referralNo)
        ShowReferral(*referralNo);
    else
        RequireServicePatient(station, patient);
}

frmMSSReferral::~frmMSSReferral() = default;

QList<QCheckBox *> frmMSSReferral::ReasonBoxes() const
{
    return {m_ui->chk1, m_ui->chk2, m_ui->chk3, m_ui->chk4, m_ui->chk5};
}

void frmMSSReferral::ShowReferral(const QString &number)
{
    const ReferralReasons reasons = LoadReferral(m_station, m_patient.admission, number);
    for (size_t reason = 0; reason < reasons.ticks.size(); ++reason)
        ReasonBoxes().at(reason)->setChecked(reasons.ticks[reason]);
    m_ui->txtOthers->setPlainText(reasons.others);
    m_ui->fraReasons->setEnabled(false);
    m_ui->cmdSave->hide();
}

void frmMSSReferral::Save()
{
    ReferralReasons reasons{.others = m_ui->txtOthers->toPlainText()};
    for (size_t reason = 0; reason < reasons.ticks.size(); ++reason)
        reasons.ticks[reason] = ReasonBoxes().at(reason)->isChecked();
    if (m_ui->chk5->isChecked() && reasons.others.trimmed().isEmpty())
        throw RefusedEntry(m_ui->txtOthers, {u"Please specify other reasons."_s});
    const auto user = ConfirmActingUser(m_station, this, m_patient);
    if (!user)
        return;
    m_posting.Post([&] { return SaveReferral(m_station, m_patient, reasons, user->id); },
                   [this] {
                       Tell(this, u"You have successfully saved referral request to MSS."_s);
                       accept();
                   });
}
