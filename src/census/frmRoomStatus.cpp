#include "frmRoomStatus.h"

#include "data/RoomStation.h"
#include "frmUpdateRoom.h"
#include "platform/Database.h"

namespace {

namespace RoomColumn {
enum { Room = 1, Station, Capacity, BedsLeft, Rate, Status, Accommodation, Amenities, StatusId };
}

// Where the housekeeping keeps the state of the rooms
namespace HousekeepingColumn {
enum { Room, Status, Capacity, BedsLeft, Accommodation, Updated, UpdatedBy };
}

}

frmRoomStatus::frmRoomStatus(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Room Status"_s, u"This station has no rooms"_s)
{
    if (station.settings.IsSite(Site::QRHC)) {
        List().SetColumns({{HousekeepingColumn::Room, u"Room #"_s},
                           {HousekeepingColumn::Status, u"Status"_s},
                           {HousekeepingColumn::Capacity, u"Bed Capacity"_s, ColumnStyle::Number},
                           {HousekeepingColumn::BedsLeft, u"Beds Left"_s, ColumnStyle::Number},
                           {HousekeepingColumn::Accommodation, u"Accomodation"_s},
                           {HousekeepingColumn::Updated, u"Date/Time Updated"_s},
                           {HousekeepingColumn::UpdatedBy, u"Updated By"_s}});
    } else {
        List().SetColumns({{RoomColumn::Room, u"Room #"_s},
                           {RoomColumn::Station, u"Station"_s},
                           {RoomColumn::Capacity, u"Capacity"_s, ColumnStyle::Number},
                           {RoomColumn::BedsLeft, u"Beds Left"_s, ColumnStyle::Number},
                           {RoomColumn::Rate, u"Rm. Rate"_s, ColumnStyle::Amount},
                           {RoomColumn::Status, u"Status"_s},
                           {RoomColumn::Accommodation, u"Accomodation"_s},
                           {RoomColumn::Amenities, u"Amenities"_s, ColumnStyle::Wrapped}});
    }
    List().SetKey(station.settings.IsSite(Site::QRHC) ? int(HousekeepingColumn::Room) : int(RoomColumn::Room));
    SetNote(u"Double click the list to select the room to update or use the arrow keys Up/Down then press the Enter "
            "Key."_s);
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

void frmRoomStatus::Open(const Row &room)
{
    RoomState state;
    if (m_station.settings.IsSite(Site::QRHC)) {
        using namespace HousekeepingColumn;
        state = {.room = room.Trimmed(Room),
                 .station = {},
                 .capacity = room.Trimmed(Capacity),
                 .bedsLeft = room.Trimmed(BedsLeft),
                 .accommodation = room.Trimmed(Accommodation),
                 .status = room.Trimmed(Status)};
        state.station = GetRoomStation(m_station, state.room);
    } else {
        using namespace RoomColumn;
        state = {.room = room.Trimmed(Room),
                 .station = room.Trimmed(RoomColumn::Station),
                 .capacity = room.Trimmed(Capacity),
                 .bedsLeft = room.Trimmed(BedsLeft),
                 .accommodation = room.Trimmed(Accommodation),
                 .status = room.Trimmed(StatusId)};
    }
    OpenWindow<frmUpdateRoom>(state);
}
