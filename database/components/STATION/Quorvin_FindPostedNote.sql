-- One row for each note that Nurse_SaveNursingNotes took with this moment from this user at this station.
-- It tells a station that lost its connection whether its save arrived.
-- Arguments: admission number, the moment as text, user ID, station ID
-- Returns: any one column
-- To be fitted: tbNurseNotes (IDNum, StationID)
CREATE PROCEDURE Quorvin_FindPostedNote
    @IDNum varchar(10),
    @Moment varchar(30),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SELECT TransNum
FROM STATION..tbNurseNotes
WHERE
    IDNum = @IDNum AND UserID = @UserID AND StationID = @StationID
    -- also where the column keeps its moments to the minute, and so rounds them
    AND Transdate BETWEEN DATEADD(second, -30, CONVERT(datetime, @Moment, 101)) AND DATEADD(second, 30, CONVERT(datetime, @Moment, 101));
