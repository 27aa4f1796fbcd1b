-- The price of one as it was charged on that slip; no row when nothing stands charged there
CREATE PROCEDURE Pharma_GetActualAmount
    @RefNum varchar(20),
    @ItemID varchar(10)
AS
SELECT SUM(Amount) / SUM(Quantity) AS Amount
FROM INVENTORY..tbInvStockcard
WHERE RefNum = @RefNum AND ItemID = @ItemID AND ISNULL(Kind, '') <> 'C'
GROUP BY ItemID
HAVING SUM(Quantity) > 0;
