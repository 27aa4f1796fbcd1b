-- Tells a station that lost its connection whether its take-home lines arrived
-- Arguments: the admission, the moment as the text that went with the lines, the user, the station
-- Returns: one row for each line, whatever has become of it since
-- To be fitted: IDNum, RequestDate, RequestBy and StationID of TBNURSEHOMEMEDS
CREATE PROCEDURE Quorvin_FindPostedHomeMeds
    @IDNum varchar(10),
    @Moment varchar(30),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SELECT REQUESTNUM
FROM STATION..TBNURSEHOMEMEDS
WHERE
    IDNum = @IDNum AND RequestBy = @UserID AND StationID = @StationID
    -- also where the column keeps its moments to the minute, and so rounds them
    AND RequestDate BETWEEN DATEADD(second, -30, CONVERT(datetime, @Moment, 101)) AND DATEADD(second, 30, CONVERT(datetime, @Moment, 101));
