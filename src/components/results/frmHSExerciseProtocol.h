#pragma once

#include "window/Window.h"

namespace Ui {
class frmHSExerciseProtocol;
}

// Shows an exercise test on the form of the protocol that the nurse picks
class frmHSExerciseProtocol : public Window
{
    Q_OBJECT

public:
    frmHSExerciseProtocol(Station &station, const QString &request, QWidget *parent);
    ~frmHSExerciseProtocol() override;

private:
    void View();

    const std::unique_ptr<Ui::frmHSExerciseProtocol> m_ui;
    const QString m_request;
};
