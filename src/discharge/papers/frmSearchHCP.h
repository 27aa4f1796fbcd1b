#pragma once

#include "HomeCarePlan.h"
#include "window/Window.h"

namespace Ui {
class frmSearchHCP;
}

// The station's active templates whose title begins with a text
class frmSearchHCP : public Window
{
    Q_OBJECT

public:
    frmSearchHCP(Station &station, const QString &text, QWidget *parent);
    ~frmSearchHCP() override;

    const std::optional<CareTemplate> &Picked() const { return m_picked; }

private:
    const std::unique_ptr<Ui::frmSearchHCP> m_ui;
    std::optional<CareTemplate> m_picked;
};

std::optional<CareTemplate> PickCareTemplate(Station &station, QWidget *parent, const QString &text);
