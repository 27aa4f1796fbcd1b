-- One row for each request that this user sent from this station at this moment, whatever has become of it since.
-- It tells a station that lost its connection whether its save arrived. @Moment is the text that went with the lines.
-- Arguments: admission number, the moment as text, user ID, station ID
-- Returns: any one column
-- To be fitted: tbNurseCommunicationFile (RequestDate, RequestBy, StationID)
CREATE PROCEDURE Quorvin_FindPostedRequests
    @IDNum varchar(10),
    @Moment varchar(30),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SELECT RequestNum
FROM STATION..tbNurseCommunicationFile
WHERE
    IDNum = @IDNum AND RequestBy = @UserID AND StationID = @StationID
    -- also where the column keeps its moments to the minute, and so rounds them
    AND RequestDate BETWEEN DATEADD(second, -30, CONVERT(datetime, @Moment, 101)) AND DATEADD(second, 30, CONVERT(datetime, @Moment, 101));
