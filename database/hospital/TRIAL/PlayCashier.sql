-- An assessment is paid after five minutes, which leaves time to revoke it, and given two minutes later
CREATE PROCEDURE PlayCashier
AS
SET NOCOUNT ON;
DECLARE @now datetime = GETDATE();
UPDATE BILLING..tbCashAssessment
SET RecordStatus = 'G'
WHERE ISNULL(RecordStatus, '') = '' AND PaidDate < DATEADD(minute, -2, @now);

-- One receipt for each slip
DECLARE @slip varchar(20) = '';
DECLARE @receipt varchar(12);
WHILE @slip IS NOT NULL
BEGIN
    SET @slip = (
        SELECT MIN(Refnum) FROM BILLING..tbCashAssessment
        WHERE Refnum > @slip AND ORNum IS NULL AND ISNULL(RecordStatus, '') = '' AND TransDate < DATEADD(minute, -5, @now)
    );
    SET @receipt = (SELECT CONVERT(varchar(12), 340000 + MAX(TransNum)) FROM BILLING..tbCashAssessment WHERE Refnum = @slip);
    UPDATE BILLING..tbCashAssessment
    SET ORNum = @receipt, PaidDate = @now
    WHERE Refnum = @slip AND ORNum IS NULL AND ISNULL(RecordStatus, '') = '';
END;
