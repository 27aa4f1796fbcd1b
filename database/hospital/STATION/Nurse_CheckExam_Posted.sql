-- When a request for the same item, also one to take home, was processed today, or the station charged it and has not
-- revoked it
CREATE PROCEDURE Nurse_CheckExam_Posted
    @IDNum varchar(10),
    @ItemID varchar(10),
    @RevenueID varchar(2)
AS
DECLARE @today datetime = CONVERT(datetime, CONVERT(varchar(10), GETDATE(), 101));
SELECT TOP 1 ProcessDate
FROM (
    SELECT ProcessDate
    FROM STATION..tbNurseCommunicationFile
    WHERE
        IDNum = @IDNum AND ItemID = @ItemID AND RevenueID = @RevenueID AND RecordStatus = 'X'
        AND ProcessDate >= @today
    UNION ALL
    SELECT ProcessDate
    FROM STATION..TBNURSEHOMEMEDS
    WHERE
        IDNum = @IDNum AND ItemID = @ItemID AND RevenueID = @RevenueID AND RECORDSTATUS = 'X'
        AND ProcessDate >= @today
    UNION ALL
    SELECT MIN(TransDate)
    FROM STATION..PostedCharges
    WHERE IDNum = @IDNum AND ItemID = @ItemID AND RevenueID = @RevenueID AND TransDate >= @today
    GROUP BY RefNum
    HAVING SUM(Quantity) > 0
) posted
ORDER BY ProcessDate DESC;
