-- The ledger of an admission by department: the hospital's bill, then the doctors' fees, then what was paid
-- Arguments: admission number
-- Returns: RevenueID, Department, Day (the date as text), Description, RefNum, Quantity, Amount
-- To be fitted: tbBillDailyBill (RevenueID, which is "PY" for a payment, TransDate, Description, Quantity),
--   tbCoRevenueCode (ItemName)
CREATE PROCEDURE Quorvin_GetStatementOfAccount
    @IDNum varchar(10)
AS
SELECT b.RevenueID, ISNULL(r.ItemName, b.RevenueID) AS Department, CONVERT(varchar(10), b.TransDate, 101) AS [Day],
    b.Description, b.RefNum, CONVERT(float, b.Quantity) AS Quantity, b.Amount
FROM BILLING..tbBillDailyBill b
LEFT JOIN BUILD_FILE..tbCoRevenueCode r ON r.RevenueID = b.RevenueID
WHERE b.IDNum = @IDNum
ORDER BY CASE b.RevenueID WHEN 'PY' THEN 2 WHEN 'MD' THEN 1 ELSE 0 END, ISNULL(r.ItemName, b.RevenueID), b.TransDate;
