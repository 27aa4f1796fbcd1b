#pragma once

#include "platform/database/Result.h"
#include "platform/text/Formats.h"

struct Station;

// Whether the housekeeping keeps the state of the rooms, and not the room catalogue. The list then has other columns.
bool HasHousekeeping(const Station &station);

namespace RoomColumn {
enum { Room = 1, StationName, Capacity, BedsLeft, Rate, Status, Accommodation, Amenities };
}
namespace HousekeepingColumn {
enum { Room, Status, Capacity, BedsLeft, Accommodation, Updated, UpdatedBy };
}
Result GetRooms(Station &station);

// A room as the list shows it
struct ListedRoom {
    QString room, station, capacity, bedsLeft, accommodation;

    bool HasFreeBed() const { return LeadingNumber(bedsLeft) > 0; }
};
ListedRoom ReadListedRoom(Station &station, const Row &listed);

// One that a room may have
struct RoomStatus {
    QString name, id;
};
QList<RoomStatus> GetRoomStatuses(Station &station);

// The status of a full room can only be changed where the housekeeping keeps it
bool MayChangeStatus(const Station &station, const ListedRoom &room);

// As the list shows it now. Refused when the room is no longer there.
ListedRoom FindRoom(Station &station, const QString &room);

// As it is stored. The list is of no use for it: it may have other words for a status, or leave out rooms that have it.
QString GetRoomStatusId(Station &station, const QString &room);

// In the caller's transaction. Refused when the room's last bed was taken meanwhile.
void SaveRoomStatus(Station &station, const QString &room, const QString &statusId, const QString &userId);
