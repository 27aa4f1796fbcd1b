#pragma once

#include "chart/ChartTabs.h"

class ResultsPage;
namespace Ui {
class frmDischargeViewing;
}

// The chart of a past admission, to be read and printed: a header over three of the chart's own pages
class frmDischargeViewing : public Window
{
    Q_OBJECT

public:
    frmDischargeViewing(Station &station, const QString &admission, const QString &hospitalNumber, QWidget *parent);
    ~frmDischargeViewing() override;

protected:
    bool eventFilter(QObject *object, QEvent *event) override;

private:
    QList<ChartTab> Tabs();
    void Refresh() override;
    void LoadPatientHeader();
    void ShowPatient();

    const std::unique_ptr<Ui::frmDischargeViewing> m_ui;
    Patient m_patient;
    ResultsPage *m_results = nullptr;
    ChartPages *const m_pages;
};
