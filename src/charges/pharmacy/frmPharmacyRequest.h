#pragma once

#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmPharmacyRequest;
}

// The menu of all that concerns a patient's medicines, or his supplies. It closes when a command has run.
class frmPharmacyRequest : public Window
{
    Q_OBJECT

public:
    frmPharmacyRequest(Station &station, const Patient &patient, const QString &department, QWidget *parent);
    ~frmPharmacyRequest() override;

private:
    template <typename Dialog, typename... Arguments>
    void Offer(QPushButton *button, Arguments... arguments);
    void Request();

    const std::unique_ptr<Ui::frmPharmacyRequest> m_ui;
    const Patient m_patient;
    const bool m_isPharmacy;
};
