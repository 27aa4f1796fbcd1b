#pragma once

#include "RequestForm.h"
#include "window/Window.h"

namespace Ui {
class frmRequestReprint;
}

// Prints the form of an earlier request to the pharmacy or to central supply again
class frmRequestReprint : public Window
{
    Q_OBJECT

public:
    frmRequestReprint(Station &station, const Patient &patient, const QString &department, QWidget *parent);
    ~frmRequestReprint() override;

private:
    void LoadRequestTransactions();
    void LoadRequestItems(const Row &transaction);
    void Reprint();

    const std::unique_ptr<Ui::frmRequestReprint> m_ui;
    const Patient m_patient;
    RequestForm m_form;    // of the transaction whose items are on the screen
};
