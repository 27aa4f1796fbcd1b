#include "frmListPostedER.h"

#include "ReturnReports.h"
#include "components/PatientSearch.h"
#include "platform/keys/Keys.h"
#include "platform/messages/Refusal.h"
#include "ui_frmListPosted.h"

#include <QKeyEvent>

frmListPostedER::frmListPostedER(Station &station, const ReturnScope &scope, QWidget *parent)
    : frmListPosted(station, scope, parent)
{
    m_ui->fraFind->show();
    m_ui->cdmPrintPosted->show();
    m_ui->cmdDrugProfile->show();
    m_ui->txtFind->setText(scope.patient.admission);
    m_ui->txtFind->setEnabled(scope.patient.admission.isEmpty());
    if (m_ui->txtFind->isEnabled())
        m_ui->txtFind->setFocus();

    On(m_ui->txtFind, &QLineEdit::textChanged, [this] { m_ui->cmdFind->setEnabled(true); });
    On(m_ui->cmdFind, &QPushButton::clicked, [this] { Search(); });
    On(m_ui->cdmPrintPosted, &QPushButton::clicked,
       [this] { ShowReport(m_station, this, FillPostedList(Scope(), Shown()), u"List of Posted Medicines"_s); });
    On(m_ui->cmdDrugProfile, &QPushButton::clicked,
       [this] { ShowReport(m_station, this, FillDrugProfile(m_station, Scope().patient), u"Drug Profile"_s); });
}

void frmListPostedER::keyPressEvent(QKeyEvent *event)
{
    if (focusWidget() == m_ui->txtFind && IsEnter(event->key()))
        Attempt([this] { Search(); });
    else
        frmListPosted::keyPressEvent(event);
}

void frmListPostedER::Search()
{
    if (m_ui->txtFind->text().isEmpty())
        return;
    const auto patient = FindPatient(m_station, m_ui->txtFind->text());
    if (!patient)
        throw RefusedEntry(m_ui->txtFind, {u"Patient number not found."_s});
    Load(*patient);
    m_ui->txtFind->setText(patient->admission);
    m_ui->flexMSHList->setFocus();
    m_ui->cmdFind->setEnabled(false);
}
