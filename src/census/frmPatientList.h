#pragma once

#include "data/Window.h"

namespace Ui { class frmPatientList; }

// The station's main window: who lies in the ward.
class frmPatientList : public Guarded<QMainWindow>
{
    Q_OBJECT

public:
    explicit frmPatientList(Station &station);
    ~frmPatientList() override;

Q_SIGNALS:
    void Closed();

protected:
    void closeEvent(QCloseEvent *event) override;
    void Refresh() override { LoadPatientList(); }

private:
    void LoadPatientList();

    const std::unique_ptr<Ui::frmPatientList> m_ui;
};
