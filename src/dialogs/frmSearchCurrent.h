#pragma once

#include "window/Window.h"

#include <optional>

namespace Ui {
class frmSearchCurrent;
}

struct PickedPatient {
    QString admission;
    QString hospitalNumber;
    QString name;
};

// Lets the nurse pick a patient who is in the hospital now, at any station
class frmSearchCurrent : public Window
{
    Q_OBJECT

public:
    frmSearchCurrent(Station &station, QWidget *parent);
    ~frmSearchCurrent() override;

    const std::optional<PickedPatient> &Picked() const { return m_picked; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void Search();
    void Select(int row);

    const std::unique_ptr<Ui::frmSearchCurrent> m_ui;
    std::optional<PickedPatient> m_picked;
};
