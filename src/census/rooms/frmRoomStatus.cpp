#include "frmRoomStatus.h"

#include "Rooms.h"
#include "frmUpdateRoom.h"

frmRoomStatus::frmRoomStatus(Station &station, QWidget *parent)
    : ListWindow(station, parent, u"Room Status"_s, u"This station has no rooms"_s)
{
    if (HasHousekeeping(station)) {
        List().SetColumns({{HousekeepingColumn::Room, u"Room #"_s},
                           {HousekeepingColumn::Status, u"Status"_s},
                           {HousekeepingColumn::Capacity, u"Bed Capacity"_s, ColumnStyle::Number},
                           {HousekeepingColumn::BedsLeft, u"Beds Left"_s, ColumnStyle::Number},
                           {HousekeepingColumn::Accommodation, u"Accomodation"_s},
                           {HousekeepingColumn::Updated, u"Date/Time Updated"_s},
                           {HousekeepingColumn::UpdatedBy, u"Updated By"_s}});
        List().SetKey(HousekeepingColumn::Room);
    } else {
        List().SetColumns({{RoomColumn::Room, u"Room #"_s},
                           {RoomColumn::StationName, u"Station"_s},
                           {RoomColumn::Capacity, u"Capacity"_s, ColumnStyle::Number},
                           {RoomColumn::BedsLeft, u"Beds Left"_s, ColumnStyle::Number},
                           {RoomColumn::Rate, u"Rm. Rate"_s, ColumnStyle::Amount},
                           {RoomColumn::Status, u"Status"_s},
                           {RoomColumn::Accommodation, u"Accomodation"_s},
                           {RoomColumn::Amenities, u"Amenities"_s, ColumnStyle::Wrapped}});
        List().SetKey(RoomColumn::Room);
    }
    SetNote(u"Double click the list to select the room to update or use the arrow keys Up/Down then press the Enter "
            "Key."_s);
    On(&List(), &ListGrid::Chosen,
       [this](int row) { OpenWindow<frmUpdateRoom>(ReadListedRoom(m_station, List().Record(row))); });
    Load();
}

Result frmRoomStatus::Read()
{
    return GetRooms(m_station);
}

void frmRoomStatus::Refresh()
{
    if (!Attempt([this] { Load(); }))
        reject();
}
