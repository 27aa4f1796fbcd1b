#pragma once

#include "data/Patient.h"
#include "platform/database/Result.h"
#include "window/Posting.h"
#include "window/Window.h"

namespace Ui {
class frmDischargeMenu;
}

// Moves the chart's patient to another room, or discharges him. It is accepted when the chart must close.
class frmDischargeMenu : public Window
{
    Q_OBJECT

public:
    // What may still lie in the chart. Each asks the nurse; false when it stays there.
    struct ChartWork {
        std::function<bool()> sendOrders, dropText;
        // Within the station, after which the chart stays open
        std::function<void(const QString &room)> followMove = [](const QString &) {};
        std::function<bool()> hasOrders = [] { return false; };    // that are not sent yet
    };

    frmDischargeMenu(Station &station, const Patient &patient, const ChartWork &chart, QWidget *parent);
    ~frmDischargeMenu() override;

private:
    void Refresh() override { Load(); }
    void Load();
    void FollowAccount();
    void PickRoom();
    void TransferPatient();
    void MoveToRoom();
    void ShowNotifications();
    bool LeaveChart();

    const std::unique_ptr<Ui::frmDischargeMenu> m_ui;
    Patient m_patient;
    const ChartWork m_chart;
    std::optional<Row> m_room;
    Posting m_posting{m_station, this};
};
