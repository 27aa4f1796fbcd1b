#pragma once

#include "window/Window.h"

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

    void MakeNotice(const QString &text);    // with this text instead, and OK as its only button

    void reject() override { }

private:
    const std::unique_ptr<Ui::frmMessage> m_ui;
};

// Whether the nurse wants to send the orders now
bool AskToSendOrders(Station &station, QWidget *parent);

// What the nurse must have seen before she goes on
void ShowImportantNotice(Station &station, QWidget *parent, const QString &text);
