#pragma once

#include "PendingTransfers.h"
#include "window/Window.h"

// The room transfers that wait for an answer: the receiving station confirms or revokes them, the sending one
// can only revoke.
class frmProcessNotification : public Window
{
    Q_OBJECT

public:
    frmProcessNotification(Station &station, TransferSide side, QWidget *parent);
    ~frmProcessNotification() override;

protected:
    void keyPressEvent(QKeyEvent *event) override;    // Escape closes the details first

private:
    void Load();
    void Pick(int row);
    void ShowDetails(bool on);
    void Revoke();
    void Save();

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    const TransferSide m_side;
    std::optional<Row> m_transfer;    // the one that was picked
};
