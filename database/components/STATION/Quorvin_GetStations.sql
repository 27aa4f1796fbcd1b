-- The stations of a user: all of them for "ALL", else those named, with "|" between them
CREATE PROCEDURE Quorvin_GetStations
    @Stations varchar(200)
AS
SELECT StationID, Station
FROM BUILD_FILE..tbCoStation
WHERE @Stations = 'ALL' OR '|' + @Stations + '|' LIKE '%|' + StationID + '|%'
ORDER BY Station;
