-- Plays the other departments: what the stations have sent is processed after a minute, the results of
-- examinations come back two minutes later. What is for the morning's pick-up waits ten minutes, since a
-- pending request bars transfer and discharge; those that the hospital was made with wait from its first run.
-- It does nothing when it last ran less than @Seconds ago.
CREATE PROCEDURE PlayDepartments
    @Seconds int = 0
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
IF EXISTS (SELECT 1 FROM TRIAL..Life WHERE @Seconds > 0 AND LastRun > DATEADD(second, -@Seconds, @now))
    RETURN;
UPDATE TRIAL..Life SET LastRun = @now;
IF @@ROWCOUNT = 0
    INSERT INTO TRIAL..Life (FirstRun, LastRun) VALUES (@now, @now);

UPDATE STATION..tbNurseCommunicationFile
SET ResultDate = @now, ResultBy = 'DOCTOR1'
WHERE
    RecordStatus = 'X'
    AND ResultDate IS NULL
    AND ProcessDate < DATEADD(minute, -2, @now)
    AND RevenueID NOT IN ('PH', 'CS');
EXEC TRIAL..PlayRadiology;
EXEC TRIAL..PlayHeartStation;
EXEC TRIAL..PlayClinics;
EXEC TRIAL..PlayLaboratory;
EXEC TRIAL..PlayPharmacy;
EXEC TRIAL..PlayCashier;
EXEC TRIAL..PlayReturns;
EXEC TRIAL..PlaySocialService;
EXEC TRIAL..PlayOperatingRoom;
EXEC TRIAL..PlayCathlab;
EXEC TRIAL..PlayHemodialysis;
EXEC TRIAL..PlayRehabilitation;

DECLARE @pickUp datetime = DATEADD(minute, -10, @now);
UPDATE STATION..tbNurseCommunicationFile
SET RecordStatus = 'X', ProcessDate = @now, ProcessBy = 'DEPT'
WHERE
    ISNULL(RecordStatus, '') = ''
    AND RevenueID NOT IN ('PH', 'CS')
    AND RequestDate < DATEADD(minute, -1, @now)
    AND (ISNULL(AMPickUp, '') <> '1' OR (RequestDate < @pickUp AND (SELECT MIN(FirstRun) FROM TRIAL..Life) < @pickUp));

-- A department prices what had no price, and charges what was not charged when it was sent
UPDATE STATION..tbNurseCommunicationFile
SET
    Amount = (SELECT r.Price FROM TRIAL..RequestPrices r WHERE r.RequestNum = tbNurseCommunicationFile.RequestNum),
    ReferenceNum = ISNULL(ReferenceNum, RevenueID + CONVERT(varchar(10), RequestNum))
WHERE ProcessDate = @now;
DECLARE @reference varchar(12) = '';
WHILE @reference IS NOT NULL
BEGIN
    SET @reference = (SELECT MIN(ReferenceNum) FROM STATION..tbNurseCommunicationFile WHERE ProcessDate = @now AND ReferenceNum > @reference);
    EXEC BILLING..Bill_AppendRequests @reference;
END;
EXEC TRIAL..PlayAdmitting;
EXEC TRIAL..PlayBilling;
EXEC TRIAL..PlayClaimSlips;
