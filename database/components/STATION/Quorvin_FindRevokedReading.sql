-- Whether the charge or assessment of a tank's last use was revoked, and its reading may have been mistyped
-- Arguments: item code, tank number
-- Returns: a row if it was revoked
-- To be fitted: tbCSROxygen (IDNum, RefNum); that a revoked charge leaves a negative line in tbBillDailyBill; tbCashAssessment
--   (IDNum, ItemID), and how it marks a revoked line
CREATE PROCEDURE Quorvin_FindRevokedReading
    @ItemID varchar(10),
    @TankNum varchar(20)
AS
DECLARE @admission varchar(10), @slip varchar(20);
SELECT TOP 1 @admission = IDNum, @slip = RefNum
FROM INVENTORY..tbCSROxygen
WHERE ItemID = @ItemID AND TankNum = @TankNum
ORDER BY TransDate DESC;
SELECT 1 AS Found
FROM BILLING..tbBillDailyBill
WHERE IDNum = @admission AND RefNum = @slip AND ItemID = @ItemID AND Amount < 0
UNION ALL
SELECT 1
FROM BILLING..tbCashAssessment
WHERE IDNum = @admission AND Refnum = @slip AND ItemID = @ItemID AND RecordStatus = 'R';
