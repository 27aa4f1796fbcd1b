-- Pharmacy and central supply take back what was requested five minutes ago, the oldest first
CREATE PROCEDURE PlayReturns
AS
SET NOCOUNT ON;
DECLARE @request int = 0;
WHILE @request IS NOT NULL
BEGIN
    SET @request = (
        SELECT MIN(TransNum) FROM INVENTORY..tbPharmaCommunication
        WHERE ISNULL(RecordStatus, '') = '' AND RequestDate < DATEADD(minute, -5, GETDATE()) AND TransNum > @request
    );
    IF @request IS NOT NULL
        EXEC TRIAL..TakeBack @request;
END;
