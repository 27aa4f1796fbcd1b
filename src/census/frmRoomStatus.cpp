#include "frmRoomStatus.h"

#include "frmUpdateRoom.h"
#include "platform/Database.h"

frmRoomStatus::frmRoomStatus(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Room Status"_s, u"This station has no rooms"_s)
{
    if (station.settings.IsSite(u"QRHC")) {
        List().SetColumns({{u"Room #"_s, 9}, {u"Status"_s, 16}, {u"Bed Capacity"_s, 13, Qt::AlignRight}, {u"Beds Left"_s, 10, Qt::AlignRight},
                           {u"Accomodation"_s, 20}, {u"Date/Time Updated"_s, 22}, {u"Updated By"_s, 14}});
    } else {
        List().SetColumns({{{}, 0}, {u"Room #"_s, 9}, {u"Station"_s, 20}, {u"Capacity"_s, 9, Qt::AlignRight}, {u"Beds Left"_s, 10, Qt::AlignRight},
                           {u"Rm. Rate"_s, 10, Qt::AlignRight}, {u"Status"_s, 16}, {u"Accomodation"_s, 16}, {u"Amenities"_s, 30}});
    }
    SetKey(station.settings.IsSite(u"QRHC") ? 0 : 1);
    SetNote(u"Double click the list to select the room to update or use the arrow keys Up/Down then press the Enter Key."_s);
    On(&List(), &ListGrid::Chosen, [this](int row) { Open(List().Record(row)); });
    Load();
}

Result frmRoomStatus::Read()
{
    return m_station.database.Call(u"STATION..sp_Nurse_LoadRooms"_s, m_station.id);
}

void frmRoomStatus::Refresh()
{
    if (!Attempt([this] { Load(); }))
        reject();
}

// The hospitals' procedures name their columns differently; their order is the same
void frmRoomStatus::Open(const Row &room)
{
    RoomState state;
    if (m_station.settings.IsSite(u"QRHC")) {
        state = {room.Trimmed(0), {}, room.Trimmed(2), room.Trimmed(3), room.Trimmed(4), room.Trimmed(1)};
        state.station = m_station.database.Value(u"SELECT StationID FROM BUILD_FILE..tbCoRoom WHERE RoomID = ?"_s, state.room).toString();
    } else {
        state = {room.Trimmed(1), room.Trimmed(2), room.Trimmed(3), room.Trimmed(4), room.Trimmed(7), room.Trimmed(9)};
    }
    frmUpdateRoom window(m_station, state, this);
    RunModal(window);
}
