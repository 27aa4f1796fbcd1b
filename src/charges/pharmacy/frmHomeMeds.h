#pragma once

#include "EntryWindow.h"

struct HomeMed;
namespace Ui {
class frmHomeMeds;
}

// Asks the pharmacy for the medicines that the patient takes home, and takes such a request back
class frmHomeMeds : public EntryWindow
{
    Q_OBJECT

public:
    frmHomeMeds(Station &station, const Patient &patient, QWidget *parent);
    ~frmHomeMeds() override;

private:
    void Save() override;
    void LoadRequestList();
    void Revoke();
    void ConfirmAndRevoke(const HomeMed &medicine);

    const std::unique_ptr<Ui::frmHomeMeds> m_ui;
};
