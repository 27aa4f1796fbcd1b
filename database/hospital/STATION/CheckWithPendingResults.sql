-- The departments that have examined a patient and not sent the result
CREATE PROCEDURE CheckWithPendingResults
    @IDNum varchar(10)
AS
SELECT ISNULL(r.ItemName, c.RevenueID) AS Department
FROM STATION..tbNurseCommunicationFile c
LEFT JOIN BUILD_FILE..tbCoRevenueCode r ON r.RevenueID = c.RevenueID
WHERE c.IDNum = @IDNum AND c.RecordStatus = 'X' AND c.ResultDate IS NULL AND c.RevenueID NOT IN ('PH', 'CS');
