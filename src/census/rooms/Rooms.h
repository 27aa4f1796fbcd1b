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
struct RoomState {
    QString room, station, capacity, bedsLeft, accommodation;

    bool HasFreeBed() const { return LeadingNumber(bedsLeft) > 0; }
};
RoomState ReadRoomState(Station &station, const Row &listed);

struct RoomStatus {
    QString name, id;
};
QList<RoomStatus> GetRoomStatuses(Station &station);

// A full room has no status, but with the housekeeping
bool MayChangeStatus(const Station &station, const RoomState &room);

// As the room is now
RoomState FindRoom(Station &station, const QString &room);

// The ID that is stored. The list may word it in its own way, or leave out the rooms that have it.
QString GetRoomStatus(Station &station, const QString &room);

// In the caller's transaction. Refused when the room's last bed was taken meanwhile.
void SaveRoomStatus(Station &station, const QString &room, const QString &statusId, const QString &userId);
