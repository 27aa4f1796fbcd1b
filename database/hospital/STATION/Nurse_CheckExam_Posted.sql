-- When a request for the same item was processed today
CREATE PROCEDURE Nurse_CheckExam_Posted
    @IDNum varchar(10),
    @ItemID varchar(10),
    @RevenueID varchar(2)
AS
SELECT TOP 1 ProcessDate
FROM STATION..tbNurseCommunicationFile
WHERE
    IDNum = @IDNum AND ItemID = @ItemID AND RevenueID = @RevenueID AND RecordStatus = 'X'
    AND ProcessDate >= CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101))
ORDER BY ProcessDate DESC;
