-- A station's pending ("P") or confirmed ("C") requests. View "0" is of the patients who are in the hospital, "1" of one day.
CREATE PROCEDURE LoadCLScheduleRequests
    @Kind varchar(1),
    @StationID varchar(6),
    @Day varchar(30),
    @ByDay varchar(1)
AS
SET NOCOUNT ON;
IF @Kind = 'P'
BEGIN
    SELECT StationID, RoomID, IDNum, PatientName, ScheduleDate, ScheduleDate AS StartTime, ProcedureName, Remarks, RequestDate, RequestBy, TransNum, HospNum
    FROM SCHEDULE..CLRequests
    WHERE StationID = @StationID AND RecordStatus = '' AND DcrDate IS NULL
    ORDER BY TransNum DESC;
    RETURN;
END;

DECLARE @from datetime;
IF @ByDay = '1'
    SET @from = CONVERT(datetime, @Day, 101);
SELECT StationID, RoomID, IDNum, PatientName, ScheduleDate, ScheduleDate AS StartTime, ProcedureName, Remarks, RequestDate, RequestBy, ConfirmDate, ConfirmBy
FROM SCHEDULE..CLRequests
WHERE
    StationID = @StationID
    AND RecordStatus = 'C'
    AND ((@from IS NULL AND DcrDate IS NULL) OR (ScheduleDate >= @from AND ScheduleDate < DATEADD(day, 1, @from)))
ORDER BY ScheduleDate;
