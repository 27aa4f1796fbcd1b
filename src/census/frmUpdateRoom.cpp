#include "frmUpdateRoom.h"

#include "platform/Database.h"
#include "platform/Formats.h"
#include "platform/Messages.h"
#include "startup/ActingUser.h"
#include "ui_frmUpdateRoom.h"

frmUpdateRoom::frmUpdateRoom(Station &station, const RoomState &room, QWidget *parent)
    : Window(station, parent), m_ui(std::make_unique<Ui::frmUpdateRoom>()), m_room(room),
      m_hasHousekeeping(station.settings.IsSite(Site::QRHC))
{
    m_ui->setupUi(this);
    m_ui->lblDescription_0->setText(room.room);
    m_ui->lblDescription_1->setText(room.station);
    m_ui->lblDescription_2->setText(room.capacity);
    m_ui->lblDescription_3->setText(room.bedsLeft);
    m_ui->lblDescription_4->setText(room.accommodation);
    LoadChoices();
    const bool isOpen = m_hasHousekeeping || LeadingNumber(room.bedsLeft) > 0;
    m_ui->cboStatus->setEnabled(isOpen);
    m_ui->cmdOption->setEnabled(isOpen);

    On(m_ui->cmdOption, &QPushButton::clicked, [this] { Save(); });
    SetButtons(m_ui->cmdOption, m_ui->cmdClose);
}

frmUpdateRoom::~frmUpdateRoom() = default;

void frmUpdateRoom::LoadChoices()
{
    if (m_hasHousekeeping) {
        m_ui->cboStatus->addItem(u"For Cleaning"_s, u""_s);
        m_ui->cboStatus->addItem(u"Closed"_s, u"0"_s);
        m_ui->cboStatus->addItem(u"Defective"_s, u"2"_s);
        m_ui->cboStatus->addItem(u"Cleaned"_s, u"1"_s);
        return m_ui->cboStatus->setCurrentIndex(m_ui->cboStatus->findText(m_room.status));
    }
    for (const Row &status :
         m_station.database.Query(u"SELECT Description, StatusID FROM BUILD_FILE..tbCoRoomStatus ORDER BY StatusID"_s))
        m_ui->cboStatus->addItem(status.Trimmed(u"Description"), status.Trimmed(u"StatusID"));
    m_ui->cboStatus->setCurrentIndex(m_ui->cboStatus->findData(m_room.status));
}

void frmUpdateRoom::Save()
{
    if (m_ui->cboStatus->currentIndex() < 0)
        return Tell(this, u"Please select room status."_s);
    const QString status = m_ui->cboStatus->currentData().toString();
    const auto user = ConfirmActingUser(m_station, this);
    if (!user)
        return;

    const bool isSaved = m_hasHousekeeping
        ? m_station.database.Change(
            u"UPDATE HOUSEKEEPING..tbHouseKeeping SET Status = ?, DateModi = GETDATE(), UpdateBy = ? WHERE RoomID "
            "= ?"_s,
            status, user->id, m_room.room)
        : m_station.database.Change(u"UPDATE BUILD_FILE..tbCoRoom SET RoomStatusID = ? WHERE RoomID = ?"_s, status,
                                    m_room.room);
    if (!isSaved)
        throw std::runtime_error("The hospital keeps no status for this room. Nothing was saved.");
    Tell(this, u"Room status successfully updated."_s);
    accept();
}
