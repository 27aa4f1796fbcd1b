-- The catheterisation laboratory's confirmed schedules that the station has not acknowledged yet
CREATE PROCEDURE Nurse_CheckConfirmedCLRequests
    @StationID varchar(6)
AS
SELECT [Adm. No.], [Room], [Schedule], [Patient Name], [Procedure], [Doctor], [Remarks]
FROM SCHEDULE..ConfirmedSchedules
WHERE Department = 'CL' AND StationID = @StationID
ORDER BY [Schedule];
