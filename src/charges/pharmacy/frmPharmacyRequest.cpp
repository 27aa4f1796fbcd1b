#include "frmPharmacyRequest.h"

#include "PharmacyGates.h"
#include "charges/returns/frmReturn.h"
#include "data/DepartmentCodes.h"
#include "frmHomeMeds.h"
#include "frmRequestReprint.h"
#include "frmTranscription.h"
#include "ui_frmPharmacyRequest.h"

template <typename Dialog, typename... Arguments>
void frmPharmacyRequest::Offer(QPushButton *button, Arguments... arguments)
{
    On(button, &QPushButton::clicked, [=, this] {
        OpenWindow<Dialog>(m_patient, arguments...);
        accept();
    });
}

frmPharmacyRequest::frmPharmacyRequest(Station &station, const Patient &patient, const QString &department,
                                       QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmPharmacyRequest>()), m_patient(patient),
      m_isPharmacy(department == Dept::Pharmacy)
{
    m_ui->setupUi(this);
    NamePatient(patient);
    setWindowTitle(m_isPharmacy ? u"Pharmacy Menu"_s : u"Supplies Menu"_s);
    m_ui->lblPharmacy->setText(windowTitle());

    QPushButton *const transcription = m_ui->cmdRequest_0;
    QPushButton *const request = m_ui->cmdRequest_1;
    QPushButton *const returns = m_ui->cmdRequest_3;
    QPushButton *const homeMeds = m_ui->cmdRequest_4;
    QPushButton *const reprint = m_ui->cmdRequest_5;
    const Settings &settings = station.settings;
    if (!m_isPharmacy)
        returns->setText(u"Post Returned Supplies"_s);
    returns->setEnabled(settings.IsAllowPostReturnMedicinesInNurseStations
                        && (m_isPharmacy || !settings.DisableReturnCS));
    homeMeds->setVisible(m_isPharmacy);
    homeMeds->setEnabled(settings.TakeHomeMeds);
    reprint->setVisible(settings.PrintPHCSRequest);

    On(request, &QPushButton::clicked, [this] { Request(); });
    Offer<frmTranscription>(transcription);
    Offer<frmReturn>(returns, !m_isPharmacy);
    Offer<frmHomeMeds>(homeMeds);
    Offer<frmRequestReprint>(reprint, department);
    SetButtons(nullptr, m_ui->cmdRequest_2);
    request->setFocus();
}

frmPharmacyRequest::~frmPharmacyRequest() = default;

// After the pharmacy's refusal the menu stays, for another command
void frmPharmacyRequest::Request()
{
    if (!m_isPharmacy)
        RequestSupplies(m_station, this, m_patient);
    else if (!RequestMedicinesFromMenu(m_station, this, m_patient))
        return;
    accept();
}
