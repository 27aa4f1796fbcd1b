-- The inventory locations of a station, for the consumption, inventory and stock reports
-- Arguments: station ID, or empty for all
-- Returns: LocationID, Location
-- To be fitted: tbInvStationLocation and its columns, tbInvLocation (Location)
CREATE PROCEDURE Quorvin_GetLocations
    @StationID varchar(6)
AS
SELECT DISTINCT l.LocationID, l.Location
FROM INVENTORY..tbInvStationLocation s
INNER JOIN INVENTORY..tbInvLocation l ON l.LocationID = s.LocationID
WHERE @StationID = '' OR s.StationID = @StationID
ORDER BY l.Location;
