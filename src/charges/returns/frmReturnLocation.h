#pragma once

#include "data/Patient.h"
#include "window/Window.h"

namespace Ui {
class frmReturnLocation;
}

// Chooses who takes back the items of an emergency visit. It stays open for the other location.
class frmReturnLocation : public Window
{
    Q_OBJECT

public:
    frmReturnLocation(Station &station, const Patient &visit, bool isCSRMode, const QString &chartAdmission,
                      QWidget *parent);
    ~frmReturnLocation() override;

private:
    const std::unique_ptr<Ui::frmReturnLocation> m_ui;
};
