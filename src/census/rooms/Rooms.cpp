#include "Rooms.h"

#include "data/RoomStation.h"
#include "data/Station.h"
#include "platform/database/Database.h"
#include "platform/messages/Refusal.h"

bool HasHousekeeping(const Station &station)
{
    return station.settings.IsSite(Site::QRHC);
}

Result GetRooms(Station &station)
{
    return station.database.Call(u"STATION..sp_Nurse_LoadRooms"_s, station.id);
}

ListedRoom ReadListedRoom(Station &station, const Row &listed)
{
    if (HasHousekeeping(station)) {
        using namespace HousekeepingColumn;
        return {.room = listed.Trimmed(Room),
                .station = GetRoomStation(station, listed.Trimmed(Room)),
                .capacity = listed.Trimmed(Capacity),
                .bedsLeft = listed.Trimmed(BedsLeft),
                .accommodation = listed.Trimmed(Accommodation)};
    }
    using namespace RoomColumn;
    return {.room = listed.Trimmed(Room),
            .station = listed.Trimmed(StationName),
            .capacity = listed.Trimmed(Capacity),
            .bedsLeft = listed.Trimmed(BedsLeft),
            .accommodation = listed.Trimmed(Accommodation)};
}

QList<RoomStatus> GetRoomStatuses(Station &station)
{
    if (HasHousekeeping(station))
        return {{u"For Cleaning"_s, u""_s}, {u"Closed"_s, u"0"_s}, {u"Defective"_s, u"2"_s}, {u"Cleaned"_s, u"1"_s}};
    QList<RoomStatus> statuses;
    for (const Row &status :
         station.database.Query(u"SELECT Description, StatusID FROM BUILD_FILE..tbCoRoomStatus ORDER BY StatusID"_s))
        statuses.append({status.Trimmed(u"Description"), status.Trimmed(u"StatusID")});
    return statuses;
}

bool MayChangeStatus(const Station &station, const ListedRoom &room)
{
    return HasHousekeeping(station) || room.HasFreeBed();
}

ListedRoom FindRoom(Station &station, const QString &room)
{
    for (const Row &listed : GetRooms(station)) {
        if (const ListedRoom found = ReadListedRoom(station, listed); found.room == room)
            return found;
    }
    throw Refused({u"Room %1 is no longer in this station's list."_s.arg(room), Icon::Warning});
}

QString GetRoomStatusId(Station &station, const QString &room)
{
    const QString stored = HasHousekeeping(station)
        ? u"SELECT Status FROM HOUSEKEEPING..tbHouseKeeping WHERE RoomID = ?"_s
        : u"SELECT RoomStatusID FROM BUILD_FILE..tbCoRoom WHERE RoomID = ?"_s;
    return station.database.Value(stored, room).toString().trimmed();
}

void SaveRoomStatus(Station &station, const QString &room, const QString &statusId, const QString &userId)
{
    if (!MayChangeStatus(station, FindRoom(station, room)))
        throw Refused({u"Room %1 has no free bed any more. Its status was not changed."_s.arg(room), Icon::Warning});
    const bool isSaved = HasHousekeeping(station)
        ? station.database.Change(
            u"UPDATE HOUSEKEEPING..tbHouseKeeping SET Status = ?, DateModi = GETDATE(), UpdateBy = ? "
            "WHERE RoomID = ?"_s,
            statusId, userId, room)
        : station.database.Change(u"UPDATE BUILD_FILE..tbCoRoom SET RoomStatusID = ? WHERE RoomID = ?"_s, statusId,
                                  room);
    if (!isSaved)
        throw std::runtime_error("The hospital keeps no status for this room. Nothing was saved.");
}
