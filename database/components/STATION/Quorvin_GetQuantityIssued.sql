-- How much of an item an admission got, less what was returned or revoked
-- Arguments: the admission, the item
-- Returns: Quantity, in one row
-- To be fitted: tbInvStockcard (Quantity, Kind): a return is of kind "C" and positive, a revocation negative
CREATE PROCEDURE Quorvin_GetQuantityIssued
    @IDNum varchar(10),
    @ItemID varchar(50)
AS
SELECT ISNULL(SUM(CASE WHEN Kind = 'C' THEN -Quantity ELSE Quantity END), 0) AS Quantity
FROM INVENTORY..tbInvStockcard
WHERE IDNum = @IDNum AND ItemID = @ItemID;
