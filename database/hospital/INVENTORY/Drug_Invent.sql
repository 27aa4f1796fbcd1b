CREATE PROCEDURE Drug_Invent
    @LocationID varchar(4),
    @ItemID varchar(10)
AS
SELECT OnHand FROM INVENTORY..tbInvent WHERE LocationID = @LocationID AND ItemID = @ItemID;
