-- Closes a notification after five minutes
CREATE PROCEDURE PlayHemodialysis
AS
SET NOCOUNT ON;
UPDATE HEMODIALYSIS..tbHemo_Communication
SET RecordStatus = 'X'
WHERE ISNULL(RecordStatus, '') = '' AND Transdate < DATEADD(minute, -5, GETDATE());
