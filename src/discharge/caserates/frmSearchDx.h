#pragma once

#include "Fees.h"
#include "window/Window.h"

namespace Ui {
class frmSearchDx;
}

// Finds a doctor by name, among all or within one role
class frmSearchDx : public Window
{
    Q_OBJECT

public:
    struct Choice {
        QString doctorId, role;
    };

    frmSearchDx(Station &station, const DoctorRoles &roles, QWidget *parent);
    ~frmSearchDx() override;

    const std::optional<Choice> &Chosen() const { return m_chosen; }

protected:
    bool eventFilter(QObject *control, QEvent *event) override;

private:
    void SearchDoctors();
    void FilterByRole(bool on);
    void PickRole();
    void ShowRoleColor();
    void ShowRowInSearchBox();
    bool HandleSearchKey(int key);
    void Select();

    const std::unique_ptr<Ui::frmSearchDx> m_ui;
    const DoctorRoles m_roles;
    std::optional<Choice> m_chosen;
};
