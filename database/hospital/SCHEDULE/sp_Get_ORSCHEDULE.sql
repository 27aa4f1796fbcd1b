-- The confirmed operations of one day; Length is in minutes
CREATE PROCEDURE sp_Get_ORSCHEDULE
    @Day varchar(30)
AS
DECLARE @from datetime = CONVERT(datetime, RTRIM(@Day), 101);
SELECT RoomName, CONVERT(varchar(8), ScheduleDate, 108) AS StartTime, Length, Description, SpecialStart AS CategoryName
FROM SCHEDULE..tbORScheduleDetails
WHERE RecordStatus = 'C' AND RoomName IS NOT NULL AND ScheduleDate >= @from AND ScheduleDate < DATEADD(day, 1, @from)
ORDER BY ScheduleDate, RoomName;
