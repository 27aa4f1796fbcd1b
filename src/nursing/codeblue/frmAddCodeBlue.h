#pragma once

#include "CodeBlueEntry.h"
#include "window/Window.h"

namespace Ui {
class frmAddCodeBlue;
}

// Enters or corrects an event with its outcome, where the hospital wants one. Accepted when it was stored.
class frmAddCodeBlue : public Window
{
    Q_OBJECT

public:
    frmAddCodeBlue(Station &station, const Patient &patient, const CodeBlueEvent &event, QWidget *parent);
    ~frmAddCodeBlue() override;

private:
    void DropStoredOutcome();
    QString Outcome() const;

    const std::unique_ptr<Ui::frmAddCodeBlue> m_ui;
    const bool m_isNew;
    CodeBlueEntry m_entry;
};
