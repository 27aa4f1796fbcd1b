-- Holds an item's stock at a location until the caller's transaction ends
-- Arguments: location, item
-- Returns: OnHand; no row where the location does not keep the item
-- To be fitted: tbInvent and its columns
CREATE PROCEDURE Quorvin_LockStock
    @LocationID varchar(4),
    @ItemID varchar(10)
AS
SET NOCOUNT ON;
SELECT OnHand FROM INVENTORY..tbInvent WITH (UPDLOCK, ROWLOCK) WHERE LocationID = @LocationID AND ItemID = @ItemID;
