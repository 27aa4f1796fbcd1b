#pragma once

#include "CodeBlueEntry.h"
#include "window/Window.h"

namespace Ui {
class frmCodeBlue;
}

// The code blue events of an admission
class frmCodeBlue : public Window
{
    Q_OBJECT

public:
    frmCodeBlue(Station &station, const Patient &patient, QWidget *parent);
    ~frmCodeBlue() override;

protected:
    void keyPressEvent(QKeyEvent *event) override;

private:
    void LoadLogs();
    void ShowSaved();
    std::optional<CodeBlueEvent> Selected() const;
    void Enter(const CodeBlueEvent &event);
    void ClosePanel();
    void EnableBrowsing(bool on);
    void Edit();
    void Delete();
    void Print();

    const std::unique_ptr<Ui::frmCodeBlue> m_ui;
    const Patient m_patient;
    CodeBlueEntry m_entry;
};
