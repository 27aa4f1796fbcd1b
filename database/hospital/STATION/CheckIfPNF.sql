-- A row when the item, or an item of the generic, stands in the national formulary
CREATE PROCEDURE CheckIfPNF
    @ItemID varchar(10)
AS
IF EXISTS (SELECT 1 FROM INVENTORY..tbForGeneric WHERE GenericID = @ItemID)
    SELECT TOP 1 ItemID FROM INVENTORY..tbInvMaster WHERE GenericID = @ItemID AND IsPNF = 1;
ELSE
    SELECT ItemID FROM INVENTORY..tbInvMaster WHERE ItemID = @ItemID AND IsPNF = 1;
