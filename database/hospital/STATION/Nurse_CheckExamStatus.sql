-- When the same item was requested for the admission, also to take home, and is still pending
CREATE PROCEDURE Nurse_CheckExamStatus
    @IDNum varchar(10),
    @ItemID varchar(10),
    @RevenueID varchar(2)
AS
SELECT TOP 1 RequestDate AS Requestdate
FROM (
    SELECT RequestDate FROM STATION..tbNurseCommunicationFile
    WHERE IDNum = @IDNum AND ItemID = @ItemID AND RevenueID = @RevenueID AND ISNULL(RecordStatus, '') = ''
    UNION ALL
    SELECT RequestDate FROM STATION..TBNURSEHOMEMEDS
    WHERE IDNum = @IDNum AND ItemID = @ItemID AND RevenueID = @RevenueID AND ISNULL(RECORDSTATUS, '') = ''
) pending
ORDER BY RequestDate DESC;
