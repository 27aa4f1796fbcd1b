-- A row when the item stands in the national formulary
CREATE PROCEDURE CheckIfPNF
    @ItemID varchar(10)
AS
SELECT ItemID FROM INVENTORY..tbInvMaster WHERE ItemID = @ItemID AND IsPNF = 1;
