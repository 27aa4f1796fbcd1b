-- The stock card's issues of medicines for the ward. What came back knows only its slip and item, and counts against
-- their lines in turn: CameBack is what the earlier ones have not taken up.
CREATE VIEW IssuedMedicines AS
SELECT
    p.SequenceNumber, p.RequestNum, p.RefNum, p.IDNum, p.ItemID, p.ItemName, p.DosageID, p.Quantity,
    -ISNULL(
        (
            SELECT SUM(o.Quantity) FROM INVENTORY..PostedItems o
            WHERE
                o.IDNum = p.IDNum AND o.RefNum = p.RefNum AND o.ItemID = p.ItemID
                AND (o.Kind = 'Returned' OR o.SequenceNumber < p.SequenceNumber)
        ), 0
    ) AS CameBack
FROM INVENTORY..PostedItems p
WHERE
    p.Kind = 'Issued' AND p.IsSupply = 0
    AND NOT EXISTS (SELECT 1 FROM STATION..TBNURSEHOMEMEDS h WHERE h.REQUESTNUM = p.RequestNum);
