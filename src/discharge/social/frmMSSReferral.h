#pragma once

#include "data/Patient.h"
#include "window/Posting.h"
#include "window/Window.h"

class QCheckBox;
namespace Ui {
class frmMSSReferral;
}

// Why a patient is referred to the medical social service
class frmMSSReferral : public Window
{
    Q_OBJECT

public:
    // With a number it shows that referral. Without one it takes a new one, and is Refused unless he is a service
    // patient.
    frmMSSReferral(Station &station, const Patient &patient, const std::optional<QString> &referralNo, QWidget *parent);
    ~frmMSSReferral() override;

private:
    QList<QCheckBox *> ReasonBoxes() const;
    void ShowReferral(const QString &number);
    void Save();

    const std::unique_ptr<Ui::frmMSSReferral> m_ui;
    const Patient m_patient;
    Posting m_posting{m_station, this};
};
