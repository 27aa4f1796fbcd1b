-- What the stations have charged themselves; reversals and returns are negative. A medicine or supply stands under the
-- department of its location. What was issued on a request is left out, with its returns.
CREATE VIEW PostedCharges AS
SELECT
    IDNum, RevenueID, ItemID, Description, Quantity, Amount, ReferenceNum AS RefNum, TransDate, UserID,
    CONVERT(varchar(4), '') AS LocationID, PackageID, CONVERT(varchar(40), '') AS DosageID, TransNum AS LineNum
FROM STATION..tbNurseLogBook
WHERE DrCr IS NOT NULL
UNION ALL
SELECT
    s.IDNum,
    COALESCE(
        (SELECT MIN(r.RevenueID) FROM BUILD_FILE..tbCoRevenueCode r WHERE r.LocationID = s.LocationID),
        CASE WHEN s.RevenueID IN ('CS', 'CC') THEN 'CS' ELSE 'PH' END
    ),
    s.ItemID, RTRIM(i.ItemName + ' ' + ISNULL(i.Description, '')),
    CASE WHEN s.Kind = 'C' THEN -s.Quantity ELSE s.Quantity END, CASE WHEN s.Kind = 'C' THEN -s.Amount ELSE s.Amount END,
    s.RefNum, s.TransDate, s.UserID, s.LocationID, s.PackageID, s.DosageID, s.SequenceNumber
FROM INVENTORY..tbInvStockcard s
INNER JOIN INVENTORY..tbInvMaster i ON i.ItemID = s.ItemID
WHERE NOT EXISTS (SELECT 1 FROM INVENTORY..tbInvStockcard q WHERE q.RefNum = s.RefNum AND q.IDNum = s.IDNum AND q.RequestNum IS NOT NULL);
