-- What the location of a revenue code has in stock
-- Arguments: revenue code
-- Returns: Code, Item, OnHand
-- To be fitted: tbInvent (LocationID, ItemID, OnHand), tbInvMaster (ItemName, Description)
CREATE PROCEDURE Quorvin_GetStockOnHand
    @RevenueID varchar(2)
AS
SELECT i.ItemID AS Code, RTRIM(i.ItemName + ' ' + ISNULL(i.Description, '')) AS Item, CONVERT(float, s.OnHand) AS OnHand
FROM BUILD_FILE..tbCoRevenueCode r
INNER JOIN INVENTORY..tbInvent s ON s.LocationID = r.LocationID
INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = s.ItemID
WHERE r.RevenueID = @RevenueID
ORDER BY i.ItemName, i.ItemID;
