#pragma once

#include "data/Patient.h"
#include "platform/database/Result.h"
#include "window/Posting.h"
#include "window/Window.h"

// Moves the chart's patient to another room, or discharges him. It is accepted when the chart must close.
class frmDischargeMenu : public Window
{
    Q_OBJECT

public:
    // What the chart under this window does for it
    struct ChartWork {
        std::function<bool()> sendOrders;    // offers to send the unsent orders; false when that fails
        std::function<bool()> dropText;      // asks whether unsaved text may be lost; false when the nurse keeps it
        // After a move within the station: the chart stays open, and goes on with the new room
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

    struct Controls;
    const std::unique_ptr<Controls> m_ui;
    Patient m_patient;
    const ChartWork m_chart;
    std::optional<Row> m_room;    // the new one that was picked
    Posting m_posting{m_station, this};
};
