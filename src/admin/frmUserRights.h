#pragma once

#include "window/Window.h"

namespace Ui {
class frmUserRights;
}

// Which numbered rights each employee holds.
class frmUserRights : public Window
{
    Q_OBJECT

public:
    frmUserRights(Station &station, QWidget *parent);
    ~frmUserRights() override;

private:
    bool HasEntries() const override;
    void Search();
    void ShowRights(int row);
    void ShowHeld(const QStringList &held);
    void Save();

    const std::unique_ptr<Ui::frmUserRights> m_ui;
    QString m_employee;
    int m_row = -1;        // the employee's
    QStringList m_held;    // also codes of the hospital's other programs
    QStringList m_entered;
};
