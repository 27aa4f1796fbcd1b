-- Confirms a request after five minutes, in which the station can still edit or revoke it
CREATE PROCEDURE PlayCathlab
AS
SET NOCOUNT ON;
UPDATE SCHEDULE..tbCLSchedule
SET RecordStatus = 'C', ConfirmDate = GETDATE(), ConfirmBy = 'DEPT', DoctorID = ISNULL(DoctorID, 'D005')
WHERE ISNULL(RecordStatus, '') = '' AND RequestDate < DATEADD(minute, -5, GETDATE());
