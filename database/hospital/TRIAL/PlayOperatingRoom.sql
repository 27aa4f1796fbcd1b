-- Confirms a request after five minutes, for two hours in the first room that is free then. What is on call gets eight or
-- two o'clock, an emergency the next full hour; when all rooms are taken, it waits an hour more.
CREATE PROCEDURE PlayOperatingRoom
AS
SET NOCOUNT ON;
DECLARE @request int = 0, @start datetime, @special varchar(20), @room varchar(40);
DECLARE @nextHour datetime = DATEADD(hour, DATEPART(hour, GETDATE()) + 1, CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101)));
WHILE @request IS NOT NULL
BEGIN
    SET @request = (
        SELECT MIN(TransNum) FROM SCHEDULE..tbORScheduleDetails
        WHERE TransNum > @request AND ISNULL(RecordStatus, '') = '' AND RequestDate < DATEADD(minute, -5, GETDATE())
    );
    IF @request IS NULL OR NOT EXISTS (SELECT 1 FROM SCHEDULE..tbORRooms)
        RETURN;
    SELECT @start = ScheduleDate, @special = ISNULL(SpecialStart, '') FROM SCHEDULE..tbORScheduleDetails WHERE TransNum = @request;
    IF @special <> ''
        SET @start = DATEADD(hour, CASE @special WHEN 'On Call PM' THEN 14 WHEN 'On Call AM' THEN 8 ELSE 6 END, @start);
    IF @special <> '' AND @start < @nextHour
        SET @start = @nextHour;

    SET @room = NULL;
    WHILE @room IS NULL
    BEGIN
        SET @room = (
            SELECT MIN(r.RoomName) FROM SCHEDULE..tbORRooms r
            WHERE NOT EXISTS (
                SELECT 1 FROM SCHEDULE..tbORScheduleDetails b
                WHERE
                    b.RecordStatus = 'C' AND b.RoomName = r.RoomName
                    AND b.ScheduleDate < DATEADD(minute, 120, @start) AND DATEADD(minute, b.Length, b.ScheduleDate) > @start
            )
        );
        IF @room IS NULL
            SET @start = DATEADD(hour, 1, @start);
    END;
    UPDATE SCHEDULE..tbORScheduleDetails
    SET RecordStatus = 'C', ScheduleDate = @start, RoomName = @room, Length = 120, ConfirmDate = GETDATE(), ConfirmBy = 'DEPT'
    WHERE TransNum = @request;
END;
