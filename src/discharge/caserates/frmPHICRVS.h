#pragma once

#include "window/Window.h"

#include <optional>

namespace Ui {
class frmPHICRVS;
}

// Finds one of the insurer's procedures by any part of its code or description
class frmPHICRVS : public Window
{
    Q_OBJECT

public:
    frmPHICRVS(Station &station, const QString &key, QWidget *parent);
    ~frmPHICRVS() override;

    const std::optional<QString> &PHICCode() const { return m_code; }

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void LoadRvsMatches();
    void Select();

    const std::unique_ptr<Ui::frmPHICRVS> m_ui;
    std::optional<QString> m_code;
};

std::optional<QString> PickProcedure(Station &station, QWidget *parent, const QString &key);
