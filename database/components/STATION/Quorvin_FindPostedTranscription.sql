-- Tells a station that lost its connection whether its transcription notes arrived. Their assessment number does not:
-- one that was rolled back is drawn again by the next station.
-- Arguments: the admission, the moment as the text that went with the notes, the user, the station
-- Returns: one row for each note, whatever has become of it since
-- To be fitted: tbNurseTranscription and its columns
CREATE PROCEDURE Quorvin_FindPostedTranscription
    @IDNum varchar(10),
    @Moment varchar(30),
    @UserID varchar(10),
    @StationID varchar(6)
AS
SELECT TransNum
FROM STATION..tbNurseTranscription
WHERE
    IDNum = @IDNum AND RequestBy = @UserID AND StationID = @StationID
    -- also where the column keeps its moments to the minute, and so rounds them
    AND RequestDate BETWEEN DATEADD(second, -30, CONVERT(datetime, @Moment, 101)) AND DATEADD(second, 30, CONVERT(datetime, @Moment, 101));
