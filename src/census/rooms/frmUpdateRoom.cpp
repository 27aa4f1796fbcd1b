#include "frmUpdateRoom.h"

#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmUpdateRoom.h"

frmUpdateRoom::frmUpdateRoom(Station &station, const RoomState &room, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmUpdateRoom>()), m_room(room)
{
    m_ui->setupUi(this);
    m_ui->lblDescription_0->setText(room.room);
    m_ui->lblDescription_1->setText(room.station);
    m_ui->lblDescription_2->setText(room.capacity);
    m_ui->lblDescription_3->setText(room.bedsLeft);
    m_ui->lblDescription_4->setText(room.accommodation);
    LoadChoices();
    const bool isOpen = MayChangeStatus(station, room);
    m_ui->cboStatus->setEnabled(isOpen);
    m_ui->cmdOption->setEnabled(isOpen);

    On(m_ui->cmdOption, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption, m_ui->cmdClose);
}

frmUpdateRoom::~frmUpdateRoom() = default;

void frmUpdateRoom::LoadChoices()
{
    QComboBox &box = *m_ui->cboStatus;
    for (const RoomStatus &status : GetRoomStatuses(m_station))
        box.addItem(status.name, status.id);
    box.setCurrentIndex(HasHousekeeping(m_station) ? box.findText(m_room.status) : box.findData(m_room.status));
}

void frmUpdateRoom::Save()
{
    if (m_ui->cboStatus->currentIndex() < 0)
        return Tell(this, u"Please select room status."_s);
    const QString status = m_ui->cboStatus->currentData().toString();
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;
    SaveRoomStatus(m_station, m_room.room, status, user->id);
    Tell(this, u"Room status successfully updated."_s);
    accept();
}
