-- The operating room's confirmed schedules that the station has not acknowledged yet
CREATE PROCEDURE Nurse_CheckConfirmedORRequests
    @StationID varchar(6)
AS
SELECT [Adm. No.], [Room], [Schedule], [Patient Name], [Procedure], [Doctor], [Remarks]
FROM SCHEDULE..ConfirmedSchedules
WHERE Department = 'OR' AND StationID = @StationID
ORDER BY [Schedule];
