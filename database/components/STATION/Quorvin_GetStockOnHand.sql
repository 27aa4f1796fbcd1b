-- What a location has in stock, for the stock monitoring and the inventory reports
-- Arguments: the revenue code whose location is meant; or an empty one, and the location itself
-- Returns: Code, Item, OnHand
-- To be fitted: tbInvent and its columns, tbInvMaster (ItemName, Description)
CREATE PROCEDURE Quorvin_GetStockOnHand
    @RevenueID varchar(3),
    @LocationID varchar(4) = ''
AS
SET NOCOUNT ON;
IF @RevenueID <> ''
    SET @LocationID = (SELECT LocationID FROM BUILD_FILE..tbCoRevenueCode WHERE RevenueID = @RevenueID);
SELECT i.ItemID AS Code, RTRIM(i.ItemName + ' ' + ISNULL(i.Description, '')) AS Item, CONVERT(float, s.OnHand) AS OnHand
FROM INVENTORY..tbInvent s
INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = s.ItemID
WHERE s.LocationID = @LocationID
ORDER BY i.ItemName, i.ItemID;
