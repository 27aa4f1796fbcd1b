#pragma once

#include "dialogs/ChartPage.h"

namespace Ui {
class ClinicalSummaryPage;
}

// The patient's admissions, and the summary of the one that the nurse picks. The chart stays that of the present one.
class ClinicalSummaryPage : public ChartPage
{
    Q_OBJECT

public:
    ClinicalSummaryPage(Station &station, const Patient &patient, Mode mode, QWidget *parent);
    ~ClinicalSummaryPage() override;

    void Load() override { LoadAdmissionsHistory(); }
    void SetPatient(const Patient &patient) override;

private:
    void ShowPersonalInfo();
    void LoadAdmissionsHistory();
    void View();
    QString PickedAdmission() const;

    const std::unique_ptr<Ui::ClinicalSummaryPage> m_ui;
};
