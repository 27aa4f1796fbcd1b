#pragma once

#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmPrintRequestForm;
}

// Asks whether the request form of the posting that has just ended came out of the printer, and shows it again.
class frmPrintRequestForm : public Window
{
    Q_OBJECT

public:
    frmPrintRequestForm(Station &station, const Patient &patient, const QString &reference, QWidget *parent);
    ~frmPrintRequestForm() override;

private:
    void Reprint();

    const std::unique_ptr<Ui::frmPrintRequestForm> m_ui;
    const Patient m_patient;
    const QString m_reference;
};
