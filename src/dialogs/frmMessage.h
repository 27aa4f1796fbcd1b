#pragma once

#include "data/Window.h"

namespace Ui {
class frmMessage;
}

// "The requests entered are not yet sent": it is left only through its buttons, so there is always an answer.
class frmMessage : public Window
{
    Q_OBJECT

public:
    frmMessage(Station &station, QWidget *parent);
    ~frmMessage() override;

    void reject() override { }

private:
    const std::unique_ptr<Ui::frmMessage> m_ui;
};

// Whether the nurse wants to send the orders now
bool AskToSendOrders(Station &station, QWidget *parent);
