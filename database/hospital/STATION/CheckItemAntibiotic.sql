CREATE PROCEDURE CheckItemAntibiotic
    @ItemID varchar(10)
AS
SELECT i.ItemID
FROM INVENTORY..tbInvMaster i
INNER JOIN INVENTORY..tbForGeneric g ON g.GenericID = i.GenericID
WHERE i.ItemID = @ItemID AND g.isAntimicrobial = 1;
