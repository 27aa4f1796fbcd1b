-- Takes the amount of one item off the bill, whose slip was posted a moment ago
-- Arguments: admission number, slip, department, item
-- Returns: nothing
-- To be fitted: tbBillDailyBill (RevenueID)
CREATE PROCEDURE Quorvin_WaiveCharge
    @IDNum varchar(10),
    @RefNum varchar(20),
    @RevenueID varchar(3),
    @ItemID varchar(10)
AS
SET NOCOUNT ON;
UPDATE BILLING..tbBillDailyBill
SET Amount = 0
WHERE IDNum = @IDNum AND RefNum = @RefNum AND RevenueID = @RevenueID AND ItemID = @ItemID;
