-- Pharmacy and central supply issue what has waited for a minute, the oldest first, and number the transcription notes
CREATE PROCEDURE PlayPharmacy
AS
SET NOCOUNT ON;
DECLARE @due datetime = DATEADD(minute, -1, GETDATE());
DECLARE @request int = (SELECT MIN(RequestNum) FROM TRIAL..StockRequests WHERE RequestDate < @due);
WHILE @request IS NOT NULL
BEGIN
    EXEC TRIAL..IssueRequest @request;
    SET @request = (SELECT MIN(RequestNum) FROM TRIAL..StockRequests WHERE RequestDate < @due AND RequestNum > @request);
END;

UPDATE STATION..tbNurseTranscription
SET Status = 'OR' + CONVERT(varchar(10), 50000 + TransNum)
WHERE Status = 'PENDING' AND RequestDate < @due;
