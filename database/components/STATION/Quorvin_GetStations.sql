-- The stations of a user
-- Arguments: "ALL" or the stations with "|" between them; what code or name must begin with
-- Returns: StationID, Station, in this order
-- To be fitted: tbCoStation and its columns
CREATE PROCEDURE Quorvin_GetStations
    @Stations varchar(max),
    @Key varchar(40) = ''
AS
SELECT StationID, Station
FROM BUILD_FILE..tbCoStation
WHERE
    (@Stations = 'ALL' OR '|' + @Stations + '|' LIKE '%|' + RTRIM(StationID) + '|%')
    AND (Station LIKE @Key + '%' OR StationID LIKE @Key + '%')
ORDER BY Station;
