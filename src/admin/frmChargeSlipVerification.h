#pragma once

#include "components/CodeSearch.h"
#include "window/Window.h"

namespace Ui {
class frmChargeSlipVerification;
}

// Shows and sets the number that a station's next charge slip gets
class frmChargeSlipVerification : public Window
{
    Q_OBJECT

public:
    frmChargeSlipVerification(Station &station, QWidget *parent);
    ~frmChargeSlipVerification() override;

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void ShowStation(const NamedCode &station);
    void PickStation();
    void SaveSlipSequence();

    const std::unique_ptr<Ui::frmChargeSlipVerification> m_ui;
    QString m_shownStation;
};
