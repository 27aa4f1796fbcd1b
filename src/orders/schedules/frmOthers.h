#pragma once

#include "Operations.h"
#include "window/Window.h"

namespace Ui {
class frmOthers;
}

// The clearances that go with a request for an operation. Accept is the only way out, and Escape does nothing.
class frmOthers : public Window
{
    Q_OBJECT

public:
    frmOthers(Station &station, const Patient &patient, QWidget *parent);
    ~frmOthers() override;

    Clearances Entered() const;

protected:
    void keyPressEvent(QKeyEvent *event) override;
    QWidget *FindBoxFor(QChar sign) override;

private:
    const std::unique_ptr<Ui::frmOthers> m_ui;
};

Clearances AskClearances(Station &station, QWidget *parent, const Patient &patient);
