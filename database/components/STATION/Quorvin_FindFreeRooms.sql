-- The rooms with a free bed whose number or station begins with the key
-- Arguments: the key; empty for all
-- Returns: RoomID, StationID, Station, Accommodation, RoomRate, FreeBeds
-- To be fitted: tbCoRoom (RoomRate; Accomodation, in words), tbCoStation and its columns
CREATE PROCEDURE Quorvin_FindFreeRooms
    @Key varchar(40)
AS
SELECT r.RoomID, r.StationID, s.Station, r.Accomodation AS Accommodation, r.RoomRate, STATION.dbo.Quorvin_FreeBeds(r.RoomID) AS FreeBeds
FROM BUILD_FILE..tbCoRoom r
INNER JOIN BUILD_FILE..tbCoStation s ON s.StationID = r.StationID
WHERE (r.RoomID LIKE @Key + '%' OR s.Station LIKE @Key + '%') AND STATION.dbo.Quorvin_FreeBeds(r.RoomID) > 0
ORDER BY r.RoomID;
