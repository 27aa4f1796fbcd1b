#pragma once

#include "data/Window.h"

namespace Ui {
class frmUpdateRoom;
}

// A room as the list shows it. Its status is the catalogue's ID, or at one site the text.
struct RoomState {
    QString room, station, capacity, bedsLeft, accommodation, status;
};

// The new status of one room
class frmUpdateRoom : public Window
{
    Q_OBJECT

public:
    frmUpdateRoom(Station &station, const RoomState &room, QWidget *parent);
    ~frmUpdateRoom() override;

private:
    void LoadChoices();
    void Save();

    const std::unique_ptr<Ui::frmUpdateRoom> m_ui;
    const RoomState m_room;
    const bool m_hasHousekeeping;    // the housekeeping keeps the status, not the room catalogue
};
