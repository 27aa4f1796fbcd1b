#pragma once

#include "window/Window.h"

namespace Ui {
class frmMessage;
}

// Asks whether to send requests that were entered and not sent yet. Only its buttons close it, so that there is always
// an answer.
class frmMessage : public Window
{
    Q_OBJECT

public:
    frmMessage(Station &station, QWidget *parent);
    ~frmMessage() override;

    void MakeNotice(const QString &text);    // shows this text instead, with OK as the only button

    void reject() override { }    // neither Escape nor the X closes it

private:
    const std::unique_ptr<Ui::frmMessage> m_ui;
};

// Whether the nurse wants to send the orders now
bool AskToSendOrders(Station &station, QWidget *parent);

// What the nurse must have seen before she goes on
void ShowImportantNotice(Station &station, QWidget *parent, const QString &text);
