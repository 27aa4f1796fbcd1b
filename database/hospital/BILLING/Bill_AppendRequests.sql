-- Puts the requests of one reference number on their patient's bill, each once. What has no price yet waits for
-- the department.
CREATE PROCEDURE Bill_AppendRequests
    @ReferenceNum varchar(12)
AS
SET NOCOUNT ON;
INSERT INTO BILLING..tbBillDailyBill (
    HospNum, IDNum, TransDate, RevenueID, ItemID, Description, Quantity, Amount, RefNum, RequestNum, StationID, UserID
)
SELECT
    c.HospNum, c.IDNum, ISNULL(c.ProcessDate, GETDATE()), c.RevenueID, c.ItemID, c.Description, c.Quantity, c.Amount, c.ReferenceNum, c.RequestNum,
    c.StationID, ISNULL(c.ProcessBy, c.RequestBy)
FROM STATION..tbNurseCommunicationFile c
WHERE
    c.ReferenceNum = @ReferenceNum
    AND c.Amount IS NOT NULL
    AND NOT EXISTS (SELECT 1 FROM BILLING..tbBillDailyBill b WHERE b.RequestNum = c.RequestNum);

UPDATE STATION..tbNurseLogBook
SET ReferenceNum = @ReferenceNum
WHERE RequestNum IN (SELECT RequestNum FROM STATION..tbNurseCommunicationFile WHERE ReferenceNum = @ReferenceNum);
