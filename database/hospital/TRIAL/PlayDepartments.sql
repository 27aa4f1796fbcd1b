-- Plays the other departments: what the stations have sent is processed after a minute, its results come
-- back two minutes later. It does nothing when it last ran less than @Seconds ago.
CREATE PROCEDURE PlayDepartments
    @Seconds int = 0
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
IF EXISTS (SELECT 1 FROM TRIAL..Life WHERE @Seconds > 0 AND LastRun > DATEADD(second, -@Seconds, @now))
    RETURN;
DELETE FROM TRIAL..Life;
INSERT INTO TRIAL..Life (LastRun) VALUES (@now);

UPDATE STATION..tbNurseCommunicationFile
SET ResultDate = @now, ResultBy = 'DOCTOR1'
WHERE RecordStatus = 'X' AND ResultDate IS NULL AND ProcessDate < DATEADD(minute, -2, @now);
EXEC TRIAL..PlayLaboratory;

UPDATE STATION..tbNurseCommunicationFile
SET RecordStatus = 'X', ProcessDate = @now, ProcessBy = 'DEPT'
WHERE ISNULL(RecordStatus, '') = '' AND RequestDate < DATEADD(minute, -1, @now);
