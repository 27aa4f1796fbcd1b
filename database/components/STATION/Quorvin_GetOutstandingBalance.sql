-- What an admission owes: its charges less what was paid
-- Arguments: admission number
-- Returns: one row with the amount
-- To be fitted: that tbBillDailyBill holds payments as negative lines
CREATE PROCEDURE Quorvin_GetOutstandingBalance
    @IDNum varchar(10)
AS
SELECT ISNULL(SUM(Amount), 0) AS Balance
FROM BILLING..tbBillDailyBill
WHERE IDNum = @IDNum;
