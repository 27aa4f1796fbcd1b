#pragma once

#include "charges/sheet/ChargeLine.h"
#include "window/Window.h"

namespace Ui {
class frmClinicalAssessmentRemarks;
}

// The remark on one assessed item and, for the laboratory, its specimen
class frmClinicalAssessmentRemarks : public Window
{
    Q_OBJECT

public:
    struct Entry {
        QString remarks;
        QString specimen;
    };

    frmClinicalAssessmentRemarks(Station &station, const Patient &patient, const ChargeLine &line, QWidget *parent);
    ~frmClinicalAssessmentRemarks() override;

    // Closed without Ok it has no remark, and a specimen only where one was found or picked
    const Entry &Entered() const { return m_entered; }

private:
    void LoadSpecimens(const QString &exam);
    void PickSpecimen(int row);
    void Accept();

    const std::unique_ptr<Ui::frmClinicalAssessmentRemarks> m_ui;
    const bool m_isLaboratory;
    Entry m_entered;
};
