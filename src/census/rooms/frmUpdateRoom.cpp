#include "frmUpdateRoom.h"

#include "platform/messages/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmUpdateRoom.h"

frmUpdateRoom::frmUpdateRoom(Station &station, const ListedRoom &room, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmUpdateRoom>()), m_room(room),
      m_status(GetRoomStatusId(station, room.room))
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
    box.setCurrentIndex(box.findData(m_status));
}

void frmUpdateRoom::Save()
{
    const QComboBox &box = *m_ui->cboStatus;
    if (box.currentIndex() < 0)
        return Tell(this, u"Please select room status."_s);
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;
    const QString chosen = box.currentData().toString();
    RecordField<QString> field = WholeField<QString>(u"Status"_s);
    field.shown = [&box](const QString &status) { return box.itemText(box.findData(status)); };
    const RecordEdit<QString> edit{
        .subject = u"ROOM "_s + m_room.room,
        .fields = {field},
        .loaded = m_status,
        .entered = chosen,
        .read = [this] { return GetRoomStatusId(m_station, m_room.room); },
    };
    const auto write = [&](const QString &status) {
        if (status == chosen)    // not so where she has changed nothing, but another station has
            SaveRoomStatus(m_station, m_room.room, chosen, user->id);
    };
    SaveRecord(m_station, this, edit, write, [&](const QString &stored) {
        if (stored == chosen)
            Tell(this, u"Room status successfully updated."_s);
        else
            Tell(this, StoredNow({{field.label, field.shown(stored)}}) + u"It was left so."_s, Icon::Warning);
        accept();
    });
}
