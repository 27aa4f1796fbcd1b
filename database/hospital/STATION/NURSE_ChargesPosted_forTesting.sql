-- The ledger without the payments. List '1' has what belongs to no problem that is still recorded, '2' the charges of one problem.
CREATE PROCEDURE NURSE_ChargesPosted_forTesting
    @IDNum varchar(10),
    @HospNum varchar(10),
    @StationID varchar(6),
    @List varchar(1),
    @PPCode varchar(6)
AS
SELECT
    '1' AS Mark, b.RevenueID AS Dept, b.ItemID AS Item, b.Description, b.RefNum AS [Charge Slip],
    CASE WHEN b.RevenueID IN ('PH', 'CS') THEN 'S' ELSE '' END AS Stock, '' AS Spare, '' AS Copied, b.Quantity AS Qty, b.TransNum
FROM BILLING..tbBillDailyBill b
WHERE
    b.IDNum = @IDNum
    AND b.RevenueID <> 'PY'
    AND (
        (@List = '2' AND b.PPCode = @PPCode)
        OR (@List = '1' AND NOT EXISTS (SELECT 1 FROM STATION..tbPatientProblem q WHERE q.IDNum = b.IDNum AND q.PPCode = b.PPCode))
    )
ORDER BY b.TransDate, b.TransNum;
