-- Whether somebody may act for a station, as the hospital's own procedure sees it
-- Arguments: user ID, the access code as it was typed, station
-- Returns: one row, whatever is in it, when it is so; otherwise none
-- To be fitted: the arguments of sp_Check_User_Department_Access, and that it returns no row for a no
CREATE PROCEDURE Quorvin_CheckAccess
    @UserID varchar(10),
    @AccessCode varchar(60),
    @StationID varchar(6)
AS
EXEC STATION..sp_Check_User_Department_Access @UserID, @AccessCode, @StationID;
