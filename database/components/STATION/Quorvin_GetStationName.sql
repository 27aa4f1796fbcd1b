-- The name of a nursing station
-- Arguments: the station's code
-- Returns: Station; no row for a code that the hospital does not list
-- To be fitted: tbCoStation and its columns
CREATE PROCEDURE Quorvin_GetStationName
    @StationID varchar(6)
AS
SELECT Station FROM BUILD_FILE..tbCoStation WHERE StationID = @StationID;
