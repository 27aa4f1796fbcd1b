#pragma once

#include "data/Window.h"
#include "platform/Result.h"

namespace Ui {
class frmProcessNotification;
}

// The room transfers that wait for an answer: the receiving station confirms or revokes them, the sending one
// can only revoke.
class frmProcessNotification : public Window
{
    Q_OBJECT

public:
    enum ShowType { FromOtherStations = 1, ToOtherStations = 2 };

    frmProcessNotification(Station &station, ShowType type, QWidget *parent);
    ~frmProcessNotification() override;

private:
    void Load();
    Result ReadPending();
    bool SaveAnswer(const Row &transfer, const std::function<void()> &answer);
    void Pick(int row);
    void ShowDetails(bool on);
    void Revoke();
    void Save();

    const std::unique_ptr<Ui::frmProcessNotification> m_ui;
    const ShowType m_type;
    std::optional<Row> m_transfer;    // the one that was picked
};
