-- Processes a written request after five minutes
CREATE PROCEDURE PlayRehabilitation
AS
SET NOCOUNT ON;
UPDATE STATION..tbNursePTRequestLink
SET Status = 'X', ProcessDate = GETDATE(), ProcessBy = 'DEPT'
WHERE Status = 'P' AND RequestDate < DATEADD(minute, -5, GETDATE());
