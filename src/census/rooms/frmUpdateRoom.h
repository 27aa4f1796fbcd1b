#pragma once

#include "Rooms.h"
#include "window/RecordEdit.h"
#include "window/Window.h"

namespace Ui {
class frmUpdateRoom;
}

// The new status of one room
class frmUpdateRoom : public Window
{
    Q_OBJECT

public:
    frmUpdateRoom(Station &station, const ListedRoom &room, QWidget *parent);
    ~frmUpdateRoom() override;

private:
    void LoadChoices();
    void Save();

    const std::unique_ptr<Ui::frmUpdateRoom> m_ui;
    const ListedRoom m_room;
    const QString m_status;
};
